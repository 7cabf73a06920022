/*
 * Follows work orders through the pages of two agents, with a customer writing from a third. The
 * administrator and a colleague stay signed in for the whole run, and much of what one does is
 * awaited on the other's page without a reload. The tests are to run in order: the first signs the
 * colleague in and leaves both on the list of orders, where the second goes on, and the last reads
 * the same table in a smaller window.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let agent: Page
let colleague: Page

beforeAll(async () => {
  agent = await program.signIn('admin')
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const openOrders = async (page: Page) => {
  await page.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '工单' }).click()
  // The row at index 0 is passed over, and waiting for the next one makes sure that orders have
  // been loaded.
  await page.getByRole('row').nth(1).waitFor()
}
const row = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text })
/**
 * Confirmation dialogs can lie over the drawer, so the first dialog is taken as the drawer.
 */
const drawer = (page: Page) => page.getByRole('dialog').first()
const confirm = (page: Page) =>
  page.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '确定' }).click()
const view = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '工单' }).getByRole('button', { name, exact: true }).click()

it('carries a promise from the conversation to its end, with the customer and a colleague taking part', async () => {
  const visitor = await program.openTab(program.visitor)
  await visitor.getByRole('textbox').fill('The lamp arrived broken')
  await visitor.keyboard.press('Enter')
  await agent.getByText('The lamp arrived broken').first().click()
  colleague = await program.signIn('林晓')
  // The colleague has the list open before the order exists, so its row has to appear there by
  // itself.
  await openOrders(colleague)

  await agent.getByRole('button', { name: '更多', exact: true }).last().click()
  await agent.getByRole('menuitem', { name: '创建工单' }).click()
  await agent.getByRole('textbox', { name: '工单描述' }).fill('Send a new lamp')
  await press(agent, '确定')
  await row(colleague, 'Send a new lamp').getByText('待处理').waitFor()

  await openOrders(agent)
  await row(agent, 'Send a new lamp').click()
  await row(colleague, 'Send a new lamp').click()
  // What is written in the order reaches the customer's chat and the colleague's drawer, and the
  // customer's reply comes back the same way.
  await drawer(agent).getByRole('textbox', { name: '请输入消息内容…' }).fill('A new one is on its way')
  await agent.keyboard.press('Enter')
  await visitor.getByText('A new one is on its way').waitFor()
  await drawer(colleague).getByText('A new one is on its way').waitFor()
  await visitor.getByRole('textbox').fill('Thank you!')
  await visitor.keyboard.press('Enter')
  await drawer(colleague).getByText('Thank you!').waitFor()

  // Left unsent on purpose. When the colleague resolves the order, the draft still has to be
  // readable, and reopening the order has to put it back into the text box.
  await drawer(agent).getByRole('textbox', { name: '请输入消息内容…' }).fill('Keep the box')
  await press(colleague, '设为已处理')
  await confirm(colleague)
  await drawer(agent).getByText('林晓 解决了工单').waitFor()
  await drawer(agent).getByText('Keep the box').waitFor()
  await press(agent, '重新打开')
  await confirm(agent)
  const reply = drawer(agent).getByRole('textbox', { name: '请输入消息内容…' })
  await expect.poll(() => reply.inputValue()).toBe('Keep the box')
  // Emptied so that no draft is left when the drawers are closed for the next test.
  await reply.fill('')
  await drawer(colleague).getByText('待处理').waitFor()
  for (const page of [agent, colleague]) await drawer(page).getByRole('button', { name: '关闭' }).click()
})

it('makes an order for a new customer, which a saved filter finds and a batch resolves', async () => {
  await press(agent, '添加工单')
  await agent.getByRole('textbox', { name: '工单描述' }).fill('Measure the wardrobe')
  await press(agent, '选择客户')
  await press(agent, '添加新客户')
  await agent.getByLabel('姓名*').fill('Noor')
  await agent.getByLabel('电话*').fill('13800001111')
  await agent.keyboard.press('Enter')
  // The new customer has to turn up in the list before the choice is confirmed, and the order's
  // own dialog is confirmed after that.
  await row(agent, 'Noor').waitFor()
  await agent.getByRole('dialog', { name: '选择关联客户' }).getByRole('button', { name: '确定' }).click()
  await agent.getByRole('dialog', { name: '创建工单' }).getByRole('button', { name: '确定' }).click()
  await row(colleague, 'Measure the wardrobe').waitFor()

  await press(agent, '添加筛选条件')
  await agent.getByRole('menuitem', { name: '工单状态' }).click()
  await agent.getByRole('group', { name: '工单状态' }).getByText('待处理').click()
  await agent.getByRole('group', { name: '工单状态' }).getByRole('button', { name: '确定' }).click()
  await press(agent, '保存为常用筛选')
  // Saving the filter has to put the cursor into the field for its name, as these keys are sent
  // without choosing a field.
  await agent.keyboard.type('Open ones')
  await agent.keyboard.press('Enter')
  await view(agent, 'Open ones')
  // Polled, because the resolved orders leave the table only once the filtered list has arrived.
  await expect.poll(() => row(agent, '已处理').count()).toBe(0)
  const { rows } = await exported(agent, () => press(agent, '导出'))
  // The export has to follow the filter, so it is held against the number of rows that the page
  // shows now.
  expect(rows.length).toBe(await agent.getByRole('row').count())

  await row(agent, 'Measure the wardrobe').locator('.el-checkbox').click()
  await press(agent, '设为已处理')
  await confirm(agent)
  await row(colleague, 'Measure the wardrobe').getByText('已处理').waitFor()
})

it('shows all columns on a small screen, and when an overdue order had to be done in one line', async () => {
  // Leaves the saved filter of the test before, so that the table holds all orders again.
  await view(agent, '全部工单')
  await agent.setViewportSize({ width: 1280, height: 800 })
  const table = agent.getByRole('table')
  // The width by which the table's container can be scrolled sideways; 0 means that no column is
  // cut off.
  const hidden = () =>
    table.evaluate(({ parentElement: around }) => around!.scrollWidth - around!.clientWidth)
  await expect.poll(hidden).toBe(0)
  const overdue = table.getByText('（已超期）').first().locator('..')
  // An inline element has a box for each line it runs over. Boxes at one height count once in the
  // set, so a date wrapped onto a second line would give 2 instead of 1.
  expect(
    await overdue.evaluate((time) => new Set([...time.getClientRects()].map(({ top }) => top)).size),
  ).toBe(1)
})
