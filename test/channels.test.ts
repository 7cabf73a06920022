/*
 * Changes widgets and tools on the admin page and checks the effect, for the widget on a visitor's
 * page that stays open meanwhile. The tests share one admin page, which beforeEach brings back to
 * the channel list.
 */
import type { Page } from 'playwright-core'
import { beforeAll, beforeEach, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})
beforeEach(async () => {
  await admin.bringToFront()
  // Goes to another page first, so that the channel page is entered anew and nothing the last test
  // opened is left.
  await press('历史')
  await press('接入')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()

it('makes a widget whose visitors see what is set for it, from the moment it is saved', async () => {
  await press('添加接待组件')
  const dialog = admin.getByRole('dialog')
  await dialog.getByRole('textbox', { name: '组件名称' }).fill('售后')
  await dialog.getByText('链接型').click()
  await dialog.getByRole('button', { name: '确定' }).click()
  await admin.getByRole('button', { name: '网站 3', exact: true }).waitFor()
  await admin.getByRole('row', { name: '售后' }).click()

  const save = async () => {
    await press('保存')
    await admin.getByText('保存成功').waitFor()
  }
  await admin.getByRole('radio', { name: '#6435C9' }).click()
  await admin.getByRole('textbox', { name: '窗口标题 默认' }).fill('售后服务')
  await save()
  // The code is a string because JSWeb exists only in the browser page. The widget's id goes into
  // the address, so the visitor gets this widget and not the default one.
  const appid = await admin.evaluate('JSWeb.current.appid')
  const visitor = await program.openTab(`${program.visitor}?appid=${appid}`)
  await visitor.waitForFunction(() => document.title === '售后服务')
  const head = visitor.locator('main header')
  // The chosen #6435C9 read as decimals: 64 is 100, 35 is 53 and C9 is 201. Polled, since the
  // colour may come after the title.
  await expect.poll(() => head.evaluate((one) => getComputedStyle(one).background)).toContain('100, 53, 201')

  await admin.bringToFront()
  await press('公告栏')
  await admin.locator('.el-switch').click()
  await admin.getByRole('textbox', { name: '公告内容 默认' }).fill('今天提前下班')
  await save()
  await visitor.bringToFront()
  await visitor.getByText('今天提前下班').waitFor()
  await visitor.close()
})

it('installs a tool with a key that is never shown again, and takes it away', async () => {
  await press('应用商店')
  await admin.getByRole('article', { name: 'Dify' }).getByRole('button').click()
  await press('添加应用')
  await admin.locator('input[name=appname]').fill('售前')
  await admin.locator('input[name=apikey]').fill('app-12345678901234567890')
  await press('保存')
  // Only the first and last three characters of the key may show.
  await admin.getByText('app******************890').waitFor()
  await admin.keyboard.press('Escape')

  await press('我的应用')
  const card = admin.getByRole('article', { name: 'Dify' })
  await card.getByRole('button', { name: '卸载' }).click()
  await press('确定')
  await card.waitFor({ state: 'detached' })
})
