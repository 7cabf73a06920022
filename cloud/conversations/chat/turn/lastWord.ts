import { msgType, operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../../../office'
import { ENDED_AT } from '../acts/end'
import { IS_SHOWN } from '../messages/forVisitor'
import type { LiveSession } from '../liveSessions'
import type { MessageRow } from '../schema'

const { operatormsg, robotmsg, operatortransferchat, operatorclosechat, visitorendchat } = msgType

/** The newest visits are enough: what is older than a day matters no more. */
const TOLD = `SELECT m.*, s.ended FROM (
    SELECT s.sessionid, ${ENDED_AT} AS ended FROM sessions s WHERE visitorid = ? ORDER BY createtime DESC LIMIT 5
  ) s JOIN messages m USING (sessionid)
  WHERE m.msgtype IN (${operatormsg}, ${robotmsg}, ${operatorclosechat}, ${visitorendchat}) AND ${IS_SHOWN}
  ORDER BY m.id DESC LIMIT 1`

const HOUR = 3_600_000

/**
 * The agent whom the visitor answers with a new conversation: for a day one who wrote outside of any, as from a work order, and for
 * an hour one whose conversation a rule has ended. Where one of the two has ended it nobody waits for an answer.
 */
export function awaitingAgent({ store, clock }: Office, { visitorid }: LiveSession): number | undefined {
  const last = store.statement(TOLD).get(visitorid) as (MessageRow & { ended: number | null }) | undefined
  if (last?.msgtype !== operatormsg) return undefined
  const { createtime, ended, sender } = last
  const until = ended && createtime < ended ? ended + HOUR : createtime + 24 * HOUR
  return clock.now().getTime() < until ? sender : undefined
}

const JUST_SERVED = `SELECT 1 FROM session_agents JOIN sessions USING (sessionid)
  WHERE sessionid = ? AND agentid = ? AND agenttype = 0 AND endtime > ?`

/** Whether the agent had the visitor a moment ago, be it that one of the two has ended it: they only go on. */
export const hasJustServed = ({ store, clock }: Office, { lastsid }: LiveSession, agentid: number): boolean =>
  !!store.statement(JUST_SERVED).get(lastsid, agentid, clock.now().getTime() - HOUR)

const NEWEST = `SELECT * FROM messages m WHERE sessionid = ? AND createtime > ?
  AND msgtype IN (${operatormsg}, ${robotmsg}, ${operatortransferchat}) AND ${IS_SHOWN} ORDER BY id DESC LIMIT 1`

const FROM_ELSEWHERE = `SELECT 1 FROM work_order_messages WHERE messageid = @id AND messageid > 0
  UNION ALL SELECT 1 FROM leave_messages l JOIN leave_entries e ON e.leaveid = l.id
  WHERE l.visitorid = @visitorid AND e.messageid = @id LIMIT 1`

/**
 * Whether a visitor whom an AI employee serves was last written to by an agent, from a work order or below a left message; for a
 * day. Who writes into the conversation only helps the AI employee out.
 */
export function isAskedBeside({ store, clock }: Office, { visitorid, sessionid }: LiveSession): boolean {
  const since = clock.now().getTime() - 24 * HOUR
  const last = store.statement(NEWEST).get(sessionid, since) as MessageRow | undefined
  if (last?.msgtype !== operatormsg) return false
  return store.statement(FROM_ELSEWHERE).get({ id: last.id, visitorid }) !== undefined
}

const { online, busy, hide } = operatorStatus

const SPOKEN = `SELECT 1 FROM messages m JOIN agents a ON a.id = ? AND a.status IN (${online}, ${busy}, ${hide})
  WHERE m.sessionid = ? AND m.msgtype = ${operatormsg} AND m.createtime > ? AND ${IS_SHOWN} LIMIT 1`

/** What came before a hand-over, as from the agent to the AI employee, is settled. */
const HELPED = `SELECT m.sender FROM messages m JOIN agents a ON a.id = m.sender AND a.status IN (${online}, ${busy}, ${hide})
  WHERE m.sessionid = @sessionid AND m.msgtype = ${operatormsg} AND m.createtime > @since AND m.id > coalesce(
    (SELECT max(id) FROM messages WHERE sessionid = @sessionid AND msgtype = ${operatortransferchat}), 0)
  AND ${IS_SHOWN} ORDER BY m.id DESC LIMIT 1`

/** The agent who helps out an AI employee at this moment: they are at their desk, and their last word is no hour old. */
export function helperIn({ store, clock }: Office, { sessionid }: LiveSession): number | undefined {
  const since = clock.now().getTime() - HOUR
  return store.statement(HELPED).pluck().get({ sessionid, since }) as number | undefined
}

/** Whether an agent is talking with the visitor at this moment: they are at their desk, and the last answer is no hour old. */
export function isTalking({ store, clock }: Office, session: LiveSession): boolean {
  const { sessionid, status, currentoperatorid, currentoperatortype } = session
  if (status !== visitorStatus.chat || currentoperatortype !== 0) return false
  const since = clock.now().getTime() - HOUR
  return store.statement(SPOKEN).get(currentoperatorid, sessionid, since) !== undefined
}
