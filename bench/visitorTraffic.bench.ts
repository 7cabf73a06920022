import { setTimeout as pause } from 'node:timers/promises'
import { longestTask } from './inPage'
import { letCome, startLive } from './liveCompany'
import type { Measurement } from './measure'

const WATCHED = 10_000

/** The list of 1,000 visitors while others come, ask and leave, one change after another. */
export default async function (): Promise<Measurement[]> {
  const { program } = await startLive(1_000)
  const agent = await program.signIn()
  const opening = await longestTask(agent, async () => {
    await agent.getByRole('button', { name: '互动营销' }).click()
    await agent.getByRole('row').nth(5).waitFor()
  })
  const stopComing = letCome(program.visitor, 20)
  await pause(1_000)
  const value = await longestTask(agent, () => pause(WATCHED))
  const scrolling = await longestTask(agent, async () => {
    await agent.getByRole('row').nth(5).hover()
    for (let step = 0; step < 50; step++) {
      await agent.mouse.wheel(0, 400)
      await pause(50)
    }
  })
  stopComing()
  await program.stop()
  const list = 'a list of 1,000 visitors'
  return [
    { name: `Longest task of the page beside ${list}`, value, unit: 'ms', atMost: 50 },
    { name: `  while it is scrolled`, value: scrolling, unit: 'ms', atMost: 50 },
    { name: `  while it opens`, value: opening, unit: 'ms' },
  ]
}
