/*
 * Sets up automatic answers as an administrator and then checks them as a customer, on a simulated
 * platform or by a customer link. The administrator's page is shared by the tests, while each
 * customer gets a tab that is closed at the end. Tabs lie over each other, so whoever acts next is
 * brought to the front. A rule has to be seen as saved before the customer writes, or the answer
 * might still follow the old state.
 */
import type { Page } from 'playwright-core'
import { beforeAll, beforeEach, expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})
// The tab of a customer may have come to the front in the test before.
beforeEach(async () => {
  await admin.bringToFront()
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
/** Opens the pages of a channel's account. */
async function manage(channel: RegExp, account: string) {
  const menu = admin.getByRole('navigation', { name: '导航' })
  // Goes to another screen first, so that the channels open anew even when the pages of an account
  // are still showing.
  for (const name of ['历史', '接入']) await menu.getByRole('button', { name, exact: true }).click()
  await admin.getByRole('button', { name: channel }).click()
  await admin.getByRole('row', { name: account }).getByRole('button', { name: '管理' }).click()
}
/**
 * A dialog that was opened from another one comes last, so this finds the uppermost.
 */
const panel = () => admin.getByRole('dialog').last()
const confirm = () => panel().getByRole('button', { name: '确定' }).click()

/** Somebody who writes to an account of the company on a platform. */
const openPlatform = (channel: number, account: string) =>
  program.openTab(program.platform({ channel, account }))

it('answers followers with what is written for a keyword, links and all, until the rule is switched off', async () => {
  await manage(/^微信公众号/, '晴川家居')
  await admin.getByRole('tab', { name: '关键词回复' }).click()
  await press('添加关键词回复')
  await panel().getByRole('textbox', { name: '规则名称' }).fill('保修')
  await panel().getByRole('button', { name: '添加', exact: true }).first().click()
  await panel().getByRole('textbox', { name: '关键词 1' }).fill('保修')
  await panel().getByRole('button', { name: '添加', exact: true }).last().click()
  await admin.getByRole('menuitem', { name: '文本' }).click()
  // Typed key by key, which leaves the cursor behind the comma, where the link is to be inserted.
  await panel().getByRole('textbox', { name: '文本' }).pressSequentially('保修两年，')
  await panel().getByRole('button', { name: '关键词链接' }).click()
  await panel().getByRole('textbox', { name: '链接文本' }).fill('怎么报修')
  await panel().getByRole('textbox', { name: '触发关键词' }).fill('报修')
  // Closes the dialog of the link. The same call below then meets the dialog of the rule, which is
  // uppermost again.
  await confirm()
  const text = panel().getByRole('textbox', { name: '文本' })
  await expect.poll(() => text.textContent()).toBe('保修两年，怎么报修')
  await confirm()
  const row = admin.getByRole('row', { name: '保修' })
  await row.getByText('[1文本]').waitFor()

  const follower = await openPlatform(accessway.mp, 'mp-qingchuan')
  const ask = async () => {
    await follower.bringToFront()
    await follower.getByRole('textbox').last().fill('保修')
    await follower.keyboard.press('Enter')
  }
  await ask()
  // Pressing the link sends its keyword in the follower's name, so 报修 must turn up in the log.
  await follower.getByRole('button', { name: '怎么报修' }).click()
  // At night the company answers every message besides.
  const said = (text: string) => follower.getByRole('log').getByText(text, { exact: true })
  await said('报修').waitFor()

  await admin.bringToFront()
  await row.getByRole('button', { name: '停用' }).click()
  await row.getByText('已停用').waitFor()
  await ask()
  // The question was asked twice, before and after the rule was switched off, and both stand in
  // the log. The link is there once, from the first answer.
  await expect.poll(() => said('保修').count()).toBe(2)
  expect(await follower.getByRole('button', { name: '怎么报修' }).count()).toBe(1)
  await follower.close()
})

it('welcomes customers with a menu whose items are answered, also those who come by a link', async () => {
  await manage(/^微信客服/, '晴川客服')
  await press('编辑')
  await admin.locator('button[name=items]').click()
  await panel().getByRole('textbox', { name: '名称' }).fill('送货安装')
  await confirm()
  await admin.getByRole('textbox', { name: '菜单标题' }).fill('想了解什么？')
  await press('保存')
  // The new item is the third of the menu.
  await admin.getByText('3.送货安装').waitFor()

  await press('客服链接')
  // The row of 售后服务 is looked for after the data has been synchronised.
  await press('数据同步')
  await admin.getByRole('row', { name: '售后服务' }).getByRole('button', { name: '客服链接' }).click()
  // The customer comes in by the link exactly as the administrator would hand it out.
  const address = await panel().getByRole('textbox', { name: '链接' }).inputValue()
  await admin.keyboard.press('Escape')

  const customer = await program.openTab(address)
  await customer.getByRole('heading', { name: '售后服务' }).waitFor()
  await customer.getByText('想了解什么？').waitFor()
  await customer.getByRole('button', { name: '送货安装' }).last().click()
  await customer.getByText('市区 3 天内送货，安装免费。').waitFor()
  await customer.close()
})

it('answers keywords on Telegram with what stands in the rule now', async () => {
  await manage(/^Telegram/, 'Qingchuan Home')
  await press('添加关键词回复')
  await panel().getByRole('textbox', { name: '规则名称' }).fill('Returns')
  await panel().getByRole('textbox', { name: '关键词 1' }).fill('return')
  // Chooses a match by containing: the customer's whole sentence isn't the keyword, it just has
  // the word return in it.
  await panel().getByText('包含匹配').click()
  await panel().getByRole('textbox', { name: '文本' }).fill('Send it back within 30 days.')
  await confirm()
  const row = admin.getByRole('row', { name: 'Returns' })
  await row.getByText('[1文本]').waitFor()

  const customer = await openPlatform(accessway.telegram, 'tg-qingchuan')
  const ask = async () => {
    await customer.bringToFront()
    await customer.getByRole('textbox').last().fill('Can I return a sofa?')
    await customer.keyboard.press('Enter')
  }
  await ask()
  await customer.getByText('Send it back within 30 days.').waitFor()

  await admin.bringToFront()
  await row.getByRole('button', { name: '编辑' }).click()
  await panel().getByRole('textbox', { name: '文本' }).fill('Within 60 days, for free.')
  await confirm()
  // The row looks the same before and after this change, so the message of success tells that the
  // new text is stored.
  await admin.getByText('保存成功').waitFor()
  // The same question again must bring the new text, so an answer kept from the first time would
  // fail.
  await ask()
  await customer.getByText('Within 60 days, for free.').waitFor()
  await customer.close()
})
