import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MsgType } from '@/contract/message'
import { SAYS, SOUGHT } from '@/cloud/conversations/chat/messages/messageSearch'
import type { SessionTable, VisitorTable } from '@/cloud/conversations/chat/schema'
import { cameAt } from '@/cloud/conversations/chat/visitors/visits'
import { cameBy, sourceOf } from '@/cloud/conversations/figures/sources'
import type { Store } from '@/cloud/ground/store/store'
import { leadOf, type Contacts, type LeadItem } from './leads'

/** A conversation or visit as it is stored, with all that its entry in the history is made of. */
export interface Past extends VisitorTable, SessionTable {
  messages: PastMessage[]
  robots: number[]
  firstspan: number | null
  lead: LeadItem[]
  /** 1 satisfied, otherwise dissatisfied; none as long as there is no rating. */
  rated?: number
}

interface PastMessage {
  msgtype: MsgType
  contenttype: number
  createtime: number
  /** Only where the visitor filled something in. */
  answers: string | null
  /** What it is found by, for messages that say something. */
  text: string | null
}

const FILLED_IN = `m.contenttype IN (${contentType.form}, ${contentType.dymsgcard})
  AND m.msgtype IN (${msgType.visitormsg}, ${msgType.collectmsg})`

const MESSAGES = `SELECT m.msgtype, m.contenttype, m.createtime,
    CASE WHEN ${FILLED_IN} THEN m.content END AS answers, CASE WHEN ${SAYS} THEN trim(${SOUGHT}) END AS text
  FROM messages m WHERE m.sessionid = ? ORDER BY m.id`

const SESSION = `SELECT v.*, s.*, (SELECT firstspan FROM counted_chats c WHERE c.sessionid = s.sessionid) AS firstspan
  FROM sessions s JOIN visitors v ON v.visitorid = s.visitorid
  WHERE s.sessionid = ? AND (${cameAt('v', 's')}) IS NOT NULL`

/** Reads a conversation that is over, or a visit whose visitor left without a word; nothing for any other. */
export function readPast(store: Store, sessionid: string): Past | undefined {
  const row = store.statement(SESSION).get(sessionid) as
    (VisitorTable & SessionTable & Pick<Past, 'firstspan'>) | undefined
  // A talk between colleagues concerns the two alone.
  if (!row || !isOver(row) || row.accessway === accessway.colleague) return undefined

  const messages = store.statement(MESSAGES).all(sessionid) as PastMessage[]
  const filledIn = messages.flatMap(({ contenttype, answers }) =>
    answers ? [{ contenttype, content: answers }] : [],
  )
  const contacts = store
    .statement('SELECT phone, weixin, qq, email FROM customers WHERE visitorid = ?')
    .get(row.visitorid) as Contacts | undefined
  const robots = store
    .statement('SELECT agentid FROM session_agents WHERE sessionid = ? AND agenttype = 1')
    .all(sessionid) as { agentid: number }[]
  const rating = store.statement('SELECT score FROM scores WHERE sessionid = ?').get(sessionid)
  return {
    ...row,
    messages,
    robots: robots.map(({ agentid }) => agentid),
    lead: leadOf(filledIn, contacts),
    rated: (rating as { score: number } | undefined)?.score,
  }
}

const isOver = ({ endtime, status, requesttime }: SessionTable) =>
  endtime > 0 || (status === visitorStatus.leave && requesttime === 0)

/** The search engine by its number in the filter; 0 for any other way. */
export function referTypeOf(past: Past): number {
  const source = sourceOf(past)
  return source >= cameBy.engine ? source : 0
}

/** Whole ones; less than a second is none, so that every screen calls it that. */
export function seconds(from: number, to: number): number {
  const span = (to - from) / 1_000
  return span < 1 ? 0 : Math.round(span)
}

/** How long the visitor was there. Who wrote again has begun the next conversation by then. */
export const stayOf = ({ createtime, leavetime, endtime }: Past): number =>
  seconds(createtime, leavetime || endtime)

/** How long the visitor waited for the first answer; null without one. */
export const responseOf = ({ firstspan }: Past): number | null =>
  firstspan === null ? null : seconds(0, firstspan)
