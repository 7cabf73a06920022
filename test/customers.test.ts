/*
 * Follows customers through two browser windows, an admin's and a colleague's, to see that a
 * change in one shows up in the other. The tests run in order and build on each other: the filter
 * by name and the open screens stay as the test before left them. The customer who is found first
 * is then moved to the pool and claimed by the colleague, whose open record later gets the new
 * field. The last test begins with a visitor's message instead.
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
  colleague = await program.signIn('林晓')
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const openCustomers = async (page: Page) => {
  await page.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '客户' }).click()
  await page.getByRole('row').nth(1).waitFor()
}
const row = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name })
const tick = (page: Page, name: string) => row(page, name).locator('.el-checkbox').click()
const chooseView = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '客户' }).getByRole('button', { name }).click()
const confirm = (page: Page) => page.getByRole('dialog').getByRole('button', { name: '确定' }).click()

/**
 * Waits for a total of exactly one, so the name must belong to a single customer in the current
 * view. With none or two it runs into the timeout.
 */
async function findByName(page: Page, name: string) {
  await press(page, '添加筛选条件')
  await page.getByRole('menuitem', { name: '姓名' }).click()
  await page.getByRole('textbox', { name: '姓名 等于' }).fill(name)
  await page.keyboard.press('Enter')
  await page.getByText('共1条').waitFor()
}

it('finds a customer, whose record is the same in every open window', async () => {
  for (const page of [colleague, agent]) {
    await openCustomers(page)
    await findByName(page, '王女士')
  }
  await row(agent, '王女士').click()
  const drawer = agent.getByRole('dialog')
  await drawer.getByText('那周六能送到滨江吗？').waitFor()
  await drawer.getByLabel('备注').fill('周六送货')
  // A click into another field takes the focus from the remark, after which the colleague's row
  // must show the new text without a reload.
  await drawer.getByLabel('QQ').click()
  await row(colleague, '王女士').getByText('周六送货').waitFor()

  await drawer.getByRole('button', { name: '关闭' }).click()
  await press(agent, '保存为常用筛选')
  await agent.keyboard.type('王女士的')
  await agent.keyboard.press('Enter')
  await agent.getByRole('dialog').waitFor({ state: 'hidden' })

  await row(agent, '王女士').click()
  await drawer.getByLabel('备注').fill('周日送货')
  // This time the page is reloaded while the cursor is still in the remark, so what was typed must
  // get through without the field being left first.
  await agent.reload()
  await row(colleague, '王女士').getByText('周日送货').waitFor()
  await openCustomers(agent)
  // The filter was stored before the reload, so it has to be offered again by its name and still
  // find one customer.
  await press(agent, '王女士的')
  await agent.getByText('共1条').waitFor()
  const { rows } = await exported(agent, () => press(agent, '导出'))
  const [head, found, ...others] = rows
  expect([head![0], found![0], others]).toEqual(['姓名', '王女士', []])
})

it('moves customers into the pool, where a colleague claims them, and tells who comes too late', async () => {
  await tick(agent, '王女士')
  await press(agent, '移动至公海')
  await confirm(agent)
  await row(agent, '王女士').getByText('系统').waitFor()
  await tick(agent, '王女士')
  // The dialog for claiming stays open here, unconfirmed, while the colleague claims the same
  // customer. Confirming it first would make the admin the one who is in time.
  await press(agent, '认领客户')
  await chooseView(colleague, '公海')
  await findByName(colleague, '王女士')
  await tick(colleague, '王女士')
  await press(colleague, '认领客户')
  await confirm(colleague)
  await row(colleague, '王女士').waitFor({ state: 'detached' })
  // By now the customer has left the pool, so the late claim must name her as gone and leave the
  // colleague as her owner.
  await confirm(agent)
  await agent.getByText('王女士（已不在公海）').waitFor()
  await row(agent, '王女士').getByText('林晓').waitFor()
})

it('offers a new field in the open windows at once', async () => {
  await chooseView(colleague, '我的客户')
  // The record is opened before the field exists, so the field has to appear in a drawer that is
  // already open.
  await row(colleague, '王女士').click()
  await press(agent, '设置中心')
  await press(agent, '客户字段')
  await press(agent, '添加字段')
  await agent.keyboard.type('楼层')
  await agent.keyboard.press('Enter')
  await row(agent, '楼层').waitFor()
  // That of the customer who was claimed before.
  await colleague.getByText('操作成功').waitFor({ state: 'detached' })
  await colleague.getByRole('dialog').getByLabel('楼层').fill('六楼')
  await colleague.getByRole('dialog').getByLabel('QQ').click()
  // The earlier message had to vanish first, or this wait would end on it before the new value was
  // stored.
  await colleague.getByText('操作成功').waitFor()
})

it('makes a lead of a visitor who leaves a number, and tags it with a new tag', async () => {
  await press(agent, '客户线索')
  for (const name of ['抓取对话中线索', '线索保护']) {
    const toggle = agent.getByRole('switch', { name })
    // A click on a switch that is already on would turn it off, so its state is read first.
    if (!(await toggle.isChecked())) await toggle.locator('..').click()
  }
  await press(agent, '客户标签')
  await press(agent, '添加标签 来源')
  await agent.keyboard.type('展会')
  await agent.keyboard.press('Enter')
  await press(agent, '展会')
  await agent.keyboard.press('Escape')

  const visitor = await program.openTab(program.visitor)
  // The number is typed with blanks, "138 7788 9900", and must arrive in the list as 13877889900.
  await visitor.getByRole('textbox').fill('请打 138 7788 9900 找我')
  await visitor.keyboard.press('Enter')
  await openCustomers(agent)
  await row(agent, '13877889900').waitFor()
  await tick(agent, '13877889900')
  await press(agent, '添加标签')
  await agent.getByRole('group', { name: '来源' }).getByRole('button', { name: '展会' }).click()
  await row(agent, '13877889900').getByText('展会').waitFor()
})
