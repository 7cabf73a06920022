/*
 * Takes a conversation from a visitor's first words to its end, then finds it in the history,
 * opens it and reads it out of the exported archive. A second test walks through the history with
 * keys alone. Both tests use the same running program, but each signs in with a page of its own.
 */
import { readFileSync } from 'node:fs'
import { strFromU8, unzipSync } from 'fflate'
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()

it('finds a conversation after its end, opens it and exports it', async () => {
  const agent = await program.signIn('林晓')
  const turnTo = (name: string) => agent.getByRole('navigation').getByRole('button', { name }).click()
  await turnTo('历史')
  // The history is drawn once before the conversation exists, so coming back to it later shows
  // that the list takes in what has ended since.
  await agent.getByRole('row').nth(1).waitFor()
  await turnTo('对话')
  const visitor = await program.openTab(program.visitor)
  await visitor.locator('textarea').first().fill('Is the walnut shelf back?')
  await visitor.keyboard.press('Enter')
  await agent.getByRole('region').getByRole('listitem').getByText('Is the walnut shelf back?').click()
  await agent.locator('textarea').first().fill('From Monday on')
  await agent.keyboard.press('Enter')
  // The answer has to reach the visitor before the conversation is ended, since the history is
  // searched for both sides of it below.
  await visitor.getByText('From Monday on').waitFor()
  await agent.getByRole('button', { name: '结束对话' }).click()
  await agent.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await agent.getByRole('log').getByText('结束了本次对话').waitFor()

  await turnTo('历史')
  // The visitor's browser runs on the same machine as the service, so its address is the loopback
  // one.
  await agent.getByRole('row').getByText('127.0.0.1').waitFor()
  await agent.getByRole('textbox', { name: '对话内容' }).fill('walnut')
  await agent.keyboard.press('Enter')
  await agent.getByText('共1条').waitFor()
  await agent.getByRole('row').nth(1).click()
  const drawer = agent.getByRole('dialog')
  // The search was for the visitor's word, yet the drawer has to show the agent's answer as well,
  // so it holds the whole conversation and not just the match.
  await drawer.getByText('From Monday on').waitFor()
  await drawer.getByRole('button', { name: '关闭' }).click()

  await agent.getByRole('button', { name: '导出' }).click()
  await agent.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  // The wait begins before the click, because a download that starts earlier than its listener
  // would be missed.
  const download = agent.waitForEvent('download')
  await agent.getByRole('button', { name: '点击下载' }).click()
  const files = unzipSync(readFileSync(await (await download).path()))
  expect(strFromU8(files['conversations/00001.html']!)).toContain('Is the walnut shelf back?')

  // The offer says what it holds once something else is searched for, which can be exported too.
  const button = agent.getByRole('button', { name: '导出' })
  // `count()` doesn't wait. While the finished export still belongs to the current search there is
  // no button for a new one; emptying the search box below brings it back.
  expect(await button.count()).toBe(0)
  await agent.getByRole('textbox', { name: '对话内容' }).fill('')
  await agent.keyboard.press('Enter')
  await button.waitFor()
  await agent
    .getByRole('status')
    .getByText(/共1条 \d/)
    .waitFor()
})

it('saves a filter and steps through conversations by keyboard alone', async () => {
  const agent = await program.signIn('admin')
  await agent.getByRole('navigation').getByRole('button', { name: '历史' }).click()
  await agent.getByRole('button', { name: '保存筛选条件' }).press('Enter')
  const dialog = agent.getByRole('dialog')
  await dialog.getByRole('textbox').fill('Last week')
  await agent.keyboard.press('Enter')
  await agent.getByText('操作成功').waitFor()
  // `dialog` is looked up anew at each use and also matches the conversation opened below, so the
  // one for the filter has to be gone first.
  await dialog.waitFor({ state: 'hidden' })

  const rows = agent.getByRole('row')
  await rows.nth(1).press('Enter')
  // The key is pressed only once the button for the next conversation is enabled, as there is
  // nowhere to step to before.
  await dialog.getByRole('button', { name: '下一条' }).and(agent.locator(':enabled')).waitFor()
  await agent.keyboard.press('Alt+ArrowRight')
  // `nth(1)` counts from zero and includes the heading row, so the first conversation was opened.
  // `nth-child(2)` counts from one within the table's body, so this is the second.
  await agent.locator('tr[aria-current]').and(agent.locator('tr:nth-child(2)')).waitFor()
})
