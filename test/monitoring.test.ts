/*
 * Checks the monitoring page with two agents signed in. The administrator adds the figure of
 * agents online, then signs the other one out by force. The figure must fall from 2 to 1, the row
 * must read offline and the other agent's page must tell the reason.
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

it('shows the figures that an agent chose, and signs somebody out who is told', async () => {
  const other = await program.signIn('赵敏')
  await press('数据监控')
  await press('字段设置')
  const dialog = admin.getByRole('dialog').last()
  await dialog.locator('label', { hasText: '在线客服数' }).click()
  await dialog.getByRole('button', { name: '确定' }).click()
  const online = admin.locator('dl > div', { hasText: '在线客服数' }).locator('dd')
  await expect.poll(() => online.textContent()).toBe('2')

  const row = admin.getByRole('row', { name: /赵敏/ })
  await row.getByRole('button', { name: '强制下线' }).click()
  await press('确定')
  await other.getByText('被管理员强制下线').waitFor()
  expect(await row.textContent()).toContain('离线')
  // The figure is asked for anew, while the row above has to change without this.
  await press('刷新')
  await expect.poll(() => online.textContent(), { timeout: 10_000 }).toBe('1')
})
