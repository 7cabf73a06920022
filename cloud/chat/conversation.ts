import { randomUUID } from 'node:crypto'
import { msgType, visitorStatus } from '@/contract/enums'
import type { EventContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../office'
import { chooseAgent } from './distribute'
import type { LiveSession } from './liveSessions'
import { addEvent } from './messages'
import type { SessionTable } from './schema'
import { sendWelcome } from './welcome'

const newId = () => randomUUID().replaceAll('-', '')

type Visit = Partial<
  Pick<
    SessionTable,
    'pagerefer' | 'pageurl' | 'pagetitle' | 'chatpage' | 'chatpagetitle' | 'searchkey' | 'scene'
  >
>

/** Begins a visit: the visitor stands in the lists, without a conversation yet. */
export function beginVisit(
  { store, clock, chat }: Office,
  visitorid: string,
  visit: Visit = {},
): LiveSession {
  const before = store.first(
    store.query
      .selectFrom('visitors')
      .innerJoin('sessions', 'sessions.sessionid', 'visitors.sessionid')
      .select(['sessions.sessionid as lastsid', 'lastchatoid', 'lastchatotype', 'lastchatgid'])
      .where('visitors.visitorid', '=', visitorid),
  )
  const session = chat.live.begin({
    ...before,
    ...visit,
    sessionid: newId(),
    visitorid,
    createtime: clock.now().getTime(),
    status: visitorStatus.visit,
  })
  chat.sync.sessionChanged(session)
  return session
}

/** The visitor wants to talk: an agent who is free takes over, or the visitor waits. */
export function requestChat(office: Office, session: LiveSession): void {
  const { clock, chat } = office
  if (session.status === visitorStatus.wait || session.status === visitorStatus.chat) return
  chat.live.changeSession(session, { status: visitorStatus.wait, requesttime: clock.now().getTime() })
  addEvent(office, session, 'visitorrequestchat', {})
  const agentid = chooseAgent(office, session)
  if (agentid) return assign(office, session, agentid, 'operatoracceptchat')
  chat.sync.sessionChanged(session)
  chat.sync.newWait(session)
}

/** Gives a conversation to an agent and counts the agent among those who took part, in one step. */
export function assign(
  office: Office,
  session: LiveSession,
  agentid: number,
  event?: 'operatoracceptchat' | 'operatordirectchat',
): void {
  const { store, clock, chat } = office
  const { query } = store
  store.write(() => {
    const agent = store.first(
      query.selectFrom('agents').select(['operatorname', 'groupid']).where('id', '=', agentid),
    )
    if (!agent) throw new ServiceError('operatorid_invalid')
    const isFirst = !session.accepttime
    const { sessionid } = session
    chat.live.changeSession(session, {
      status: visitorStatus.chat,
      currentoperatorid: agentid,
      currentoperatortype: 0,
      currentoperatorgid: agent.groupid,
      lastchatoid: agentid,
      lastchatotype: 0,
      lastchatgid: agent.groupid,
      chatoperatorids: withId(session.chatoperatorids, agentid),
      accepttime: session.accepttime || clock.now().getTime(),
    })
    const row = { sessionid, agentid, agenttype: 0 }
    store.run(
      query
        .insertInto('session_agents')
        .values(row)
        .onConflict((conflict) => conflict.doNothing()),
    )
    if (event) addEvent(office, session, event, { nickname: agent.operatorname })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
    chat.sync.newChat(agentid)
    if (isFirst) sendWelcome(office, session, agentid)
  })
}

type Ending = 'operatorclosechat' | 'systemclosechat' | 'visitorendchat' | 'offlineclosechat'

/** Ends a conversation. A visitor who is still there can be written to again, which begins the next one. */
export function endChat<Name extends Ending>(
  office: Office,
  session: LiveSession,
  ending: Name,
  content: EventContents[Name],
  { isGone = false, chatendtype = 0 } = {},
): void {
  const { store, clock, chat } = office
  if (session.status !== visitorStatus.chat && session.status !== visitorStatus.wait) return
  store.write(() => {
    addEvent(office, session, ending, content)
    chat.live.changeSession(session, {
      status: isGone ? visitorStatus.leave : visitorStatus.visit,
      endtime: clock.now().getTime(),
      endtype: msgType[ending],
      chatendtype,
      currentoperatorid: 0,
      currentoperatortype: 0,
      currentoperatorgid: 0,
      waitreply: 0,
    })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
  })
}

const withId = (ids: string, id: number) =>
  [...new Set([...ids.split(',').filter(Boolean), String(id)])].join(',')
