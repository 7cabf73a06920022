import { nextAfter } from '@/cloud/company/agents/nextAfter'
import { agentsWith } from '@/cloud/company/agents/rights'
import { lastAgentOf, ownerOf } from '@/cloud/conversations/chat/visitors/acquainted'
import { keeperOf } from '@/cloud/conversations/distribution/steps'
import type { Office } from '../../office'
import { readNote, readSetting, writeNote } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { announceLeft, announceWaiting, inCharge, involve, type LeftMessage } from './records'

/** Who got a left message by turns last. */
const LAST_TURN = 'lmlastturn'

/** Those who can open left messages. */
const answeringAgents = (store: Store) => agentsWith(store, 'k21')

/**
 * Who answers what a visitor left: the one agent for whom they came, else whom the customer belongs to, else who served
 * them last, else those of the company's list by turns. Without a list everybody takes turns who can open left messages:
 * one that is nobody's would wait for ever.
 */
export function whoAnswers(office: Office, visitorid: string): number {
  const { store } = office
  const answering = answeringAgents(store)
  const known = [keeperOf(office, visitorid), ownerOf(store, visitorid), lastAgentOf(store, visitorid)]
  const able = known.find((id) => id !== undefined && answering.includes(id))
  if (able) return able
  const listed = readSetting(store, 'lmallot').map(({ oid }) => oid)
  const last = Number(readNote(store, LAST_TURN))
  const everybody = [...answering, last].toSorted((one, other) => one - other)
  const next = nextAfter(last, listed, answering) || nextAfter(last, everybody, answering)
  if (next) writeNote(store, LAST_TURN, String(next))
  return next
}

const OPEN = `SELECT l.* FROM leave_messages l JOIN leave_agents h ON h.leaveid = l.id AND h.handles
  WHERE l.status IN (0, 1) AND h.agentid = ?`

/** What waits for an agent who can no longer open it, or has left the company, goes to somebody else. */
export function passOn(office: Office, { agentid }: { agentid: number }): void {
  const { store } = office
  const answering = answeringAgents(store)
  if (answering.includes(agentid)) return
  for (const left of store.statement(OPEN).all(agentid) as LeftMessage[])
    // Another one can have had it first, and be gone as well.
    if (!answering.includes(left.operatorid)) giveAnew(office, left, [agentid])
}

type Left = Pick<LeftMessage, 'id' | 'visitorid'>

function giveAnew(office: Office, { id, visitorid }: Left, before: readonly number[]): void {
  const { store } = office
  const next = whoAnswers(office, visitorid)
  store.statement('UPDATE leave_messages SET operatorid = ? WHERE id = ?').run(next, id)
  const release = store.statement('UPDATE leave_agents SET handles = 0 WHERE agentid = ? AND leaveid = ?')
  for (const agentid of before) release.run(agentid, id)
  if (next) involve(office, id, next, 'handles')
  // Whoever had it still learns who has it now.
  announceLeft(office, id)
  store.statement('DELETE FROM leave_agents WHERE leaveid = ? AND NOT handles AND NOT replied').run(id)
  for (const agentid of before) announceWaiting(office, agentid)
}

/** Somebody has answered it, or settled it without a word. */
const SEEN_TO = `SELECT 1 FROM leave_agents WHERE leaveid = @id AND replied
  UNION ALL SELECT 1 FROM leave_entries WHERE leaveid = @id AND msgtype IN (3, 5)`

/**
 * What the visitor adds to stays with those in charge of it, as long as one of them can answer. Where nobody has seen to it yet, it
 * goes to whom the customer belongs to by now.
 */
export function keepInHands(office: Office, left: LeftMessage): void {
  const { store } = office
  const before = inCharge(store, left.id)
  const answering = answeringAgents(store)
  const owner = store.statement(SEEN_TO).get({ id: left.id }) ? undefined : ownerOf(store, left.visitorid)
  const able = owner && answering.includes(owner) ? [owner] : answering
  if (!before.some((id) => able.includes(id))) giveAnew(office, left, before)
}
