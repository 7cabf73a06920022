/*
 * Reads three report screens through one signed-in page and compares their figures, charts and
 * exported rows with literal numbers. The tests share that page and run in order, each opening its
 * own report by its button. The helpers look at the page only when they are called, so nothing may
 * use them before `beforeAll` has signed in. A change to the data the program starts with changes
 * the expected numbers too.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let agent: Page

beforeAll(async () => {
  agent = await program.signIn()
  await press('报表')
})

const press = (name: string) => agent.getByRole('button', { name, exact: true }).click()
/** What the figures above the charts say, from the left. */
const figures = () => agent.getByRole('definition').allTextContents()
const chart = (name: string) => agent.getByRole('region', { name, exact: true })

it('narrows work orders by template until the next choice, which begins anew', async () => {
  await press('工单总览')
  await expect.poll(figures).toEqual(['7', '2', '5', '1', '-', '18小时 0秒'])
  await press('工单模板')
  await agent.getByText('退换货', { exact: true }).click()
  await press('确定')
  await expect.poll(async () => (await figures())[0]).toBe('2')
  // The button's name now also carries the chosen template, hence the pattern. The panel opens
  // with nothing ticked, so confirming it as it is lifts the filter and the first figure returns
  // from 2 to 7.
  await agent.getByRole('button', { name: /工单模板.*退换货/ }).click()
  await expect.poll(() => agent.getByRole('checkbox', { name: '退换货' }).isChecked()).toBe(false)
  await press('确定')
  await expect.poll(async () => (await figures())[0]).toBe('7')
  // One of the 7 work orders: 1 / 7 = 14.29%.
  await chart('状态分布').getByRole('button', { name: '处理中' }).getByText('14.29%').waitFor()
})

it('exports the work orders of agents below their groups', async () => {
  await press('客服报表')
  await press('按客服显示')
  await agent.getByRole('menuitemradio', { name: '按客服分组显示' }).click()
  await press('全部展开')
  const workbook = await exported(agent, () => press('导出'))
  const [heads, ...rows] = workbook.rows
  expect([heads![0], heads!.length]).toEqual(['客服', 10])
  // A group's row holds the sums of the agents below it: 0 + 1 + 1 = 2 and 1 + 1 + 2 = 4 for the
  // first group.
  expect(rows.map((row) => row.slice(0, 3))).toEqual([
    ['售前咨询', '2', '4'],
    ['admin', '0', '1'],
    ['林晓', '1', '1'],
    ['周扬', '1', '2'],
    ['售后服务', '0', '3'],
    ['赵敏', '0', '3'],
  ])
})

it('tells how left messages stand', async () => {
  await press('留言统计')
  // The four counts after the total add up to it, 4 + 1 + 1 + 1 = 7, and 28.57% is 2 of 7.
  await expect.poll(async () => (await figures()).slice(0, 6)).toEqual(['7', '4', '1', '1', '1', '28.57%'])
  await chart('渠道分布').getByRole('button', { name: 'Telegram' }).getByText('14.29%').waitFor()
})
