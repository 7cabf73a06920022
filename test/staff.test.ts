import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startProgram, type RunningProgram } from './support/program'

let program: RunningProgram
let admin: Page
let agent: Page

beforeAll(async () => {
  program = await startProgram()
  admin = await program.signIn('admin')
  agent = await program.signIn('周扬')
  await press(admin, '设置中心')
})
afterAll(() => program.stop())

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

it('takes a right from an agent at work, and gives it back', async () => {
  await press(agent, '历史')
  const list = agent.getByText('访客信息')
  await list.waitFor()

  // A browser hardly draws the tabs behind.
  await admin.bringToFront()
  await press(admin, '角色与权限')
  await press(admin, '客服')
  const save = async () => {
    await admin.getByText('访问 「历史对话」').click()
    await press(admin, '保存')
  }
  await expect.poll(() => admin.getByRole('checkbox', { name: '邀请对话' }).isEnabled()).toBe(true)
  await save()
  await agent.getByText('当前账号没有权限').waitFor()
  await save()
  await list.waitFor()
})
