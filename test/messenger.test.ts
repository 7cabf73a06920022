/*
 * Walks one OTN from its making to its delivery: an agent gives it a template as content, a fan
 * subscribes through its link, the agent sends it and the fan answers a button of the template.
 * Two pages take part, and each side waits for what the other has done before it goes on. The
 * second send at the end must find nobody left to write to.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let main: Page

beforeAll(async () => {
  main = await program.signIn()
  // The test takes the subscription link from the clipboard, and reading that from a page needs
  // this permission.
  await main.context().grantPermissions(['clipboard-read'])
  await press('接入')
  await main.getByRole('button', { name: /^Messenger/ }).click()
  await main.getByRole('row', { name: 'Qingchuan Home' }).getByRole('button', { name: '管理' }).click()
})

const press = (name: string) => main.getByRole('button', { name, exact: true }).click()
const dialog = (name: string) => main.getByRole('dialog', { name, exact: true })

it('writes once to a fan who subscribed by the link, with a template whose buttons answer', async () => {
  await press('新建OTN')
  const editor = dialog('新建OTN')
  await editor.getByRole('textbox', { name: '名称*' }).fill('Table')
  await editor.getByRole('textbox', { name: 'OTN卡片标题*' }).fill('When the table is back')
  await editor.getByRole('textbox', { name: '订阅邀请消息' }).fill('Shall we tell you?')
  await editor.getByRole('textbox', { name: '订阅成功消息' }).fill('We will')
  await editor.getByRole('combobox', { name: '推送内容' }).click({ force: true })
  await main.getByRole('option', { name: '模板' }).click()
  await editor.getByRole('button', { name: '选择模板' }).click()
  await dialog('选择模板').getByRole('radio', { name: 'Cloud sofa' }).check({ force: true })
  await dialog('选择模板').getByRole('button', { name: '确定' }).click()
  await editor.getByRole('button', { name: '确定' }).click()

  const row = main.getByRole('row', { name: 'Table' })
  await row.getByRole('button', { name: 'OTN订阅链接' }).click()
  const fan = await program.openElsewhere(await main.evaluate(() => navigator.clipboard.readText()))
  await fan.getByText('Shall we tell you?').waitFor()
  await fan.getByRole('button', { name: '通知我' }).click()
  await fan.getByText('We will').waitFor()

  // The cell that reads 1 tells that the subscription has reached the agent's row. Sending before
  // that could find no subscriber.
  await row.getByRole('cell', { name: '1', exact: true }).waitFor()
  await row.getByRole('button', { name: '立即发送' }).click()
  await press('确定')
  await fan.getByRole('button', { name: 'Ask for advice' }).click()
  await fan.getByText('Which one fits my room?').waitFor()
  await row.getByText('已发送').waitFor()
  // `count()` takes the page as it is and does not wait, so it stands after the button's answer
  // and the sent mark.
  expect(await fan.getByText('Three seats, washable covers').count()).toBe(1)
  await row.getByRole('button', { name: '立即发送' }).click()
  await main.getByText('还没有更多的人订阅此OTN').waitFor()
})
