/*
 * Puts two administrators side by side into the settings centre and holds the page steps this
 * takes. The second is an agent whom the first raises to the role, so the order is fixed: open the
 * list of agents, change the role, and only then sign the colleague in.
 */
import type { Page } from 'playwright-core'
import type { RunningProgram } from './program'

export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * Where one dialog lies over another, the last in the document is taken.
 */
export const dialog = (page: Page) => page.getByRole('dialog').last()
export const row = (page: Page, name: string) => page.getByRole('row', { name })

/** Opens the dialog of an agent in the list of agents. */
export async function openAgent(page: Page, name: string): Promise<void> {
  await row(page, name).getByRole('button', { name: '编辑' }).click()
  await dialog(page).getByLabel('服务上限').waitFor()
}

/**
 * The list of agents must be open on `page`. It returns once the row shows the new role, so a
 * sign-in that follows does not run ahead of the change.
 */
export async function giveRole(page: Page, name: string, role: string): Promise<void> {
  await openAgent(page, name)
  await dialog(page).getByRole('combobox', { name: '角色' }).press('Enter')
  await page.getByRole('option', { name: role, exact: true }).click()
  await press(page, '确定')
  await row(page, name).getByText(role).waitFor()
}

/** Two who may both change everything, in their settings centres. */
export async function signInAdministrators(program: RunningProgram): Promise<[admin: Page, colleague: Page]> {
  const admin = await program.signIn('admin')
  await press(admin, '设置中心')
  await press(admin, '客服与分组')
  await giveRole(admin, '林晓', '超级管理员')
  const colleague = await program.signIn('林晓')
  await press(colleague, '设置中心')
  return [admin, colleague]
}
