/*
 * Checks who gets a new conversation, and what visitors are told while they wait. Two agents stay
 * signed in, and `write` brings in the visitors one by one. The first test changes the order of
 * the agents and adds a rule, the second makes both agents busy and watches the queue move up.
 */
import type { Page } from 'playwright-core'
import { beforeAll, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let colleague: Page

beforeAll(async () => {
  await program.restRobot()
  admin = await program.signIn('admin')
  colleague = await program.signIn('林晓')
  await press(admin, '设置中心')
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const done = () => admin.getByText('操作成功').waitFor()

/** Somebody writes for the first time; the head of the chat tells who serves them. */
async function write(text: string, link = '') {
  // `link` goes behind the address as it stands, so it has to bring its own `?`.
  const visitor = await program.openElsewhere(program.visitor + link)
  await visitor.getByRole('textbox').fill(text)
  await visitor.keyboard.press('Enter')
  return visitor
}
/**
 * Visitors see other names than the agents do among themselves: 林晓 appears as 小林, and admin as 店长.
 */
const servedBy = (visitor: Page, name: string) => visitor.getByRole('heading', { name }).waitFor()

async function setStatus(page: Page, from: string, to: string) {
  await page.getByRole('button', { name: from, exact: true }).click()
  await page.getByRole('menuitemradio', { name: to, exact: true }).click()
}

it('gives conversations to the agents in their order, and by a rule from the moment it is saved', async () => {
  await press(admin, '对话分配')
  await press(admin, '客服排序')
  await admin.getByRole('row', { name: '林晓' }).getByRole('button', { name: '拖动排序' }).press('ArrowUp')
  await done()
  await admin.keyboard.press('Escape')
  await admin.getByText('按排序优先分配').click()
  await servedBy(await write('有现货吗'), '小林')

  const rules = admin.getByRole('region', { name: '自定义分配规则' })
  await rules.getByRole('button', { name: '编辑', exact: true }).click()
  await rules.getByRole('button', { name: '添加规则' }).click()
  const dialog = admin.getByRole('dialog')
  await dialog.getByLabel('规则名称').fill('沙发')
  await dialog.getByLabel('落地页 包含').fill('/sofa')
  await dialog.getByText('请选择').click()
  await dialog.getByRole('menuitemradio', { name: '售前咨询' }).hover()
  await dialog.getByRole('menuitemradio', { name: 'admin' }).click()
  await dialog.getByRole('button', { name: '确定' }).click()
  await rules.getByRole('button', { name: '保存' }).click()
  // The edit button is awaited as the sign that the save is over. A visitor who came earlier might
  // still miss the rule.
  await rules.getByRole('button', { name: '编辑', exact: true }).waitFor()
  // The landing page contains `/sofa`, so the rule gives this visitor to admin, although 林晓 comes
  // first in the order.
  await servedBy(await write('这款沙发呢', '?tp=https://shop.example/sofa'), '店长')
})

it('tells a visitor who waits their place, and brings them to whoever is there first', async () => {
  for (const page of [admin, colleague]) await setStatus(page, '在线', '忙碌')

  await press(admin, '客人排队')
  await admin.getByText('排队上限').waitFor()
  await press(admin, '编辑')
  // `[number]` is replaced by the visitor's place, so the first one reads 第1位.
  await admin.getByLabel('排队提示语 默认').fill('您排在第[number]位')
  await press(admin, '保存')
  // The click waits until the edit button is back, so the visitors below come after the save.
  await press(admin, '编辑')
  const hurried = await write('有人吗')
  // Seeing the first place before anybody else writes settles who is first and who is second.
  await hurried.getByText('您排在第1位').waitFor()
  const visitor = await write('在吗')
  await visitor.getByText('您排在第2位').waitFor()
  // Who gives up makes room for the next.
  await press(hurried, '更多')
  await press(hurried, '结束对话')
  await hurried.getByRole('dialog').getByRole('button', { name: '结束对话' }).click()
  await visitor.getByText('您排在第1位').waitFor()
  await setStatus(colleague, '忙碌', '在线')
  await servedBy(visitor, '小林')
  // The notice of the place must go once somebody serves the visitor.
  await visitor.getByText('您排在第1位').waitFor({ state: 'detached' })
})
