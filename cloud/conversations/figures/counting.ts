import type { Flag } from '@/contract/sharedConfig'
import { cameBy, sourceOf, type Arrival } from './sources'
import type { Store } from '@/cloud/ground/store/store'

// What triggers can't know by themselves.

const SAID = `INSERT INTO counted_parts (chat, agenttype, agentid, said)
  SELECT id, ?, ?, 1 FROM counted_chats WHERE sessionid = ? ON CONFLICT DO UPDATE SET said = said + 1`

/** An agent or AI employee has said something that the visitor can read. */
export function countSaid(store: Store, sessionid: string, agenttype: Flag, agentid: number): void {
  store.statement(SAID).run(agenttype, agentid, sessionid)
  if (agenttype === 1)
    store.statement('UPDATE counted_chats SET rcount = rcount + 1 WHERE sessionid = ?').run(sessionid)
}

const TAKEN_BACK = `UPDATE counted_parts SET said = said - 1
  WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = ?) AND agenttype = 0 AND agentid = ?`

/** An agent has recalled what the visitor could read. */
export const countTakenBack = (store: Store, sessionid: string, agentid: number): void =>
  void store.statement(TAKEN_BACK).run(sessionid, agentid)

const ANSWERED = `SELECT 1 FROM counted_chats c JOIN counted_parts p ON p.chat = c.id
  WHERE c.sessionid = ? AND p.agenttype = 0 AND p.responses > 0`

/** Whether an agent has answered the visitor already, be it after an AI employee. */
export const hasAgentAnswered = (store: Store, sessionid: string): boolean =>
  store.statement(ANSWERED).get(sessionid) !== undefined

/** Keeps how the visitor of a new conversation came. */
export function countSource(store: Store, session: Arrival & { sessionid: string }): void {
  const source = sourceOf(session)
  if (source === cameBy.itself) return
  const referrer = source === cameBy.link ? session.pagerefer : ''
  if (referrer)
    store.statement('INSERT INTO counted_pages (address) VALUES (?) ON CONFLICT DO NOTHING').run(referrer)
  store
    .statement(
      `UPDATE counted_chats SET source = ?, referrer = coalesce((SELECT id FROM counted_pages WHERE address = ?), 0)
       WHERE sessionid = ?`,
    )
    .run(source, referrer, session.sessionid)
}
