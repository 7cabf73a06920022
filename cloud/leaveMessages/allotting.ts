import { lastAgentOf, ownerOf } from '../chat/acquainted'
import type { Office } from '../office'
import { readNote, readSetting, writeNote } from '../settings/records'
import type { Store } from '../store/store'

/** Who got a left message by turns last. */
const LAST_TURN = 'lmlastturn'

/** Those who can open left messages. */
const ANSWERING = `SELECT a.id FROM agents a JOIN roles r ON r.id = a.roleid
  WHERE a.deleted = 0 AND ',' || r.permissions || ',' LIKE '%,k21,%' ORDER BY a.id`

/**
 * Who answers what a visitor left: the agent whom the customer belongs to, else the one who served them last, else those
 * of the company's list by turns. Without a list everybody takes turns who can open left messages: one that is nobody's
 * would wait for ever.
 */
export function whoAnswers({ store }: Office, visitorid: string): number {
  const answering = store.statement(ANSWERING).pluck().all() as number[]
  const known = [ownerOf(store, visitorid), lastAgentOf(store, visitorid)]
  const able = known.find((id) => id !== undefined && answering.includes(id))
  if (able) return able
  const listed = readSetting(store, 'lmallot').map(({ oid }) => oid)
  const chosen = listed.filter((id) => answering.includes(id))
  return nextInTurn(store, chosen.length ? chosen : answering)
}

function nextInTurn(store: Store, agents: readonly number[]): number {
  if (!agents.length) return 0
  const last = agents.indexOf(Number(readNote(store, LAST_TURN)))
  const next = agents[(last + 1) % agents.length]!
  writeNote(store, LAST_TURN, String(next))
  return next
}
