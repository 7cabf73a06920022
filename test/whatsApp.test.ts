/*
 * Drives the administrator's pages in a browser to bind a WhatsApp number, pass messages through
 * it and put a template before its provider. The tests share one program and one signed-in page
 * and build on each other: the first binds the number 442079460000, which the later ones look up
 * in tables. Customer and provider are played in extra tabs on the program's platform page for
 * channel 113, so a test brings the tab it works in to the front first.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

/**
 * Passing a dialog as the place to look keeps the click off a button of the same name on the page
 * behind it.
 */
const press = (name: string, at: Page | Locator = admin) =>
  at.getByRole('button', { name, exact: true }).click()
const rowOf = (name: string) => admin.getByRole('row', { name: new RegExp(name) })

/**
 * Signs in anew and replaces the shared page, so it serves both the start and the time after a
 * restart.
 */
async function open(page: string) {
  admin = await program.signIn('admin')
  await press('接入')
  await admin.getByRole('button', { name: /^WhatsApp/ }).click()
  await press('前往设置')
  await press(page)
}

beforeAll(async () => {
  await open('商业账号')
})

it('binds a number, which a customer writes to and an agent answers from', async () => {
  await press('添加账号')
  const dialog = admin.getByRole('dialog')
  const fields = { spaceid: 'cams-2', appid: '442079460000', accesskeyid: 'key', accesskeysecret: 'secret' }
  for (const [name, text] of Object.entries(fields)) await dialog.locator(`[name=${name}]`).fill(text)
  await press('确定', dialog)
  await rowOf('442079460000').waitFor()

  const customer = await program.openTab(program.platform({ channel: 113 }))
  // The link is found by the last four digits of the number bound above.
  await customer.getByRole('link', { name: /0000/ }).click()
  await customer.getByRole('textbox', { name: '请输入消息' }).fill('Is the oak table back?')
  await customer.keyboard.press('Enter')
  await admin.bringToFront()
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('Is the oak table back?').first().click()
  await admin.getByRole('textbox', { name: '请输入' }).first().fill('It is!')
  await admin.keyboard.press('Enter')
  await customer.bringToFront()
  await customer.getByRole('log').getByText('It is!').waitFor()
})

it('offers in a narrow window what a wide one does, in a menu', async () => {
  await admin.bringToFront()
  await press('接入')
  await press('商业账号')
  const row = rowOf('442079460000')
  await row.getByRole('button', { name: '解除绑定' }).waitFor()
  // At this width the action has moved from a button in the row into a menu. The dialog is then
  // cancelled, because the template test still needs the bound number, and the wide window is
  // restored for it.
  await admin.setViewportSize({ width: 1000, height: 700 })
  await row.getByRole('button', { name: '操作' }).click()
  await admin.getByRole('menuitem', { name: '解除绑定' }).click()
  await admin.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await admin.setViewportSize({ width: 1440, height: 900 })
})

it('writes a template that its provider judges, and keeps it over a restart', async () => {
  await admin.bringToFront()
  await press('接入')
  await press('群发模板')
  await press('添加模板')
  const dialog = admin.getByRole('dialog', { name: '添加模板' })
  await dialog.locator('[name=name]').fill('oak_week')
  await press('选择账号', dialog)
  const chooser = admin.getByRole('dialog', { name: '选择账号' })
  await chooser.getByRole('row', { name: /442079460000/ }).click()
  await press('确定', chooser)
  // A function rather than a fixed locator, since the shared page is another one after the
  // restart.
  const body = () => admin.getByRole('textbox', { name: '正文', exact: true })
  await body().pressSequentially('Hi ')
  await press('插入变量', dialog)
  await admin.keyboard.type(',')
  await admin.keyboard.press('Enter')
  await admin.keyboard.type('1 < 2')
  // The second variable is taken out at once with Backspace, and its sample field has to go with
  // it, which leaves the one for name1.
  await press('插入变量', dialog)
  await admin.keyboard.press('Backspace')
  await expect.poll(() => dialog.locator('[name^=sample-]').count()).toBe(1)
  await dialog.locator('[name=sample-name1]').fill('Omar')
  await press('确定', dialog)
  await press('确定', admin.getByRole('dialog', { name: '提示' }))
  await rowOf('oak_week').getByText('审核中').waitFor()

  const provider = await program.openTab(program.platform({ channel: 113 }))
  await provider.getByRole('link', { name: /0000/ }).click()
  const held = provider.getByRole('article').filter({ hasText: 'oak_week' })
  // The typed pieces join to a greeting, the variable, a comma, a line break and 1 < 2, whose sign
  // has to arrive as text and not as markup.
  await held.getByText('Hi $(name1),\n1 < 2').waitFor()
  await held.getByRole('textbox').fill('Name the shop')
  await press('拒绝', held)
  await admin.bringToFront()
  await rowOf('oak_week').getByText('送审失败').waitFor()

  await program.end()
  await program.start()
  await open('群发模板')
  await press('编辑', rowOf('oak_week'))
  await expect.poll(() => body().innerText()).toBe('Hi $(name1),\n1 < 2')
})
