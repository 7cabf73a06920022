/*
 * Ends thousands of silent conversations at once by moving the service's clock ahead, and takes
 * the longest gap between two turns of the event loop as the time that others wait.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setImmediate as turn } from 'node:timers/promises'
import { visitorStatus } from '@/contract/enums'
import { saveSetting } from '@/cloud/ground/settings/records'
import { openService } from '@/cloud/service'
import { beginChat, foundWithOne } from './liveCompany'
import type { Measurement } from './measure'

const CONVERSATIONS = 5_000
const NIGHT = 14 * 3_600_000

/** How long everybody else waits while the service ends all conversations after a silent night. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'long-work-'))
  let passed = 0
  const clock = { now: () => new Date(Date.now() + passed), elapsed: () => performance.now() + passed }
  const service = openService({ folder, address: 'http://127.0.0.1:1/', clock })
  const { store, chat } = service.office
  await foundWithOne(service)
  store.write(() => {
    // One agent holds all conversations, more than the 1,000 that the company was founded with.
    store.statement('UPDATE agents SET maxreception = ?').run(CONVERSATIONS)
    for (let number = 1; number <= CONVERSATIONS; number++) beginChat(service, `Visitor ${number}`)
  })
  saveSetting(store, 'chatautoend', { web: 1, webtime: 720, third: 0, thirdtime: 720 })
  // Both functions of the clock read `passed` at each call, so this moves the running service 14
  // hours on.
  passed = NIGHT
  let longest = 0
  let last = performance.now()
  while (chat.live.all().some(({ status }) => status === visitorStatus.chat)) {
    // Gives the service's own timers and I/O their turn; a gap of 40 ms means that nothing else
    // ran for about that long.
    await turn()
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  }
  service.close()
  rmSync(folder, { recursive: true })
  return [
    {
      name: `Others wait while ${CONVERSATIONS} conversations end by themselves`,
      value: longest,
      unit: 'ms',
      atMost: 1_000,
    },
  ]
}
