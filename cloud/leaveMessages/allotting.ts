import type { Office } from '../office'
import { readNote, readSetting, writeNote } from '../settings/records'
import type { Store } from '../store/store'

/** Who got a left message by turns last. */
const LAST_TURN = 'lmlastturn'

const OWNER = 'SELECT owneroid FROM customers WHERE visitorid = ?'
const LAST_AGENT = `SELECT lastchatoid FROM sessions
  WHERE visitorid = ? AND lastchatotype = 0 AND lastchatoid > 0 ORDER BY createtime DESC LIMIT 1`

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
  for (const sql of [OWNER, LAST_AGENT]) {
    const known = store.statement(sql).pluck().get(visitorid) as number | undefined
    if (known && answering.includes(known)) return known
  }
  const listed = readSetting(store, 'lmallot').map(({ oid }) => oid)
  const able = listed.filter((id) => answering.includes(id))
  return nextInTurn(store, able.length ? able : answering)
}

function nextInTurn(store: Store, agents: readonly number[]): number {
  if (!agents.length) return 0
  const last = agents.indexOf(Number(readNote(store, LAST_TURN)))
  const next = agents[(last + 1) % agents.length]!
  writeNote(store, LAST_TURN, String(next))
  return next
}
