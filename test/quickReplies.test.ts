/*
 * Covers quick replies from both ends: the settings where an administrator keeps them, and the
 * conversations where agents use them. The pages of two agents stay open through the run, and what
 * is saved in one has to appear in the other. The order of the tests matters: the one that drags
 * leaves 结束语 in front, and the one that exports expects it in the first row.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { writeWorkbook } from '@/programs/writeWorkbook'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let agent: Page
let colleague: Page

beforeAll(async () => {
  agent = await program.signIn('admin')
  colleague = await program.signIn('林晓')
  await openReplies(agent)
})

async function openReplies(page: Page) {
  await page.getByRole('button', { name: '设置中心' }).click()
  await page.getByRole('button', { name: '快捷回复' }).click()
  await page.getByRole('region', { name: '常用' }).waitFor()
}
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const group = (name: string) => agent.getByRole('region', { name })
const titles = (name: string) => group(name).getByRole('listitem').allInnerTexts()

it('shows what the rights allow, and opens a page again that could not be loaded', async () => {
  await press(colleague, '设置中心')
  await colleague.getByText('当前账号没有权限').waitFor()
  // A closed group tells that it holds the page.
  const account = colleague.getByRole('button', { name: '账户', exact: true })
  await account.click()
  expect(await account.getAttribute('class')).toContain('active')

  // Aborted requests make the page fail to load. Once the route is taken away, the same button has
  // to try again and not keep to the failure.
  const files = '**/quickReply*'
  await colleague.route(files, (route) => route.abort())
  await press(colleague, '快捷回复')
  await colleague.getByText('页面加载失败').waitFor()
  await colleague.unroute(files)
  await press(colleague, '快捷回复')
  await colleague.getByRole('region', { name: '常用' }).waitFor()
  await colleague.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
})

it('offers what is saved in the open conversations of all who may use it', async () => {
  // Whoever else is there could get the visitor, by what the day has brought so far.
  await agent.getByRole('button', { name: '在线' }).click()
  await agent.getByRole('menuitemradio', { name: '忙碌' }).click()
  const visitor = await program.openTab(program.visitor)
  await visitor.getByRole('textbox').fill('Is it in stock?')
  await visitor.keyboard.press('Enter')
  await colleague.getByText('Is it in stock?').first().click()
  await colleague.getByRole('tab', { name: '企业回复' }).click()

  await agent.getByRole('tab', { name: '企业回复' }).click()
  await group('售后').getByRole('button', { name: '添加回复' }).click()
  await agent.getByLabel('标题').fill('三年质保')
  await agent.getByRole('textbox', { name: '内容' }).fill('全部家具质保三年。')
  await press(agent, '确定')
  await group('售后').getByText('三年质保').waitFor()
  // This list was open before the reply existed, so the button has to come into it while it is
  // shown.
  await colleague.getByRole('button', { name: '三年质保', exact: true }).waitFor()

  const box = colleague.getByRole('textbox', { name: '请输入消息内容' })
  await box.press('Control+Alt+h')
  // The keys alone must put the words of a reply into the box, with no click on the list.
  await expect.poll(() => box.inputValue()).toContain('家居顾问')
})

it('begins with the company’s replies where an agent has none, and asks nobody to have them added', async () => {
  const other = await program.signIn('周扬')
  await other.getByRole('region', { name: '我的' }).getByRole('listitem').first().click()
  const replies = other.getByRole('complementary').filter({ hasText: '企业回复' })
  // No tab is chosen before this, so the company's replies must be the ones shown at first. The
  // tab for the agent's own is opened after it and is empty.
  await replies.getByRole('button', { name: /^售后/ }).waitFor()
  await replies.getByRole('tab', { name: '个人回复' }).click()
  await replies.getByText('暂无数据').waitFor()
})

it('keeps the order that was dragged, with the keys or the mouse', async () => {
  await agent.getByRole('tab', { name: '个人回复' }).click()
  const handle = (name: string) =>
    group('常用').getByRole('listitem').filter({ hasText: name }).getByRole('button', { name: '拖动排序' })
  // The text of an item begins with its title, which ends at the first line break.
  const order = async () => (await titles('常用')).map((text) => text.split('\n')[0])
  await expect.poll(order).toEqual(['开场白', '稍等', '结束语'])
  // Dropped on the first handle, the last reply comes to the front, so places 1, 2, 3 now hold the
  // former 3, 1, 2. The arrow key later moves 稍等 from third to second.
  await handle('结束语').dragTo(handle('开场白'))
  await expect.poll(order).toEqual(['结束语', '开场白', '稍等'])
  await handle('稍等').press('ArrowUp')
  await agent.getByText('操作成功').waitFor()
  // A reload drops what the page held, so the order read afterwards is the one that was stored.
  await agent.reload()
  await openReplies(agent)
  await expect.poll(order).toEqual(['结束语', '稍等', '开场白'])
})

it('writes a workbook of texts and reads one, telling which rows it left out', async () => {
  const workbook = await exported(agent, () => press(agent, '导出'))
  const [head, first] = workbook.rows
  expect(first!.slice(0, 3)).toEqual(['常用', '结束语', '普通文本'])

  // The rows follow the columns of the exported head. The first is whole, the second has nothing
  // in its last column, the content. `=1+1` looks like a formula and has to arrive as those very
  // characters.
  const rows = [
    head!,
    ['新来', '=1+1', '普通文本', '', '', '第一条'],
    ['新来', '没有内容', '普通文本', '', '', ''],
  ]
  const buffer = await writeWorkbook([{ name: 'a', widths: [], rows }])
  await press(agent, '导入')
  // The wait begins before the click and is awaited after it, since the chooser may open during
  // the click and would then be missed.
  const choosing = agent.waitForEvent('filechooser')
  await press(agent, '上传')
  await (await choosing).setFiles({ name: '回复.xlsx', mimeType: '', buffer })
  await agent.getByText('回复.xlsx').waitFor()
  await press(agent, '确定')
  // The head is row 1, so the row without content is row 3. The whole one before it must be taken
  // all the same.
  await agent.getByText('第 3 行').waitFor()
  await agent.keyboard.press('Escape')
  await group('新来').getByText('=1+1').waitFor()
})
