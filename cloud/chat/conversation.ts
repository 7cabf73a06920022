import { isWebChannel } from '@/contract/channelRules'
import { msgType, visitorStatus } from '@/contract/enums'
import type { EventContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { recordFact } from '../facts'
import type { Office } from '../office'
import { chooseAgent } from './distribute'
import type { LiveSession } from './liveSessions'
import { addEvent } from './messages'
import { sendWelcome } from './welcome'

/** The visitor wants to talk: an agent who is free takes over, or the visitor waits. */
export function requestChat(office: Office, session: LiveSession): void {
  const { store, clock, chat } = office
  if (session.status === visitorStatus.wait || session.status === visitorStatus.chat) return
  store.write(() => {
    chat.live.changeSession(session, { status: visitorStatus.wait, requesttime: clock.now().getTime() })
    addEvent(office, session, 'visitorrequestchat', {})
    const agentid = chooseAgent(office, session)
    if (agentid) return assign(office, session, agentid, { event: 'operatoracceptchat' })
    chat.sync.sessionChanged(session)
    chat.sync.newWait(session)
  })
}

interface Assignment {
  event?: 'operatoracceptchat' | 'operatordirectchat'
  /** Who gives the conversation to the agent; nobody is told of what they did themselves. */
  by?: number
}

/** Gives a conversation to an agent and counts the agent among those who took part, in one step. */
export function assign(
  office: Office,
  session: LiveSession,
  agentid: number,
  { event, by }: Assignment = {},
): void {
  const { store, clock, chat } = office
  const { query } = store
  store.write(() => {
    const agent = store.first(
      query
        .selectFrom('agents')
        .select(['operatorname', 'groupid'])
        .where('id', '=', agentid)
        .where('deleted', '=', 0),
    )
    if (!agent) throw new ServiceError('operatorid_invalid')
    const now = clock.now().getTime()
    const isFirst = !session.accepttime
    chat.live.changeSession(session, {
      status: visitorStatus.chat,
      currentoperatorid: agentid,
      currentoperatortype: 0,
      currentoperatorgid: agent.groupid,
      lastchatoid: agentid,
      lastchatotype: 0,
      lastchatgid: agent.groupid,
      requesttime: session.requesttime || now,
      accepttime: session.accepttime || now,
      // The agent's own time to answer begins now.
      waitsince: session.waitsince && now,
      waitreply: 0,
      unread: chat.sync.isOpen(agentid, session.visitorid) ? 0 : unreadFor(office, session),
    })
    takePart(office, session, agentid)
    if (event) addEvent(office, session, event, { nickname: agent.operatorname })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
    if (by !== agentid) chat.sync.newChat(agentid)
    if (isFirst) sendWelcome(office, session, agentid)
  })
}

const UNANSWERED = `SELECT COUNT(*) AS count FROM messages
  WHERE sessionid = ? AND msgtype = ${msgType.visitormsg} AND id > COALESCE((
    SELECT id FROM messages WHERE sessionid = ? AND msgtype = ${msgType.operatormsg} ORDER BY id DESC LIMIT 1
  ), 0)`

/** What still waits for an answer is unread for the next agent, though the one before has seen it. */
function unreadFor({ store }: Office, { sessionid, unread, waitsince }: LiveSession): number {
  if (!waitsince) return unread
  const { count } = store.statement(UNANSWERED).get(sessionid, sessionid) as { count: number }
  return Math.max(unread, count)
}

/** A robot serves the visitor until an agent takes over. */
export function assignRobot({ store, clock, chat }: Office, session: LiveSession, robotid: number): void {
  const now = clock.now().getTime()
  store.write(() => {
    chat.live.changeSession(session, {
      status: visitorStatus.chat,
      currentoperatorid: robotid,
      currentoperatortype: 1,
      currentoperatorgid: 0,
      lastchatoid: robotid,
      lastchatotype: 1,
      lastchatgid: 0,
      requesttime: session.requesttime || now,
      accepttime: session.accepttime || now,
    })
    store
      .statement(
        'INSERT INTO session_agents (sessionid, agentid, agenttype) VALUES (?, ?, 1) ON CONFLICT DO NOTHING',
      )
      .run(session.sessionid, robotid)
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
  })
}

type Ending = 'operatorclosechat' | 'systemclosechat' | 'visitorendchat' | 'offlineclosechat'

interface EndOptions {
  /** The agent who ended it. */
  by?: number
  /** The visitor is no longer there. */
  isGone?: boolean
  chatendtype?: number
}

/** Ends a conversation. The visitor can be written to again, which begins the next one. */
export function endChat<Name extends Ending>(
  office: Office,
  session: LiveSession,
  ending: Name,
  content: EventContents[Name],
  { by = 0, isGone = !isWebChannel(session.accessway), chatendtype = 0 }: EndOptions = {},
): void {
  const { store, clock, chat } = office
  if (session.status !== visitorStatus.chat && session.status !== visitorStatus.wait) return
  store.write(() => {
    const endtype = msgType[ending]
    const now = clock.now().getTime()
    addEvent(office, session, ending, content)
    recordFact(office, 'chat_endings', by, { sessionid: session.sessionid, endtype, chatendtype })
    chat.live.changeSession(session, {
      status: isGone ? visitorStatus.leave : visitorStatus.visit,
      endtime: now,
      leavetime: isGone ? now : 0,
      endtype,
      chatendtype,
      currentoperatorid: 0,
      currentoperatortype: 0,
      currentoperatorgid: 0,
      unread: 0,
      waitreply: 0,
      waitsince: 0,
    })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
  })
}

/** Asks the visitor for a rating. Agent 0 is the service itself. */
export function inviteScore(office: Office, session: LiveSession, agentid: number, nickname: string): void {
  office.store.write(() => {
    addEvent(office, session, 'operatorinvitescore', { sender: agentid || '', nickname })
    recordFact(office, 'score_invitations', agentid, { sessionid: session.sessionid })
  })
}

/** Counts an agent among those who took part, which lets them see the conversation from now on. */
export function takePart({ store, chat }: Office, session: LiveSession, agentid: number): void {
  const ids = session.chatoperatorids.split(',').filter(Boolean)
  if (ids.includes(String(agentid))) return
  chat.live.changeSession(session, { chatoperatorids: [...ids, agentid].join(',') })
  store
    .statement(
      'INSERT INTO session_agents (sessionid, agentid, agenttype) VALUES (?, ?, 0) ON CONFLICT DO NOTHING',
    )
    .run(session.sessionid, agentid)
}
