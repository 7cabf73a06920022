import { massState, memberState, type MassSendContent } from '@/contract/massSends'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import { tellWindows } from '../whatsApp/changes'
import { bring, letterFor } from './delivery'
import type { MassSendRow } from './schema'

/** A provider takes only so many messages a second from one number. */
const PER_SECOND = 20
/** Why somebody was left out of a sending that broke. */
const SERVICE_FAILED = 'serviceFailed'

interface Waiting {
  id: number
  openid: string
}

/** Sends to as many as a second takes; tells whether that was all. */
export function sendStep(office: Office, id: number): boolean {
  const task = office.store.statement('SELECT * FROM mass_sends WHERE id = ?').get(id) as MassSendRow
  for (const member of waitingFor(office, id)) sendTo(office, task, member)
  const isOver = !waitingFor(office, id, 1).length
  setState(office, id, isOver ? massState.completed : massState.sending)
  return isOver
}

/**
 * Sends a task step by step. What went out in a step is stored together with the order for the next one, so a stop at
 * any moment neither leaves somebody out nor reaches anybody twice.
 */
export const massSending = job<{ id: number }>({
  name: 'mass-send',
  change(office, { id }) {
    if (!sendStep(office, id)) office.jobs.add(massSending, { id }, { after: 1_000, about: String(id) })
  },
  /** Nobody waits for ever for what can't be sent. */
  failed(office, { id }) {
    for (const { id: member } of waitingFor(office, id, -1)) settle(office, member, SERVICE_FAILED)
    setState(office, id, massState.completed)
  },
})

const waitingFor = ({ store }: Office, id: number, most = PER_SECOND) =>
  store
    .statement('SELECT id, openid FROM mass_members WHERE massid = ? AND state = 0 ORDER BY id LIMIT ?')
    .all(id, most) as Waiting[]

function setState(office: Office, id: number, state: number): void {
  office.store.statement('UPDATE mass_sends SET state = ? WHERE id = ?').run(state, id)
  tellWindows(office, 'massSends')
}

/** A message that can't be sent is no reason to keep it from all others. */
function sendTo(office: Office, task: MassSendRow, { id, openid }: Waiting): void {
  let reason = SERVICE_FAILED
  const error = office.store.attempt(() => {
    const letter = letterFor(office.store, task.appid, JSON.parse(task.content) as MassSendContent)
    reason = typeof letter === 'string' ? letter : bring(office, letter, openid, `mass-${id}`)
  })
  if (error) office.log.error(`mass send ${task.id}`, error)
  settle(office, id, reason)
}

function settle({ store, clock }: Office, member: number, reason: string): void {
  const now = clock.now().getTime()
  const state = reason ? memberState.failed : memberState.sent
  store
    .statement('UPDATE mass_members SET state = ?, sendtime = ?, arrivetime = ?, reason = ? WHERE id = ?')
    .run(state, now, reason ? 0 : now, reason, member)
}
