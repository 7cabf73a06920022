/*
 * Checks the sign-in log and the record of changes through one admin page, first on the screen and
 * then in the exported workbook. The filter set on the screen is expected to hold for the export
 * too.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('设置中心')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const rows = () => admin.getByRole('main').getByRole('row')

it('shows who signed in and who changed what, and writes what the chips find into a workbook', async () => {
  await press('登录日志')
  await rows().filter({ hasText: '江苏南京' }).first().waitFor()
  // Taken after the first entry is there, because `count()` doesn't wait and would count an
  // unfinished list.
  const all = await rows().count()
  await press('客服')
  await admin.getByText('售前咨询').first().hover()
  await admin.getByText('林晓', { exact: true }).first().click()
  await admin.keyboard.press('Escape')
  await expect.poll(() => rows().count()).toBeLessThan(all)

  // The notice is awaited from the moment of the press, as it may be gone again by the time the
  // file has been read.
  const workbook = await exported(admin, () =>
    Promise.all([admin.getByText('导出成功').waitFor(), press('导出')]),
  )
  expect(workbook.name).toBe('登录日志.xlsx')
  const [head, ...entries] = workbook.rows
  expect(head).toEqual(['客服', '时间', '状态', 'IP地址', '登录设备'])
  // The set folds repeated names into one, so any entry of another agent would show.
  expect(new Set(entries.map(([name]) => name))).toEqual(new Set(['林晓']))

  await press('操作记录')
  await rows().filter({ hasText: '创建客服：周扬' }).waitFor()
  await press('操作类型')
  await admin.getByRole('menuitemradio', { name: '修改客服角色' }).click()
  // The heading row counts as well, so this means a single entry.
  await expect.poll(() => rows().count()).toBe(2)
})
