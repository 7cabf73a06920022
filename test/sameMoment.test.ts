/*
 * Lets two administrators save at the same moment and checks what is kept of both. The frames
 * between the first one's page and the host run through a WebSocket route that can hold them:
 * `waits` picks the frame where holding starts, `held` keeps the frames in order and `release`
 * sends them on. In `atOnce` the administrator's save is held, the colleague's goes through, and
 * the held one then arrives last, made without knowledge of the other.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { dialog, giveRole, openAgent, press, row, signInAdministrators } from './support/administrators'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let colleague: Page

/** What travels between the administrator's page and the host, and waits there. */
let held: (() => void)[] = []
/**
 * Lets everything pass until a test sets it.
 */
let waits = (_frame: string) => false

/**
 * Frames that come later pass straight through, as `waits` is reset and `splice(0)` empties the
 * list. Nothing is awaited in here, so no new frame can get in between the old ones.
 */
function release() {
  waits = () => false
  for (const send of held.splice(0)) send()
}

/** The administrator stores after the colleague has, and has read before. */
async function atOnce(operation: string, first: () => Promise<void>, second: () => Promise<void>) {
  waits = (frame) => frame.includes(operation)
  await first()
  // The first step may end before its frame has been sent. The colleague must not begin until one
  // is held, or the order of the two saves would be left to chance.
  await expect.poll(() => held.length).toBeGreaterThan(0)
  await second()
  release()
}

beforeAll(async () => {
  ;[admin, colleague] = await signInAdministrators(program)
  // The route takes hold of sockets opened after it is set, which is why the page is loaded again
  // below.
  await admin.routeWebSocket('**/bridge', (page) => {
    const host = page.connectToServer()
    // Both directions share the one list, so their order among each other is kept too. Each held
    // entry remembers the side it goes to.
    const pass = (send: (frame: string) => void) => (frame: string | Buffer) => {
      // Whatever comes behind waits too, as on a line that is broken.
      if (held.length || waits(String(frame))) held.push(() => send(String(frame)))
      else send(String(frame))
    }
    page.onMessage(pass((frame) => host.send(frame)))
    host.onMessage(pass((frame) => page.send(frame)))
  })
  await admin.reload()
  await press(admin, '设置中心')
})

it('gives nobody rights back that a colleague takes at the same moment', async () => {
  await press(colleague, '客服与分组')
  await giveRole(colleague, '周扬', '超级管理员')
  await press(admin, '客服与分组')
  // This dialog is opened while 周扬 is still 超级管理员. The colleague then takes that role away, and
  // the late save of the limit must not bring it back.
  await openAgent(admin, '周扬')
  await dialog(admin).getByLabel('服务上限').fill('7')
  await atOnce(
    'oprsUpdateOperator',
    () => press(admin, '确定'),
    () => giveRole(colleague, '周扬', '客服主管'),
  )
  await dialog(admin).waitFor({ state: 'detached' })
  // Leaves the page and returns, so that the row is drawn anew before it is read.
  await press(colleague, '角色与权限')
  await press(colleague, '客服与分组')
  const text = await row(colleague, '周扬').innerText()
  expect(text).toContain('客服主管')
  expect(text).toContain('7')
})

