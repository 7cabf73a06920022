import { visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../../../office'
import { forgetHandover, isHandedOver } from '../routing/handovers'
import { awaitingAgent, hasJustServed } from '../turn/lastWord'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages/messages'
import { taken } from '../turn/turn'
import { openToNext, unansweredIn } from '../turn/unanswered'
import { sendWelcome } from './welcome'
import { agent, robot, type By } from './by'

interface Assignment {
  event?: 'operatoracceptchat' | 'operatordirectchat'
  /** Who gives the conversation to the agent; nobody is told of what they did themselves. */
  by?: By
  /** Who only says thanks is false, and needs no welcome. */
  isAsking?: boolean
}

/** Gives a conversation to an agent and counts the agent among those who took part, in one step. */
export function assign(
  office: Office,
  session: LiveSession,
  agentid: number,
  { event, by, isAsking = true }: Assignment = {},
): void {
  const { store, clock, chat, events } = office
  const { query } = store
  store.write(() => {
    const card = store.first(
      query
        .selectFrom('agents')
        .select(['operatorname', 'groupid'])
        .where('id', '=', agentid)
        .where('deleted', '=', 0),
    )
    if (!card) throw new ServiceError('operatorid_invalid')
    const now = clock.now().getTime()
    const isFirst = !session.accepttime
    // Nobody greets after their own words, nor who has told an AI employee already what it is about.
    const isWelcome =
      isFirst &&
      isAsking &&
      awaitingAgent(office, session) !== agentid &&
      !hasJustServed(office, session, agentid)
    const isOwnAct = by?.type === 0 && by.id === agentid
    const from = handedOverBy(office, session)
    openToNext(office, session)
    chat.live.changeSession(session, {
      status: visitorStatus.chat,
      currentoperatorid: agentid,
      currentoperatortype: 0,
      currentoperatorgid: card.groupid,
      lastchatoid: agentid,
      lastchatotype: 0,
      lastchatgid: card.groupid,
      requesttime: session.requesttime || now,
      accepttime: session.accepttime || now,
      ...taken(session, now),
      // What somebody else hands over stands out until it is opened.
      unread: Math.max(by && !isOwnAct ? 1 : 0, unreadFor(office, session)),
    })
    takePart(office, session, agentid)
    if (from) {
      const move = { fromid: from, fromtype: 1, toid: agentid, totype: 0 }
      recordFact(office, 'chat_transfers', 0, { sessionid: session.sessionid, ...move })
    }
    forgetHandover(office, session.visitorid)
    if (event) addEvent(office, session, event, { nickname: card.operatorname, receiver: agentid })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
    chat.sync.openAgain(session, agentid)
    if (!isOwnAct) chat.sync.newChat(agentid)
    const { visitorid, sessionid } = session
    events.tell('accepted', { visitorid, sessionid, by: agent(agentid), isFirst, isWelcome })
    if (isWelcome) sendWelcome(office, session, agentid)
  })
}

/** The AI employee who had the conversation before the visitor waited for an agent. */
function handedOverBy(office: Office, session: LiveSession): number | undefined {
  const { visitorid, sessionid, status, lastchatoid, lastchatotype } = session
  if (status !== visitorStatus.wait || lastchatotype !== 1 || !isHandedOver(office, visitorid))
    return undefined
  const hadIt = 'SELECT agentid FROM session_agents WHERE sessionid = ? AND agentid = ? AND agenttype = 1'
  return office.store.statement(hadIt).pluck().get(sessionid, lastchatoid) as number | undefined
}

/** What still waits for an answer is unread for the next agent, though the one before has seen it. */
const unreadFor = (office: Office, { sessionid, unread, askedsince }: LiveSession): number =>
  askedsince ? Math.max(unread, unansweredIn(office, sessionid).length) : unread

/** An AI employee serves the visitor until an agent takes over. */
export function assignRobot(office: Office, session: LiveSession, robotid: number, isAsking = true): void {
  const { store, clock, chat, events } = office
  const now = clock.now().getTime()
  store.write(() => {
    const isFirst = !session.accepttime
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
    const { visitorid, sessionid } = session
    events.tell('accepted', {
      visitorid,
      sessionid,
      by: robot(robotid),
      isFirst,
      isWelcome: isFirst && isAsking,
    })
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
