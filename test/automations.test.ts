/*
 * Draws automations in the editor and has a visitor set them off by writing. An administrator adds
 * nodes, fills in their panels, joins them and saves the flow; then a page opened elsewhere plays
 * the visitor. The tests share the administrator's page, and the second goes on from the list of
 * automations where the first one ends.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { addNode, joinNodes, nodeOf } from './support/drawing'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const dialog = () => admin.getByRole('dialog').last()
const confirm = () => dialog().getByRole('button', { name: '确定' }).click()
/**
 * The editor of a node, in which its content is set; it has a 保存 of its own beside that of the
 * flow.
 */
const panel = () => admin.getByRole('complementary').last()

it('ends the conversation of whoever says goodbye, once that is drawn and as long as it is switched on', async () => {
  await press('自动化')
  await press('添加自动化')
  await dialog()
    .getByRole('button', { name: /空白模板/ })
    .click()
  await press('我已了解')
  // Saved once while still empty: the flow gets its name, and its trigger is reported as not set.
  await press('保存')
  await dialog().getByRole('textbox').fill('道别')
  await confirm()
  await admin.getByText('【触发器】未设置').waitFor()

  // Its editor is open now.
  await press('添加触发器')
  await admin.getByRole('menuitem', { name: '客人发消息时' }).click()
  // Opens the choice that now reads 无限制, to have the flow start by a keyword instead.
  await dialog().getByText('无限制').click()
  await dialog().getByText('匹配关键词触发').click()
  await dialog().getByPlaceholder('请输入内容').fill('Goodbye')
  await confirm()
  await panel().getByRole('button', { name: '保存' }).click()
  await addNode(admin, '结束对话', { x: 800, y: 600 })
  // Draws the line from the exit 客人发消息时 of the trigger to the node that ends the conversation.
  await joinNodes(admin, '触发器', '客人发消息时', '结束对话')
  await press('保存')
  expect(await dialog().getByRole('textbox').inputValue()).toBe('道别')
  await confirm()
  await admin.getByText('保存成功').waitFor()
  await press('返回')

  const visitor = await program.openElsewhere(program.visitor)
  const write = async (text: string) => {
    await visitor.locator('textarea').first().fill(text)
    await visitor.keyboard.press('Enter')
  }
  const endings = visitor.getByText('对话已结束')
  // Set off by the keyword Goodbye, although the message is written in small letters and goes on
  // after the word.
  await write('goodbye then')
  await endings.first().waitFor()

  const card = admin.getByRole('article', { name: '道别' })
  expect(await card.innerText()).toContain('匹配关键词触发')
  await card.hover()
  await card.getByRole('button', { name: '更多' }).click()
  // Switched off before the next test, in which a visitor writes again.
  await admin.getByRole('menuitem', { name: '停用' }).click()
  await confirm()
  await card.getByText('停用').waitFor()
})

/** A node that says something, offering buttons to answer with. */
async function addMessage(text: string, at: { x: number; y: number }, buttons: string[] = []) {
  await addNode(admin, '发送消息', at)
  // A new node is called 发送消息 until it is renamed below. Each one gets its text as its name, so
  // that this finds the newest alone and the lines can be drawn by name.
  await nodeOf(admin, '发送消息').click()
  await panel().getByRole('textbox', { name: '节点名称' }).fill(text)
  await panel().getByRole('button', { name: '添加消息内容' }).click()
  await admin.getByRole('menuitem', { name: '文本' }).click()
  await panel().getByRole('textbox', { name: '文本' }).click()
  await admin.keyboard.type(text)
  for (const button of buttons) {
    await panel().getByRole('button', { name: '添加按钮' }).last().click()
    await admin.keyboard.type(button)
  }
  await panel().getByRole('button', { name: '保存' }).click()
}

it('asks with buttons and goes on by the one that is pressed, though the service broke down meanwhile', async () => {
  await press('添加自动化')
  await dialog()
    .getByRole('button', { name: /空白模板/ })
    .click()
  await nodeOf(admin, '触发器').click()
  await press('添加触发器')
  await admin.getByRole('menuitem', { name: '客人发消息时' }).click()
  await confirm()
  await panel().getByRole('button', { name: '保存' }).click()
  await addMessage('想了解什么', { x: 760, y: 350 }, ['售前', '售后'])
  await addMessage('沙发有现货', { x: 1100, y: 200 })
  await addMessage('请说订单号', { x: 1100, y: 420 })
  await joinNodes(admin, '触发器', '客人发消息时', '想了解什么')
  // Each button is an exit of its own, leading to its own answer.
  await joinNodes(admin, '想了解什么', '售前', '沙发有现货')
  await joinNodes(admin, '想了解什么', '售后', '请说订单号')
  await press('保存')
  await dialog().getByRole('textbox').fill('分流')
  await confirm()
  await admin.getByRole('heading', { name: '分流' }).waitFor()

  // What stands in an open editor is saved with the flow.
  await nodeOf(admin, '沙发有现货').click()
  await panel().getByRole('textbox', { name: '节点名称' }).fill('有现货')
  // Two buttons are called 保存 while a panel is open. The first is that of the flow, and it must
  // store the new name too, which was never saved in the panel.
  await admin.getByRole('button', { name: '保存', exact: true }).first().click()
  await nodeOf(admin, '有现货').waitFor()

  const visitor = await program.openElsewhere(program.visitor)
  await visitor.locator('textarea').first().fill('你好')
  await visitor.keyboard.press('Enter')
  const button = visitor.getByRole('button', { name: '售后' })
  await button.waitFor()
  // The service goes down between the question and the answer, so the flow can go on only if its
  // place in the conversation outlasts the service.
  program.killService()
  await button.click()
  await visitor.getByText('请说订单号').waitFor()
  // The answer to the other button must not appear; the flow followed just the one that was
  // pressed.
  expect(await visitor.getByText('沙发有现货').count()).toBe(0)
})
