/*
 * Builds a flow node in the browser: an intent is created, a message node is dragged onto the
 * drawing, and its text gets a customer field and its button the intent. The node is then saved
 * and opened again to see how the field behaves under the keyboard. The second test goes on in the
 * panel that the first leaves open, so it cannot run alone.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const dialog = () => admin.getByRole('dialog').last()
const panel = () => admin.getByRole('complementary', { name: '发送消息' })
const message = () => admin.getByRole('article', { name: '发送消息' })

it('keeps an intent, and lets a message with a customer field lead on by it', async () => {
  await press('AI')
  await press('意图')
  await press('添加意图')
  await dialog().getByRole('textbox', { name: '意图名称' }).fill('退款')
  await dialog().getByRole('button', { name: '添加' }).first().click()
  await dialog().getByPlaceholder('请输入').nth(1).fill('退钱')
  await dialog().getByRole('button', { name: '确定' }).click()
  await admin.getByRole('row', { name: /退款.*退钱/ }).waitFor()

  await press('流程设计')
  await press('创建对话流程')
  await dialog()
    .getByRole('button', { name: /空白流程/ })
    .click()
  const entry = (await admin.getByRole('button', { name: '发送消息' }).boundingBox())!
  // Grabs the entry 20 pixels inside its corner. The drag is made of separate mouse events, with
  // the way split into 3 steps, so the page sees movement before the button is released.
  await admin.mouse.move(entry.x + 20, entry.y + 20)
  await admin.mouse.down()
  await admin.mouse.move(700, 300, { steps: 3 })
  await admin.mouse.up()
  await message().press('Enter')

  await panel().getByRole('button', { name: '添加消息内容' }).click()
  await admin.getByRole('menuitem', { name: '文本' }).click()
  const text = panel().getByRole('textbox', { name: '文本' })
  // Typing goes to whatever has the focus, so the first letters could be lost if the text box did
  // not have it yet.
  await text.and(admin.locator(':focus')).waitFor()
  await admin.keyboard.type('您好')
  await panel().getByRole('button', { name: '插入变量' }).click()
  await press('姓名')
  const chip = text.locator('[data-kind=qvt]')
  await chip.waitFor()
  await admin.keyboard.press('Escape')
  await press('继续编辑')
  await panel().getByRole('button', { name: '添加', exact: true }).click()
  await admin.getByRole('menuitem', { name: '意图识别' }).click()
  await panel().getByRole('button', { name: '添加意图' }).click()
  await dialog().getByText('退款').click()
  await dialog().getByRole('button', { name: '保存' }).click()
  await panel().getByRole('textbox', { name: '请输入按钮名称' }).waitFor()
  await panel().getByRole('button', { name: '保存' }).click()

  // The button on the node bears the intent's name, which shows that the saved panel has reached
  // the drawing before the node is opened again.
  await message().getByRole('button', { name: '退款' }).waitFor()
  await message().press('Enter')
  expect(await chip.getAttribute('data-id')).toBe('name')
  // The editor keeps signs without width where a caret can stand.
  const written = async () => (await text.textContent())?.replaceAll('\ufeff', '')
  await text.click()
  await admin.keyboard.press('End')
  await admin.keyboard.type('！')
  await expect.poll(written).toBe('您好姓名！')
  await chip.click()
  await admin.keyboard.type('~')
  // Typing after a click on the field must put the sign behind it, leaving its name whole.
  await expect.poll(written).toBe('您好姓名~！')
  // The first Backspace takes the "~", the second the field as one piece. If it went letter by
  // letter, "姓" would be left.
  for (let times = 0; times < 2; times++) await admin.keyboard.press('Backspace')
  await chip.waitFor({ state: 'detached' })
  expect(await written()).toBe('您好！')
})

it('has room for the form of a link, though the text of a node is small', async () => {
  // The library's buttons rest by their looks alone until it has seen the caret.
  await panel().locator('[data-menu-key=insertLink]:not(.disabled)').click()
  // Filling the form and pressing its button needs them to be visible and within reach of a click,
  // which a form cut off by the node would not be.
  await panel().getByLabel('链接文字').fill('商店')
  await panel().getByLabel('链接地址').fill('https://shop.example/')
  await panel().getByRole('button', { name: '确定' }).click()
  await panel().getByRole('link', { name: '商店' }).waitFor()
})
