/*
 * Finds the longest task of an agent's page while its list of 1,000 visitors keeps changing, first
 * left alone and then scrolled. The traffic runs on through both measurements, so scrolling
 * competes with the same changes.
 */
import { setTimeout as pause } from 'node:timers/promises'
import { longestTask } from './inPage'
import { letCome, startLive } from './liveCompany'
import type { Measurement } from './measure'

const WATCHED = 10_000

/** The list of 1,000 visitors while others come, ask and leave, one change after another. */
export default async function (): Promise<Measurement[]> {
  const { program } = await startLive(1_000)
  const agent = await program.signIn()
  await agent.getByRole('button', { name: '互动营销' }).click()
  // The wheel acts on what lies under the pointer, so the pointer must rest on the list before the
  // scrolling.
  await agent.getByRole('row').nth(5).hover()
  const stopComing = letCome(program.visitor, 20)
  await pause(1_000)
  const beside = await longestTask(agent, () => pause(WATCHED))
  const scrolling = await longestTask(agent, async () => {
    // 50 turns with pauses of 50 ms scroll for at least 2.5 seconds.
    for (let turn = 0; turn < 50; turn++) {
      await agent.mouse.wheel(0, 120)
      await pause(50)
    }
  })
  stopComing()
  await program.stop()
  return [
    {
      name: 'Longest task of the page beside a list of 1,000 visitors',
      value: beside,
      unit: 'ms',
      atMost: 50,
    },
    { name: '  while the list is scrolled', value: scrolling, unit: 'ms', atMost: 50 },
  ]
}
