/*
 * Reads three customer reports in a signed-in browser page and holds their figures against each
 * other and against the exported file. The tests share `agent`, and `open` puts the region of the
 * chosen report into `report`. `rows` and `cells` read from that region, so a report has to be
 * opened before its figures are read.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let agent: Page
/** The opened one. */
let report: Locator

beforeAll(async () => {
  agent = await program.signIn()
  await press('报表')
})

const press = (name: string) => agent.getByRole('button', { name, exact: true }).click()
/** The rows of the figures, not those of a chart's. */
const rows = () => report.locator('table[aria-rowcount] tbody tr')
const cells = async (place: number) =>
  (await rows().nth(place).getByRole('cell').allTextContents()).map((text) => text.trim())

async function open(name: string) {
  await press(name)
  report = agent.getByRole('region', { name, exact: true })
  // Counting rows or reading their texts en bloc does not wait, so the first row has to be there
  // before a test goes on.
  await rows().first().waitFor()
}

const exportedRows = async () => (await exported(agent, () => press('导出'))).rows

it('narrows the tags to the chosen one, and exports what stands there', async () => {
  await open('对话标签')
  await report.getByRole('button', { name: '对话标签' }).click()
  await press('报价')
  await press('确定')
  await expect.poll(() => rows().count()).toBe(2)
  // With one tag left, the total must equal that tag's row, figure by figure.
  const [[total, ...sums], [tag, ...figures]] = [await cells(0), await cells(1)]
  expect([total, tag, sums]).toEqual(['总计', '报价', figures])
  expect((await exportedRows()).slice(1)).toEqual([await cells(0), await cells(1)])
})

it('opens channels with their accounts, which add up to them', async () => {
  await open('客户分析')
  const [channel, ...sums] = await cells(0)
  // Opening a channel puts its accounts right below it: 3 rows that become 5 mean 2 accounts, at
  // places 1 and 2.
  const before = await rows().count()
  await press(channel!)
  await expect.poll(() => rows().count()).toBeGreaterThan(before)
  const accounts = (await rows().count()) - before
  // One sum for each of five columns. A sixth figure would be added to undefined and give NaN,
  // which fails the comparison.
  const added = [0, 0, 0, 0, 0]
  for (let place = 1; place <= accounts; place++)
    for (const [at, figure] of (await cells(place)).slice(1).entries()) added[at]! += Number(figure)
  expect([channel, added]).toEqual(['网站', sums.map(Number)])
})

it('tells ratings by what visitors chose to say, for groups of agents', async () => {
  await open('客服评价')
  await press('按客服显示')
  await agent.getByRole('menuitemradio', { name: '按客服分组显示' }).click()
  await press('评价标签')
  await agent.getByRole('menuitemcheckbox', { name: '不满意' }).click()
  await agent.keyboard.press('Escape')
  // The export must not start before the chosen rating has reached the figures, which the 0 in the
  // fourth of them shows.
  await agent.getByRole('definition').nth(3).getByText('0', { exact: true }).waitFor()
  const [head, ...groups] = await exportedRows()
  expect([head![0], head!.length]).toEqual(['客服', 7])
  expect(groups.map(([name]) => name)).toContain('售前咨询')
})
