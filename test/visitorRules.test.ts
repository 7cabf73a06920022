/*
 * An administrator sets rules in one page and a visitor meets them in another. The first test
 * turns on the form that is asked before a conversation and leaves its visitor in `visitor`, whom
 * the second test goes on using, so the two have to run in this order. The second adds a word
 * filter and a browser rule, sees both take hold and lifts the browser rule again.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let visitor: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press(admin, '设置中心')
})

/**
 * Exact names matter, as some labels are contained in others: `添加` is also the beginning of
 * `添加敏感词`.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

async function say(text: string) {
  await visitor.bringToFront()
  await visitor.getByRole('textbox').fill(text)
  await visitor.keyboard.press('Enter')
}

it('asks visitors first what the company wants to know, and shows the agent what they told', async () => {
  await press(admin, '询前表单')
  const block = admin.getByRole('region', { name: '客人信息收集表单' })
  // The preview is made of the chat's own parts, whose page has a larger type.
  expect(await admin.evaluate(() => getComputedStyle(document.body).fontSize)).toBe('14px')
  await block.getByRole('button', { name: '编辑' }).click()
  await block.getByRole('switch').press('Space')
  await press(admin, '保存')
  await admin.getByText('操作成功').waitFor()

  visitor = await program.openTab(program.visitor)
  // Sent empty first, to see the form refuse it and name the missing field.
  await press(visitor, '提交')
  await visitor.getByText('请填写电话').waitFor()
  const phone = visitor.getByRole('textbox', { name: '电话' })
  await phone.fill('13800001111')
  // As above the soft keyboard of a phone that is held across.
  await visitor.setViewportSize({ width: 760, height: 240 })
  const isInSight = () => phone.evaluate((field) => field.getBoundingClientRect().bottom <= innerHeight)
  // Polled, since the page may need a moment to scroll the field into the 240 pixels that are
  // left.
  await expect.poll(isInSight).toBe(true)
  await visitor.setViewportSize({ width: 1440, height: 900 })
  await press(visitor, '提交')
  await press(visitor, '选购咨询')
  await visitor.getByText('已选择：选购咨询').waitFor()
  await say('这款沙发有现货吗')
  await visitor.getByText('为您服务').waitFor()
})

it('hides words from agents and keeps browsers out, until the rules are lifted', async () => {
  await admin.bringToFront()
  await press(admin, '企业敏感词')
  await admin.getByRole('switch').press('Space')
  await press(admin, '添加敏感词')
  const dialog = admin.getByRole('dialog')
  // An event made by script inserts no text by itself, so the words can only come from the page's
  // own handling of a paste. Two lines have to become two words, and the last line break must not
  // disturb that.
  await dialog.getByRole('textbox').evaluate((box) => {
    const clipboardData = new DataTransfer()
    clipboardData.setData('text/plain', '傻瓜\r\n笨蛋\r\n')
    box.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  })
  await dialog.getByText('全渠道通用').click()
  await dialog.getByRole('button', { name: '确定' }).click()
  await admin.getByRole('cell', { name: '笨蛋' }).waitFor()
  // Two characters are hidden by two asterisks; the rest of the sentence stays.
  await say('你这个笨蛋')
  await visitor.getByText('你这个**').waitFor()

  await admin.bringToFront()
  await press(admin, '防恶意设置')
  await admin.getByRole('tab', { name: '自定义规则' }).click()
  const headers = admin.getByRole('region', { name: '屏蔽浏览器标头' })
  await headers.getByRole('button', { name: '添加' }).click()
  // The pattern fits the browser that runs this test, so it shuts out the visitor who is already
  // writing as well as the newcomer.
  await headers.getByRole('textbox').fill('*Chrome*')
  await headers.getByRole('button', { name: '确定' }).click()
  await headers.getByRole('listitem').waitFor()
  await say('在吗')
  await visitor.getByText('您暂时不能发送消息').waitFor()
  const newcomer = await program.openElsewhere(program.visitor)
  await newcomer.getByRole('textbox', { name: '电话' }).fill('13800002222')
  await press(newcomer, '提交')
  await newcomer.getByText('您暂时不能发送消息').waitFor()

  await admin.bringToFront()
  await headers.getByRole('button', { name: '删除 *Chrome*' }).click()
  await press(admin, '确定')
  await expect.poll(() => headers.getByRole('listitem').count()).toBe(0)
  await visitor.bringToFront()
  // The message that was refused is sent again by its own button, which shows that lifting the
  // rule is enough and nothing has to be typed anew.
  await press(visitor, '重新发送')
  await expect.poll(() => visitor.getByText('您暂时不能发送消息').count()).toBe(0)
})
