/*
 * Checks that what an administrator changes about roles and staff reaches agents in the middle of
 * their work, without a reload on their side. `admin` serves both tests and stays within the
 * settings centre, while the agents act on pages of their own. The first test leaves the role as
 * it found it, and the second deletes the agent it added.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let agent: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  agent = await program.signIn('周扬')
  await press(admin, '设置中心')
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

it('takes a right from an agent at work, and gives it back', async () => {
  await press(agent, '历史')
  const list = agent.getByText('访客信息')
  await list.waitFor()

  // A browser hardly draws the tabs behind.
  await admin.bringToFront()
  await press(admin, '角色与权限')
  await press(admin, '客服')
  // It toggles the right instead of setting it: the first call takes it away and the second gives
  // it back, so the calls must come in pairs.
  const save = async () => {
    await admin.getByText('访问 「历史对话」').click()
    await press(admin, '保存')
  }
  // The rights can be changed once a checkbox is enabled; `save` clicks on a text, so the wait is
  // made here.
  await expect.poll(() => admin.getByRole('checkbox', { name: '邀请对话' }).isEnabled()).toBe(true)
  await save()
  await agent.getByText('当前账号没有权限').waitFor()
  await save()
  await list.waitFor()
})

it('adds an agent, who can sign in at once, and ends the work of one who is deleted, with what was typed', async () => {
  await press(admin, '客服与分组')
  await press(admin, '添加客服')
  const dialog = admin.getByRole('dialog')
  const confirm = () => dialog.getByRole('button', { name: '确定', exact: true }).click()
  const choose = async (field: string, name: string) => {
    await dialog.getByRole('combobox', { name: field }).press('Enter')
    await admin.getByRole('option', { name, exact: true }).click()
  }
  await dialog.getByRole('textbox', { name: '登录名' }).fill('王芳')
  await dialog.getByLabel('密码').fill('abcd-1234')
  // No group is chosen yet, so this must be refused, and the name and password typed above must
  // survive the refusal.
  await confirm()
  await dialog.getByText('请选择所属分组').waitFor()
  await choose('所属分组', '售后服务')
  // The list of groups stays open after a choice, so a second group can be added before it is
  // confirmed.
  await admin.getByRole('option', { name: '海外客户', exact: true }).click()
  await admin.getByRole('button', { name: '确定', exact: true }).first().click()
  await dialog.getByText('归在「售后服务」').waitFor()
  await choose('角色', '客服')
  await confirm()
  const row = admin.getByRole('row', { name: '王芳' })
  await row.waitFor()

  // `signIn` looks people up in `agents`, which holds just those printed at the start. The copy of
  // the first agent supplies the `accountid` of the company; name and password are replaced.
  program.agents.push({ ...program.agents[0]!, name: '王芳', password: 'abcd-1234' })
  const newcomer = await program.signIn('王芳')
  await press(newcomer, '工单')
  await press(newcomer, '添加工单')
  await newcomer.getByRole('dialog').getByPlaceholder('请输入').first().fill('桌面有划痕')
  await admin.bringToFront()
  await row.getByRole('button', { name: '删除' }).click()
  await press(admin, '确定')
  const notice = newcomer.getByRole('dialog').filter({ hasText: '您的登录账号被管理员强制下线或删除' })
  // It can still be copied.
  await notice.getByText('桌面有划痕').waitFor()
  // `count` does not wait: by the time the notice has reached the newcomer, the row must already
  // be gone.
  expect(await row.count()).toBe(0)
})
