/*
 * Notes how far an agent has read a conversation, from the id of the last message on their screen.
 * Between colleagues each reader has a count of their own in a table. In a visitor's conversation
 * only the agent who serves it changes anything, and the visitor is told once nothing is left
 * unread.
 */
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Desk } from '../../office'
import { tellVisitor } from '../chat/messages/forVisitor'
import type { LiveSession } from '../chat/liveSessions'

const { visitormsg, collectmsg, operatormsg } = msgType

const countOf = (whose: string) =>
  `SELECT COUNT(*) AS count FROM messages WHERE sessionid = ? AND id > ? AND ${whose}`
const VISITORS = countOf(
  `msgtype IN (${visitormsg}, ${collectmsg}) AND contenttype <> ${contentType.score} AND receiver IN (0, ?)`,
)
const NEWEST = 'SELECT max(id) FROM messages WHERE sessionid = ?'
const COLLEAGUES = countOf(`msgtype = ${operatormsg} AND sender <> ?`)

/** The messages up to `seqid` stood on an agent's screen. Only who serves the visitor reads for the company. */
export function readMessages(desk: Desk, session: LiveSession, seqid: number): void {
  const { store, chat, agent } = desk
  const { visitorid, sessionid, unread, currentoperatorid, currentoperatortype } = session
  const later = (query: string, ...more: number[]) =>
    (store.statement(query).get(sessionid, seqid, ...more) as { count: number }).count

  if (session.accessway === accessway.colleague) {
    store
      .statement('UPDATE colleague_unread SET unread = ? WHERE visitorid = ? AND agentid = ?')
      .run(later(COLLEAGUES, agent.id), visitorid, agent.id)
  } else if (currentoperatortype === 0 && currentoperatorid === agent.id) {
    // What was written to others is nothing that this agent could still read.
    const left = later(VISITORS, agent.id)
    if (left !== unread) chat.live.changeSession(session, { unread: left })
    // With seqid 7 and a visitor's message 8 to this agent, one is left: the count is stored, but
    // the visitor hears nothing yet.
    if (left) return
    // The maximum is null where there are no messages. It may lie beyond seqid, as agents' later
    // messages are not counted above.
    const readto = (store.statement(NEWEST).pluck().get(sessionid) as number | null) ?? 0
    if (readto > session.readto) chat.live.changeVisitor(session, { readto })
    tellVisitor(desk, session, { kind: 'read' })
  }
}
