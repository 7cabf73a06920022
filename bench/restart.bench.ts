/*
 * Kills the service under a full load of desks and visitors and times the way back, up to the
 * first new message that reaches a desk. The desks count their fetched lists and the crowd process
 * reports over its channel, both as events. `once` misses what was emitted before it listens, so
 * each wait has to start before its event can come.
 */
import { fork } from 'node:child_process'
import { EventEmitter, once } from 'node:events'
import { join } from 'node:path'
import { startTeam } from './desks'
import type { Measurement } from './measure'

const AGENTS = 100
const WORDS = 'Are you there again?'

/** The service ends as by a crash: how long until all agents have their lists, all visitors are back, and one reaches an agent. */
export default async function (): Promise<Measurement[]> {
  const news = new EventEmitter()
  let lists = 0
  const { program, tokens, desks } = await startTeam(AGENTS, (desk, entryPoint, args) => {
    if (entryPoint === 'JSMain.newsMissed') {
      const list = desk.call('hostChat', 'reloadSessions', [{ type: 'allChat' }], true)
      // Counts lists that have arrived, not requests: 'listed' comes with the 100th.
      void list.then(() => ++lists === AGENTS && news.emit('listed'))
    }
    // The closing quote is left out, so a last message that only begins with WORDS counts too.
    if (JSON.stringify(args).includes(`"lastmsg":"${WORDS}`)) news.emit('heard')
  })
  const crowd = fork(join(import.meta.dirname, 'crowd.ts'), [program.visitor])
  crowd.send(tokens)
  await once(crowd, 'message')
  const killed = performance.now()
  program.killService()
  // Both listeners are attached in the same turn; awaited one after the other, the second event
  // would be lost if it came first.
  await Promise.all([once(crowd, 'message'), once(news, 'listed')])
  crowd.send(WORDS)
  await once(news, 'heard')
  const value = performance.now() - killed
  crowd.kill()
  for (const desk of desks) desk.close()
  await program.stop()
  return [
    {
      name: `Everybody back after a restart, with ${tokens.length} conversations of ${AGENTS} agents`,
      value,
      unit: 'ms',
      atMost: 60_000,
    },
  ]
}
