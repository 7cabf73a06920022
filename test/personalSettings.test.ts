/*
 * Drives the personal settings of one agent, first the card with the contact data and then the
 * order of the sidebar. Both tests work in the dialog opened before them, and each goes to the
 * section it needs by its button.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let page: Page
beforeAll(async () => {
  page = await program.signIn('林晓')
  await page.getByRole('button', { name: '个人设置' }).click()
})

const section = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()

it('keeps typed values after a refused field, and asks before another section takes them', async () => {
  const card = page.getByRole('region', { name: '客服名片' })
  const press = (name: string) => card.getByRole('button', { name })
  // Both halves of a double click fall on the same place, where "save" stands by then.
  await press('编辑').dblclick()
  await card.getByLabel('邮箱').fill('lin')
  await press('保存').click()
  await page.getByText('请输入正确的邮箱').waitFor()
  await page.keyboard.type('@example.com')
  await press('保存').click()
  await press('编辑').waitFor()
  expect(await card.innerText()).toContain('lin@example.com')

  await press('编辑').click()
  await card.getByLabel('手机').fill('13800138000')
  await section('通用设置')
  await page.getByRole('button', { name: '继续编辑' }).click()
  expect(await card.getByLabel('手机').inputValue()).toBe('13800138000')
  // The key for a reload must bring up the same question as a change of section, and staying must
  // keep the number.
  await page.keyboard.press('F5')
  await page.getByRole('button', { name: '继续编辑' }).click()
  expect(await card.getByLabel('手机').inputValue()).toBe('13800138000')
  await section('通用设置')
  await page.getByRole('button', { name: '放弃修改' }).click()
  // Goes back to the card, which must show no trace of the number that was given up.
  await section('账号信息')
  await press('编辑').waitFor()
  expect(await card.innerText()).not.toContain('13800138000')
})

it('arranges the sidebar by dragging, by keys and by hiding', async () => {
  await section('导航设置')
  const sidebar = async () => {
    const entries = page.locator('nav[aria-label=导航] button')
    // Cuts a count off the end of a label, so that `对话 3` reads `对话`, and keeps the first four
    // entries.
    return (
      await entries.evaluateAll((all) => all.map((entry) => entry.ariaLabel?.replace(/ \d+$/, '')))
    ).slice(0, 4)
  }
  const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })
  const handle = (name: string) => row(name).getByRole('button', { name: '拖动排序' })
  expect(await sidebar()).toEqual(['对话', '历史', '客户', '工单'])
  await handle('工单').dragTo(row('历史'))
  await expect.poll(sidebar).toEqual(['对话', '工单', '历史', '客户'])
  await handle('历史').press('ArrowDown')
  expect(await sidebar()).toEqual(['对话', '工单', '客户', '历史'])
  await row('工单').getByText('显示').click()
  // With 工单 hidden the others move up, which brings 留言 into the four that are compared.
  expect(await sidebar()).toEqual(['对话', '客户', '历史', '留言'])
  // Neither the hidden entry nor 对话 offers a handle to drag.
  expect((await handle('工单').count()) + (await handle('对话').count())).toBe(0)
})
