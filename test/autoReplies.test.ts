import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { startProgram, type RunningProgram } from './support/program'

let program: RunningProgram
let admin: Page

beforeAll(async () => {
  program = await startProgram()
  admin = await program.signIn('admin')
})
beforeEach(async () => {
  await admin.bringToFront()
  await press('历史')
  await press('接入')
})
afterAll(() => program.stop())

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const panel = () => admin.getByRole('dialog').last()
const confirm = () => panel().getByRole('button', { name: '确定' }).click()

/** Somebody who writes to the company on a platform. */
const openPlatform = (channel: number) =>
  program.openTab(program.visitor.replace('chat', `platforms?channel=${channel}`))

it('answers followers with what is written for a keyword, links and all, until the rule is switched off', async () => {
  await admin.getByRole('button', { name: /^微信公众号/ }).click()
  await admin.getByRole('button', { name: '管理', exact: true }).first().click()
  await admin.getByRole('tab', { name: '关键词回复' }).click()
  await press('添加关键词回复')
  await panel().getByRole('textbox', { name: '规则名称' }).fill('保修')
  await panel().getByRole('button', { name: '添加', exact: true }).first().click()
  await panel().getByRole('textbox', { name: '关键词 1' }).fill('保修')
  await panel().getByRole('button', { name: '添加', exact: true }).last().click()
  await admin.getByRole('menuitem', { name: '文本' }).click()
  await panel().getByRole('textbox', { name: '文本' }).pressSequentially('保修两年，')
  await panel().getByRole('button', { name: '关键词链接' }).click()
  await panel().getByRole('textbox', { name: '链接文本' }).fill('怎么报修')
  await panel().getByRole('textbox', { name: '触发关键词' }).fill('报修')
  await confirm()
  const text = panel().getByRole('textbox', { name: '文本' })
  await expect.poll(() => text.textContent()).toBe('保修两年，怎么报修')
  await confirm()
  const row = admin.getByRole('row', { name: '保修' })
  await row.getByText('[1文本]').waitFor()

  const follower = await openPlatform(accessway.mp)
  const ask = async () => {
    await follower.bringToFront()
    await follower.getByRole('textbox').last().fill('保修')
    await follower.keyboard.press('Enter')
  }
  await ask()
  await follower.getByRole('button', { name: '怎么报修' }).click()
  const said = follower.getByRole('log').getByRole('article')
  await expect.poll(() => said.last().textContent()).toContain('报修')

  await admin.bringToFront()
  await row.getByRole('button', { name: '停用' }).click()
  await row.getByText('已停用').waitFor()
  await ask()
  await expect.poll(() => said.last().textContent()).toContain('保修')
  expect(await follower.getByRole('button', { name: '怎么报修' }).count()).toBe(1)
  await follower.close()
})
