/*
 * Measures how long visitors' words take to an agent's desk, in teams of 20 and then 100 agents.
 * The number at the start of a message links both ends: the writing side notes its time in `sent`,
 * and the desks' callback looks it up and puts the time taken into `times`.
 */
import { setTimeout as pause } from 'node:timers/promises'
import { startTeam } from './desks'
import { letWrite } from './liveCompany'
import { percentile, type Measurement } from './measure'

/** Seconds between two messages of a visitor. */
const BETWEEN = 20
const WATCHED = 20_000

/** How long a visitor's words take to the agent's desk. */
async function teamOf(agents: number): Promise<Measurement> {
  const sent = new Map<number, number>()
  const times: number[] = []
  const { program, tokens, desks } = await startTeam(agents, (_desk, _entryPoint, args) => {
    for (const [, text] of JSON.stringify(args).matchAll(/"lastmsg":"(\d+) /g)) {
      const number = Number(text)
      if (sent.has(number)) times.push(performance.now() - sent.get(number)!)
      // Removed at the first sighting, so a later push with the same words adds no second time.
      sent.delete(number)
    }
  })
  // With 400 conversations the rate is 400 / 20 = 20 messages.
  const stopWriting = await letWrite(program.visitor, tokens, tokens.length / BETWEEN, (number) =>
    sent.set(number, performance.now()),
  )
  await pause(WATCHED)
  // What isn't there yet has taken so long at least.
  for (const since of sent.values()) times.push(performance.now() - since)
  stopWriting()
  for (const desk of desks) desk.close()
  await program.stop()
  return {
    name: `A visitor's words to the desk, beside ${tokens.length} conversations of ${agents} agents, 95 of 100`,
    value: percentile(times, 0.95),
    unit: 'ms',
    atMost: 100,
  }
}

export default async function (): Promise<Measurement[]> {
  const found: Measurement[] = []
  for (const agents of [20, 100]) found.push(await teamOf(agents))
  return found
}
