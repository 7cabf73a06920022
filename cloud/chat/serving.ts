/*
 * Moves conversations between their states on an agent's behalf: taking over a waiting visitor,
 * beginning, ending and handing on. Each function finds the session, refuses what its status or
 * the agent's rights forbid, and only then changes anything. Changes of operator go through
 * `assign`; where several changes belong together, one store write encloses them.
 */
import { replyHours } from '@/contract/channelRules'
import { mayEnd, mayTransfer } from '@/contract/conversationRights'
import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { setOwner } from '../customers/records'
import { recordFact } from '../facts'
import type { Desk, Office } from '../office'
import { readCompanySetting } from '../settings/records'
import { demand, sessionFor } from './access'
import { leaveColleagueChat } from './colleagues'
import { assign, endChat } from './conversation'
import type { LiveSession } from './liveSessions'
import { addEvent } from './messages'
import { agentName } from './names'
import { currentSession } from './visits'

const HOUR = 3_600_000

/** The agent takes over a visitor who waits. */
export function acceptChat(desk: Desk, visitorid: string): void {
  const session = sessionFor(desk, visitorid)
  // Two agents may click for the same visitor; whoever comes second no longer finds the status
  // `wait` and is refused.
  if (session.status !== visitorStatus.wait) throw new ServiceError('session_status_error')
  assign(desk, session, desk.agent.id, { event: 'operatoracceptchat', by: desk.agent.id })
}

type Contact = Pick<LiveSession, 'accessway' | 'lastmsgtime'>

/** Many platforms take no message for a customer who has been silent for too long. */
export function isInReach({ clock }: Office, { accessway: channel, lastmsgtime }: Contact): boolean {
  const hours = replyHours(channel)
  // No limit for the channel, or no message so far, counts as in reach. With 48 hours the span
  // must stay below 172,800,000 ms, so exactly 48 hours is already too late.
  return !hours || !lastmsgtime || clock.now().getTime() - lastmsgtime < hours * HOUR
}

/** The agent begins a conversation with somebody who has none. */
export function inviteChat(desk: Desk, session: LiveSession): LiveSession {
  // Waiting visitors go through `acceptChat`, and a running conversation changes hands through
  // `transferChat`.
  if (session.status === visitorStatus.wait || session.status === visitorStatus.chat) {
    throw new ServiceError('session_status_error')
  }
  if (session.isblack) throw new ServiceError('block_error')
  if (!isInReach(desk, session)) throw new ServiceError('timeout_error')
  return desk.store.write(() => {
    // `currentSession` may give another session than the one passed in, so callers must go on with
    // the returned one.
    const next = currentSession(desk, session.visitorid)
    assign(desk, next, desk.agent.id, { event: 'operatordirectchat', by: desk.agent.id })
    return next
  })
}

/** The same for somebody who may have left the lists long ago. */
export function inviteBack(desk: Desk, visitorid: string): void {
  const session = desk.chat.live.get(visitorid)
  if (session) return void inviteChat(desk, session)
  // The visitor isn't among the live ones, so `list` has to bring them back first. `inviteChat`
  // can still refuse, which is why both steps share one write.
  desk.store.write(() => {
    const listed = desk.chat.live.list(visitorid)
    if (!listed) throw new ServiceError('visitorid_invalid')
    inviteChat(desk, listed)
  })
}

/** Ends a conversation; one with a colleague only leaves the lists until somebody writes again. */
export function closeChat(desk: Desk, visitorid: string): void {
  const { agent } = desk
  const session = sessionFor(desk, visitorid)
  demand(mayEnd(session, agent))
  // This returns before `endChat`, so a colleague chat gets no closing event.
  if (session.accessway === accessway.colleague) return leaveColleagueChat(desk, session)
  endChat(desk, session, 'operatorclosechat', { nickname: agentName(desk, agent.id) }, { by: agent.id })
}

/** Hands a conversation to another agent, with a line for that agent. */
export function transferChat(desk: Desk, visitorid: string, receiver: number, remark: string): void {
  const { store, agent } = desk
  const session = sessionFor(desk, visitorid)
  demand(mayTransfer(session, agent))
  // Copied out before `assign` changes the operator, since the recorded transfer needs the
  // previous one.
  const { sessionid, currentoperatorid: fromid, currentoperatortype } = session
  // The type is compared as well: the same number under another operator type isn't this agent.
  if (fromid === receiver && currentoperatortype === 0) throw new ServiceError('session_status_error')
  const target = store.first(
    store.query
      .selectFrom('agents')
      .select(['operatorname', 'status'])
      .where('id', '=', receiver)
      .where('deleted', '=', 0),
  )
  if (!target) throw new ServiceError('operatorid_invalid')
  // Only offline agents are refused. The receiver's `maxreception` isn't looked at, so a transfer
  // can go beyond it.
  if (target.status === operatorStatus.offline) throw new ServiceError('operator_status_error')

  store.write(() => {
    const names = { nickname: agentName(desk, agent.id), targetname: target.operatorname }
    // The event and the transfer are written while the session still names its old operator, then
    // `assign` changes it.
    addEvent(desk, session, 'operatortransferchat', { sender: agent.id, receiver, ...names, remark })
    recordFact(desk, 'chat_transfers', agent.id, { sessionid, fromid, toid: receiver })
    assign(desk, session, receiver, { by: agent.id })
    // The customer's owner follows the conversation only if the company has set this to the text
    // '1'.
    if (readCompanySetting(store, 'tchangeowner') === '1') setOwner(desk, visitorid, receiver)
  })
}
