/*
 * Goes through the settings in the admin's page and checks what they lead to: quick buttons in a
 * visitor's chat, a page docked beside conversations, and links that are completed. The tests
 * share `admin` and run in order, the first one starting on the settings screen that `beforeAll`
 * opens. It also starts the conversation with a visitor, next to which the second looks at the
 * docked page.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('设置中心')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const dialog = () => admin.getByRole('dialog')
/**
 * Waits until the dialog is gone, so that a following press finds the button of the same name in
 * the form behind it.
 */
async function confirm() {
  await dialog().getByRole('button', { name: '确定', exact: true }).click()
  await dialog().waitFor({ state: 'hidden' })
}

it('gives visitors buttons that do what they say', async () => {
  await press('快捷按钮')
  await press('添加按钮')
  await admin.getByRole('textbox', { name: '按钮名称' }).fill('问库存')
  // The first attempt leaves out the message and must be refused. The form stays open with the
  // name in it, so filling in the message is enough for the second.
  await press('确定')
  await admin.getByText('请输入正确的文本').waitFor()
  await admin.getByRole('textbox', { name: '发送消息' }).fill('这款还有货吗？')
  await press('确定')
  await admin.getByRole('row', { name: '问库存' }).waitFor()

  await press('快捷回复')
  await admin.getByRole('region', { name: '常用' }).getByRole('button', { name: '添加回复' }).click()
  await admin.getByLabel('标题').fill('能帮您什么')
  await admin.getByRole('textbox', { name: '内容' }).fill('请选择：')
  await press('添加按钮')
  for (const name of ['问库存', '去商城看看', '电话联系', '复制优惠码', '看实拍图'])
    await dialog().getByRole('row', { name }).click()
  // This takes over the five chosen buttons. The next press of the same name stores the reply
  // itself.
  await confirm()
  await press('确定')
  await admin.getByText('能帮您什么').waitFor()

  const visitor = await program.openTab(program.visitor)
  await visitor.getByRole('textbox').fill('在吗')
  await visitor.keyboard.press('Enter')
  // Two pages are in use from here on, and the one being worked in is brought to the front.
  await admin.bringToFront()
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('在吗').first().click()
  await admin.getByRole('button', { name: '能帮您什么', exact: true }).hover()
  await admin.getByRole('button', { name: '发送 能帮您什么' }).click()

  await visitor.bringToFront()
  const choose = (name: string) => visitor.getByRole('button', { name, exact: true }).click()
  await choose('看实拍图')
  await visitor.getByRole('dialog').getByRole('img').waitFor()
  await visitor.keyboard.press('Escape')
  await choose('复制优惠码')
  await visitor.getByText('已复制').waitFor()
  // Listening starts before the click, since the new page could otherwise open before anyone waits
  // for it.
  const opened = visitor.context().waitForEvent('page')
  await choose('去商城看看')
  await (await opened).close()
  await choose('问库存')
  // The visitor's press must send the message stored with the button, not the button's name.
  await admin.getByText('这款还有货吗？').first().waitFor()
})

it('docks a page beside conversations, with what it asks for and the key', async () => {
  await admin.bringToFront()
  await press('设置中心')
  await press('信息对接')
  await press('添加对接页面')
  await admin.getByRole('textbox', { name: '页面标题' }).fill('订单 系统')
  // The link already has a parameter of its own, so the test can tell whether that survives when
  // others are added.
  await admin.getByRole('textbox', { name: '链接' }).fill(`${new URL('/', program.visitor)}?shop=1`)
  await confirm()
  // The title was typed with a blank, "订单 系统", and must be listed without it.
  await admin.getByRole('row', { name: '订单系统' }).waitFor()
  await press('秘钥设置')
  await press('生成秘钥')
  await dialog().getByRole('switch').press('Space')
  // The key is read before the dialog closes, to be compared with the "secret" in the address of
  // the frame.
  const key = await dialog().getByRole('textbox', { name: '秘钥' }).inputValue()
  await admin.keyboard.press('Escape')

  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByRole('tab', { name: '自定义页面' }).click()
  await admin.locator('iframe').waitFor()
  const address = new URL((await admin.locator('iframe').getAttribute('src'))!)
  expect(address.searchParams.get('secret')).toBe(key)
  expect(address.searchParams.get('shop')).toBe('1')
  expect(address.searchParams.get('visitorid')).toBeTruthy()
})

it('completes a link that was typed without "https://"', async () => {
  await press('设置中心')
  await press('快捷回复')
  await admin.getByRole('region', { name: '常用' }).getByRole('button', { name: '添加回复' }).click()
  await admin.getByRole('combobox').press('Enter')
  await admin.getByRole('option', { name: '图片链接' }).click()
  const link = admin.getByRole('textbox', { name: '链接', exact: true })
  await link.fill('shop.photography/stock')
  // Leaving the field is what completes the link. The value is read once afterwards, without
  // polling, so it has to be there as soon as the key press is done.
  await link.press('Tab')
  expect(await link.inputValue()).toBe('https://shop.photography/stock')
})
