/*
 * Watches a new visitor from the agent's side: first in the list of those on the page, then, after
 * they write, in the list of conversations, from where a button leads into the chat. Rows are
 * counted against a number read beforehand, since others may be listed already.
 */
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()

it('shows who is on the page, follows them into a conversation and leads there', async () => {
  const agent = await program.signIn('林晓')
  await agent.getByRole('button', { name: '互动营销' }).click()
  await agent.getByRole('tab', { name: '访问(' }).click()
  // The button tells rows of visitors from the heading row.
  const rows = agent.getByRole('row').filter({ has: agent.getByRole('button', { name: '进入对话' }) })
  const before = await rows.count()

  const visitor = await program.openElsewhere(program.visitor)
  await expect.poll(() => rows.count()).toBe(before + 1)
  // The first line of the row is the visitor's name, by which the same person is found again under
  // the other tab.
  const [name] = (await rows.last().innerText()).split('\n') as [string]
  await rows.last().getByRole('button', { name: '查看详情' }).click()
  const details = agent.getByRole('complementary', { name: '访客信息' })
  await details.getByText('正在访问').waitFor()
  await details.getByText('1次').waitFor()

  await visitor.locator('textarea').first().fill('Is anybody there?')
  await visitor.keyboard.press('Enter')
  // Whoever writes leaves this list.
  await expect.poll(() => rows.count()).toBe(before)
  await agent.getByRole('tab', { name: '对话(' }).click()
  const served = agent.getByRole('row', { name })
  await served.getByText('对话中').waitFor()
  await served.getByRole('button', { name: '进入对话' }).click()
  await agent.getByRole('log').getByText('Is anybody there?').waitFor()
})
