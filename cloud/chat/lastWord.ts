import { msgType } from '@/contract/enums'
import type { Office } from '../office'
import { forVisitor } from './forVisitor'
import type { LiveSession } from './liveSessions'
import type { MessageRow } from './schema'
import { toMessage } from './toMessage'

const { operatormsg, robotmsg, operatorclosechat, visitorendchat } = msgType

/** The newest visits are enough: what is older than a day matters no more. */
const TOLD = `SELECT m.*, s.endtime FROM messages m JOIN sessions s USING (sessionid)
  WHERE s.sessionid IN (SELECT sessionid FROM sessions WHERE visitorid = ? ORDER BY createtime DESC LIMIT 5)
    AND m.msgtype IN (${operatormsg}, ${robotmsg}, ${operatorclosechat}, ${visitorendchat})
  ORDER BY m.id DESC`

const HOUR = 3_600_000

/**
 * The agent whom the visitor answers with a new conversation: for a day one who wrote outside of any, as from a work order, and for
 * an hour one whose conversation a rule has ended. Where one of the two has ended it nobody waits for an answer.
 */
export function awaitingAgent({ store, clock }: Office, { visitorid }: LiveSession): number | undefined {
  const told = store.statement(TOLD).all(visitorid) as (MessageRow & { endtime: number })[]
  const last = told.find((row) => forVisitor(toMessage(row)))
  if (last?.msgtype !== operatormsg) return undefined
  const { createtime, endtime, sender } = last
  const until = createtime < endtime ? endtime + HOUR : createtime + 24 * HOUR
  return clock.now().getTime() < until ? sender : undefined
}
