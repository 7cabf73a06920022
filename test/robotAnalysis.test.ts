/*
 * Follows a question put to an AI employee through the pages for messages, conversations and
 * totals. The message found is exported, and the conversation number in its row opens the
 * conversation on the next page. Filters then leave that page empty, and an export from there must
 * say that there is nothing to write.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('AI')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const rows = () => admin.getByRole('main').getByRole('row')

it('shows what the AI employee was asked, opens its conversations, and writes what is found', async () => {
  await press('消息分析')
  await admin.getByRole('searchbox', { name: '搜索' }).fill('床垫 怎么选')
  await admin.keyboard.press('Enter')
  // The head and the one message found.
  await expect.poll(() => rows().count()).toBe(2)
  await rows().filter({ hasText: '体重 60 公斤以下选偏软' }).waitFor()
  // The success message is awaited beside the click, as it may be gone by the time the file has
  // been read.
  const workbook = await exported(admin, () =>
    Promise.all([admin.getByText('导出成功').waitFor(), press('导出')]),
  )
  expect(workbook.name).toBe('消息分析.xlsx')
  const [head, ...found] = workbook.rows
  expect(head).toEqual(['对话ID', '消息ID', '访客ID', '问题', '回答', 'AI员工', '渠道', '创建时间'])
  expect(found.map(([, , , question, , robot]) => [question, robot])).toEqual([['床垫怎么选软硬？', '小Q']])

  await press('对话分析')
  // The first column holds the conversation's number, which is also the name of the button that
  // opens it.
  const [sessionid = ''] = found[0]!
  await press(sessionid)
  await admin.getByRole('dialog').getByText('床垫怎么选软硬？').waitFor()
  await admin.keyboard.press('Escape')
  await press('转人工')
  await admin.getByRole('menuitemradio', { name: '是', exact: true }).click()
  await expect.poll(() => rows().count()).toBeGreaterThan(1)
  await press('解决状态')
  await admin.getByRole('menuitemradio', { name: '已解决', exact: true }).click()
  await admin.getByText('暂无数据').waitFor()
  await press('导出')
  await admin.getByText('暂无符合条件的数据').waitFor()

  await press('数据总览')
  await admin.getByRole('img', { name: '数据总览' }).getByText('接待对话数').first().waitFor()
  expect(Number(await admin.getByRole('definition').first().textContent())).toBeGreaterThan(0)
})
