/*
 * Measures the longest task of an agent's page while visitors keep writing into a long list of
 * conversations.
 */
import { setTimeout as pause } from 'node:timers/promises'
import { longestTask } from './inPage'
import { letWrite, startLive } from './liveCompany'
import type { Measurement } from './measure'

const WATCHED = 10_000

/** A list of 2,000 conversations that moves all the time. */
export default async function (): Promise<Measurement[]> {
  const { program, tokens } = await startLive(2_000)
  const agent = await program.signIn()
  await agent.getByRole('button', { name: '全部' }).click()
  await agent.getByRole('listitem').first().click()
  // Only 500 of the visitors write, 50 messages a second in turn, so each one writes about once in
  // the ten seconds watched.
  const stopWriting = await letWrite(program.visitor, tokens.slice(0, 500), 50)
  await pause(1_000)
  const value = await longestTask(agent, () => pause(WATCHED))
  stopWriting()
  await program.stop()
  return [
    { name: 'Longest task of the page beside a list of 2,000 conversations', value, unit: 'ms', atMost: 50 },
  ]
}