it('keeps what both save of the same page at the same moment', async () => {
  // Each of these entries tells which page to open, which operation to hold, how to open the form
  // and add something under a name, and which button saves. `mine` is the administrator's and
  // `theirs` the colleague's.
  const company = {
    page: '企业信息',
    operation: 'enterpriseUpdateEnterpriseInfo',
    open: (page: Page) => page.getByRole('button', { name: '编辑', exact: true }).first().click(),
    // The two fill different fields of one record here, while in the entries below each adds an
    // item of their own.
    add: (page: Page, name: string) =>
      page.locator(name === 'mine' ? '[name=contact]' : '[name=company]').fill(name),
    save: '保存',
  }
  const domains = {
    page: '域名白名单',
    operation: 'saveSettingWith',
    async open(page: Page) {
      await page
        .getByRole('region', { name: '域名白名单' })
        .getByRole('button', { name: '编辑', exact: true })
        .click()
    },
    async add(page: Page, name: string) {
      await press(page, '添加域名')
      await page.getByRole('textbox', { name: '域名' }).fill(`${name}.com`)
      await page.keyboard.press('Enter')
    },
    save: '保存',
  }
  const fields = {
    page: '客户字段',
    operation: 'saveSettingWith',
    open: (page: Page) => press(page, '添加字段'),
    add: (page: Page, name: string) => dialog(page).locator('[name=name]').fill(name),
    save: '确定',
  }
  const pages = {
    page: '信息对接',
    operation: 'saveSystemSettings',
    open: (page: Page) => press(page, '添加对接页面'),
    async add(page: Page, name: string) {
      await dialog(page).locator('[name=title]').fill(name)
      await dialog(page).locator('[name=url]').fill(`https://${name}.com/`)
    },
    save: '确定',
  }
  for (const { page: title, operation, open, add, save } of [company, domains, fields, pages]) {
    // Both forms are filled before either is saved, so neither knows of the other's entry.
    for (const [page, name] of [
      [admin, 'mine'],
      [colleague, 'theirs'],
    ] as const) {
      await press(page, title)
      await open(page)
      await add(page, name)
    }
    await atOnce(
      operation,
      () => press(admin, save),
      async () => {
        await press(colleague, save)
        // A click does not tell that the save went through, so the entry has to show before the
        // held frames may go.
        await expect.poll(() => colleague.getByText('theirs').count()).toBeGreaterThan(0)
      },
    )
    for (const name of ['mine', 'theirs'])
      await expect.poll(() => colleague.getByText(name).count()).toBeGreaterThan(0)
  }
})

it('asks before a save that a broken line has held replaces what a colleague saved of the same', async () => {
  const block = (page: Page) => page.getByRole('region', { name: '消息撤回' })
  const minutes = (page: Page) => block(page).getByRole('spinbutton')
  const save = (page: Page) => block(page).getByRole('button', { name: '保存' }).click()
  for (const page of [admin, colleague]) {
    await press(page, '扩展功能')
    await block(page).getByRole('button', { name: '编辑' }).click()
  }
  // Holds everything in both directions, so the administrator's page hears nothing of the 30 that
  // the colleague saves.
  waits = () => true
  await minutes(colleague).fill('30')
  await save(colleague)
  await block(colleague).getByRole('button', { name: '编辑' }).waitFor()
  await minutes(admin).fill('40')
  await save(admin)
  release()
  // With the line moving again the page must ask instead of storing 40 over 30. Going on with the
  // editing keeps the typed 40 in the field.
  await press(admin, '继续编辑')
  expect(await minutes(admin).inputValue()).toBe('40')
  // Loading again shows what is stored: 30, since replacing it was not confirmed.
  await admin.reload()
  await press(admin, '设置中心')
  await press(admin, '扩展功能')
  await expect.poll(() => block(admin).innerText()).toContain('30')
})

it('keeps the words of both who add to the remark on a customer', async () => {
  const remark = (page: Page) => dialog(page).getByLabel('备注')
  const add = async (page: Page, text: string) => {
    await remark(page).fill(text)
    // Going to another field is what saves the remark. No button is pressed.
    await dialog(page).getByLabel('QQ').click()
  }
  for (const page of [admin, colleague]) {
    await page.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '客户' }).click()
    await page.getByRole('row').nth(1).click()
    await remark(page).waitFor()
  }
  // Both additions start from this same text, so each save lacks the words of the other and the
  // two have to be joined.
  const before = await remark(admin).inputValue()
  await atOnce(
    'saveCRMInfo',
    () => add(admin, `${before} 周六送货`),
    () => add(colleague, `${before} 要发票`),
  )
  for (const page of [admin, colleague])
    for (const words of ['周六送货', '要发票'])
      await expect.poll(() => remark(page).inputValue()).toContain(words)
})
