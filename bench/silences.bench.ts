/*
 * Times a round of `followSilence` over 500 conversations in three states: before a silence is
 * long enough, when all are overdue at once, and after the work that this caused is done. The
 * service runs in this process on a clock that is moved by hand, so two minutes of silence take no
 * waiting. The overdue state exists for just one round after the jump, which is why that figure is
 * a single time and the others are medians.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { followSilence } from '@/cloud/robots/automations/silences'
import { openService } from '@/cloud/service'
import { beginChat, foundWithOne } from './liveCompany'
import { median, timed, type Measurement } from './measure'

const CONVERSATIONS = 500
const AUTOMATIONS = 20
const ROUNDS = 20

/** What the silence triggers of automations take of every second, before and after they have set something off. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'silences-'))
  let passed = 0
  const began = Date.now()
  // Both readings rest on `passed`, so date and elapsed time move together and stand still between
  // jumps.
  const clock = { now: () => new Date(began + passed), elapsed: () => passed }
  const service = openService({ folder, address: 'http://127.0.0.1:1/', clock })
  const { office } = service
  const { store } = office
  await foundWithOne(service)
  store.write(() => {
    for (let index = 0; index < AUTOMATIONS; index++) {
      // Two triggers in each of 20 automations make 40 to weigh against the conversations.
      const triggers = [2, 3].map((type) => ({
        type,
        timeout: 60,
        limit: 0,
        key: `trigger-${type}`,
        target: 'tag',
      }))
      // As large as one with a dozen messages.
      const said = { messages: [{ contenttype: 0, content: 'Hello! '.repeat(1_000) }] }
      // No node has 'say' as its target, so its 7,000 characters only add to the size of the
      // stored flow.
      const nodes = [
        { id: 'start', type: 'start', data: {}, target: 'trigger' },
        { id: 'trigger', type: 'trigger', data: { triggers }, target: null },
        { id: 'tag', type: 'adddialoguetags', data: { tags: [] }, target: null },
        { id: 'say', type: 'message', data: said, target: null },
      ]
      store
        .statement(
          `INSERT INTO flows (owner, name, state, flow_info, flow_data, updateby, updatetime)
           VALUES ('automation', ?, 0, '', ?, 1, '')`,
        )
        .run(`Silence ${index}`, JSON.stringify(nodes))
    }
    for (let index = 0; index < CONVERSATIONS; index++) beginChat(service, `Visitor ${index}`)
  })
  // Spreading reads the results to their end; work done between two of them would otherwise be
  // missing from the time.
  const round = () => median(ROUNDS, () => timed(() => [...followSilence(office)]))
  const before = await round()
  passed += 120_000
  const first = await timed(() => [...followSilence(office)])
  // Jobs still running would compete with the rounds that come next and blur their times.
  await office.jobs.settle()
  const after = await round()
  service.close()
  rmSync(folder, { recursive: true })
  const who = `${AUTOMATIONS} automations and ${CONVERSATIONS} conversations`
  // The middle row has no bound, so it is printed but can't fail the run.
  return [
    { name: `Round of silences, ${who}`, value: before, unit: 'ms', atMost: 5 },
    { name: '  in which all of them are overdue at once', value: first, unit: 'ms' },
    { name: '  after they have set off everything', value: after, unit: 'ms', atMost: 5 },
  ]
}
