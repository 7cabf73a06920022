/*
 * Reads the reports on the work of agents, on the screen and as exported tables. It goes from the
 * groups to one agent, from there to single days, and back to the time online. The steps build on
 * each other, since they share one page.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const row = (name: string) => admin.getByRole('row').filter({ hasText: name })

/**
 * The message of success is awaited from the moment of the click, so that it can't come and go
 * unseen.
 */
const report = () =>
  exported(admin, () => Promise.all([admin.getByText('操作成功').waitFor(), press('导出')]))

it('shows the work of agents below their groups, and opens the days of one of them', async () => {
  await press('报表')
  await press('客服服务量')
  await row('周扬').waitFor()
  await press('按客服显示')
  await admin.getByRole('menuitemradio', { name: '按客服分组显示' }).click()
  // The groups start folded, so the agent's row vanishes until all are unfolded.
  await row('周扬').waitFor({ state: 'detached' })
  await press('全部展开')
  const { name, rows } = await report()
  expect(name).toMatch(/^客服服务量_.*\.xlsx$/)
  expect(rows[0]!.slice(0, 3)).toEqual(['客服', '对话数', '有效对话数/率'])
  // The first number is the group's, the others are its members', and they must add up to it. A
  // missing row fails here.
  const [chats, ...members] = ['售前咨询', 'admin', '林晓', '周扬'].map((one) =>
    Number(rows.find(([first]) => first === one)![1]),
  )
  expect(chats).toBe(members.reduce((sum, count) => sum + count, 0))

  // Works past midnight, so that there is a day that begins with it.
  await row('周扬').click()
  await admin.getByRole('heading', { name: '客服服务量 / 周扬' }).waitFor()
  await admin
    .getByRole('row')
    .filter({ hasText: /小时.*分/ })
    .first()
    .click()
  const day = admin.getByRole('dialog')
  await day.getByRole('row').filter({ hasText: '离开' }).waitFor()
  const title = await day.getByRole('heading').first().textContent()
  await day.getByRole('button', { name: '下一条' }).click()
  await expect.poll(() => day.getByRole('heading').first().textContent()).not.toBe(title)
  await admin.keyboard.press('Escape')
  // The heading counts as a row, so seven follow it.
  expect((await report()).rows).toHaveLength(8)

  await press('返回')
  await row('AI员工').waitFor()
  await press('在线时长')
  await row('周扬').getByText('小时').first().waitFor()
})
