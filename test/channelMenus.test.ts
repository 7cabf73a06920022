/*
 * Adds an entry to a widget's menu on the admin page and presses it as a visitor. The visitor's
 * page is opened first and never reloaded, so the saved entry has to reach it by itself.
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

it('answers visitors who press a button of the menu, as soon as it is saved', async () => {
  const visitor = await program.openTab(program.visitor)
  await admin.bringToFront()
  await press('接入')
  await admin.getByRole('row', { name: '官网首页' }).click()
  await press('自助菜单')
  await press('添加菜单')
  await admin.getByRole('menuitem', { name: '发送消息' }).click()
  // Saved without a name on purpose. The refusal must also put the cursor into the empty name
  // field, because the typing that follows chooses no field.
  await press('保存')
  await admin.getByText('默认第5项菜单的名称不能为空').waitFor()
  await admin.keyboard.type('保修')
  // The new entry's message field is the last one.
  await admin.getByRole('textbox', { name: '消息内容' }).last().fill('框架保修五年')
  await admin.locator('aside').getByText('保修').waitFor()
  await press('保存')
  await admin.getByText('保存成功').waitFor()

  await visitor.bringToFront()
  await visitor.getByRole('button', { name: '保修' }).click()
  await visitor.getByRole('log').getByText('框架保修五年').waitFor()
  expect(await visitor.getByRole('link', { name: '打电话' }).getAttribute('href')).toBe('tel:+8657180002266')
  // Icons come later than the page, and must bring nothing of the workbench with them.
  await visitor.getByRole('button', { name: '送货与安装' }).locator('svg').waitFor()
  expect(await visitor.evaluate(() => 'JSMain' in window)).toBe(false)
  await visitor.close()
})
