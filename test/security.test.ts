/*
 * Switches on two restrictions in the settings centre, a blocked address for a role and a list of
 * domains, and then meets each from outside, on a login page and in a framed visitor page. Both
 * tests share one program and the page `admin`, which `beforeAll` leaves in the settings centre,
 * where `edit` finds a block by its title. Nothing switches a restriction off again, so a test
 * added below starts with both in force.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { beforeAll, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('设置中心')
})

/**
 * `beforeAll` may use this constant above its line, because its callback runs only after the whole
 * module has been evaluated.
 */
const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
/** Opens a page and its block. */
async function edit(title: string) {
  await press(title)
  await admin.getByRole('region', { name: title }).getByRole('button', { name: '编辑', exact: true }).click()
}
const dialog = () => admin.getByRole('dialog')
const confirm = () => dialog().getByRole('button', { name: '确定', exact: true }).click()

it('lets nobody of a role sign in from a blocked address, and says why', async () => {
  await edit('账号登录限制')
  await admin.getByRole('switch', { name: '账号登录限制' }).press('Space')
  await press('添加角色')
  await dialog().getByText('客服', { exact: true }).click()
  await confirm()
  await press('添加不可登录IP')
  const parts = dialog().getByRole('textbox')
  // With one part of four filled, confirming must bring the complaint and leave the dialog open
  // for the rest.
  await parts.first().fill('127')
  await confirm()
  await admin.getByText('IP地址格式不正确').waitFor()
  for (const [place, part] of [127, 0, 0, 1].entries()) await parts.nth(place).fill(String(part))
  await confirm()
  await admin.getByRole('list', { name: '不可登录IP' }).getByText('127.0.0.1').waitFor()
  await press('保存')
  await admin.getByText('已开启').waitFor()

  // `program.signIn` waits for the main window, which a refused agent never reaches, so the form
  // is filled in here.
  const login = await program.openLogin()
  const agent = program.agents.find(({ name }) => name === '赵敏')!
  for (const [field, value] of Object.entries(agent)) await login.locator(`[name=${field}]`).fill(value)
  await login.getByRole('button', { name: '登录', exact: true }).click()
  await login.getByText('抱歉，您未在可信任地区登录！').waitFor()
})

it('lets visitors begin a conversation on listed domains only', async () => {
  await edit('域名白名单')
  await admin.getByRole('switch', { name: '域名白名单' }).press('Space')
  await press('添加域名')
  // An entry with its scheme is refused as a domain, and while it stands, saving must leave the
  // data unsaved.
  await admin.keyboard.type('https://shop.localhost')
  await admin.keyboard.press('Enter')
  await admin.getByText('请输入正确的域名').waitFor()
  await press('保存')
  await admin.getByText('您还有未保存的数据').waitFor()
  await admin.getByRole('textbox', { name: '域名' }).fill('shop.localhost')
  await admin.keyboard.press('Enter')
  await press('保存')
  await admin.getByText('已开启').waitFor()

  const frame = createServer((_request, response) => {
    response.setHeader('Content-Type', 'text/html')
    response.end(`<iframe src="${program.visitor}"></iframe>`)
  })
  // Port 0 lets the system pick a free port, which `address()` can tell only once the server
  // listens.
  await once(frame.listen(0, '127.0.0.1'), 'listening')
  const { port } = frame.address() as AddressInfo
  // One server answers under every host name, since browsers lead names below `localhost` to this
  // machine; only the host of the embedding page differs.
  const come = async (host: string) => {
    const visitor = await program.openElsewhere(`http://${host}:${port}/sofa`)
    return visitor.frameLocator('iframe')
  }
  await (await come('elsewhere.localhost')).getByText('这里暂时不能发起对话').waitFor()
  // Only `shop.localhost` is listed, so this also shows that an entry covers its subdomains.
  const chat = await come('www.shop.localhost')
  await chat.getByRole('textbox').fill('在吗')
  await chat.getByRole('textbox').press('Enter')
  await chat.getByText('为您服务').waitFor()
  frame.close()
  // `close` only stops new connections; those the browser keeps alive have to be ended as well.
  frame.closeAllConnections()
})
