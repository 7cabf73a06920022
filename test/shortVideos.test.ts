/*
 * Follows one platform account from its authorisation to its unbinding, in a single test whose
 * steps build on one another. Three pages take turns: `admin` in the workbench, `owner` in the tab
 * that grants access, and `customer` on the platform's side. What is done on one page is awaited
 * on another, so the test covers the way through the running program as well. The count on the
 * platform's entry goes from 1 to 2 and back to 1.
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
const rowOf = (name: string) => admin.getByRole('row', { name: new RegExp(name) })
/**
 * The name ends in a count that changes, so it is matched by its beginning only.
 */
const entry = () => admin.getByRole('button', { name: /^快手/ })

it('binds an account that its owner names, switches its leads, answers who writes to it and unbinds it', async () => {
  await press('接入')
  await entry().click()
  expect(await entry().textContent()).toMatch(/1$/)
  // The wait starts before the clicks that open the tab; started after them, it could miss the
  // event.
  const opened = admin.context().waitForEvent('page')
  await admin.locator('.intro').getByRole('button').click()
  await admin.getByRole('menuitem', { name: '扫码接入' }).click()
  const owner = await opened
  await owner.getByRole('textbox', { name: '账号名称' }).fill('晴川直播间')
  await owner.getByRole('button', { name: '同意授权' }).click()
  await owner.getByText('已授权').waitFor()
  await admin.bringToFront()
  await press('授权成功')
  // A locator looks its element up anew at each use, so this one still serves after the page was
  // left and reopened, and at the end to see the row gone.
  const row = rowOf('晴川直播间')
  await row.getByRole('button', { name: '开启回传' }).click()
  await row.getByText('已开启').waitFor()
  // `textContent` reads once without waiting for a value, hence the poll until the new count is
  // drawn.
  await expect.poll(() => entry().textContent()).toMatch(/2$/)

  const customer = await program.openTab(program.platform({ channel: 111 }))
  await customer.getByRole('link', { name: '晴川直播间' }).click()
  await customer.getByRole('textbox', { name: '请输入消息' }).fill('直播间的沙发还有吗？')
  await customer.keyboard.press('Enter')
  await admin.bringToFront()
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('直播间的沙发还有吗？').first().click()
  const answer = admin.getByRole('textbox', { name: /输入/ }).last()
  await answer.fill('有的，今天就能发货。')
  await answer.press('Enter')
  await customer.getByText('有的，今天就能发货。').waitFor()

  await customer.getByRole('combobox', { name: '类型' }).selectOption('门店卡')
  await customer.getByRole('textbox', { name: '标题' }).fill('杭州滨江店')
  await customer.getByRole('button', { name: '发布' }).click()
  await customer.getByText('门店卡 杭州滨江店').waitFor()
  await press('接入')
  await row.getByRole('button', { name: '管理' }).click()
  await press('门店卡')
  await press('数据同步')
  await admin.getByText('杭州滨江店').waitFor()
  await press('返回')

  // Nothing reloads the workbench from here on: the open list has to learn of the withdrawal by
  // itself.
  await customer.getByRole('button', { name: '撤销客服系统的授权' }).click()
  await customer.getByText('授权已撤销').waitFor()
  await row.getByText('已失效').waitFor()
  await row.getByRole('button', { name: '解除绑定' }).click()
  await press('确定')
  await row.waitFor({ state: 'detached' })
  await expect.poll(() => entry().textContent()).toMatch(/1$/)
})
