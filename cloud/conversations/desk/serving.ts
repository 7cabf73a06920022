import { mayEnd, mayTransfer } from '@/contract/conversationRights'
import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Desk } from '../../office'
import { demand, sessionFor } from './access'
import { assign } from '../chat/acts/assign'
import { agent } from '../chat/acts/by'
import { end, endAndKeep } from '../chat/acts/end'
import { inviteChat } from '../chat/acts/invite'
import { transfer } from '../chat/acts/transfer'
import { leaveColleagueChat } from './colleagues'
import { isOver } from './sending'

// What agents do with conversations, as far as they have the right to.

/** The agent takes over a visitor who waits. */
export function acceptChat(desk: Desk, visitorid: string): void {
  const session = sessionFor(desk, visitorid)
  if (session.status !== visitorStatus.wait) throw new ServiceError('session_status_error')
  assign(desk, session, desk.agent.id, { event: 'operatoracceptchat', by: agent(desk.agent.id) })
}

/** Writes to somebody who may have left the lists long ago. */
export function inviteBack(desk: Desk, visitorid: string): void {
  desk.store.write(() => {
    const session = desk.chat.live.get(visitorid) ?? desk.chat.live.list(visitorid)
    if (!session) throw new ServiceError('visitorid_invalid')
    inviteChat(desk, session, desk.agent.id)
  })
}

/** Nobody reads what a visitor asks, decides that it needs no answer, and presses two buttons within this time. */
export const MOMENT = 3_000

/**
 * Ends a conversation. A question that came at the same moment is still open. One with a colleague only leaves the lists until
 * somebody writes again.
 */
export function closeChat(desk: Desk, visitorid: string): void {
  const session = sessionFor(desk, visitorid)
  demand(mayEnd(session, desk.agent))
  if (session.accessway === accessway.colleague) return leaveColleagueChat(desk, session)
  const read = desk.clock.now().getTime() - MOMENT
  endAndKeep(desk, session, () => end(desk, session, agent(desk.agent.id)), read)
}

/** Hands a conversation to another agent who is there, with a line for that agent. */
export function transferChat(desk: Desk, visitorid: string, receiver: number, remark: string): void {
  const { store } = desk
  const session = sessionFor(desk, visitorid)
  // Somebody may have ended it while the receiver was being chosen.
  if (isOver(session)) throw new ServiceError('session_status_error')
  demand(mayTransfer(session, desk.agent))
  const { currentoperatorid, currentoperatortype } = session
  if (currentoperatorid === receiver && currentoperatortype === 0)
    throw new ServiceError('session_status_error')
  const target = store.first(
    store.query.selectFrom('agents').select('status').where('id', '=', receiver).where('deleted', '=', 0),
  )
  if (!target) throw new ServiceError('operatorid_invalid')
  if (target.status === operatorStatus.offline) throw new ServiceError('operator_status_error')
  transfer(desk, session, agent(desk.agent.id), agent(receiver), remark)
}
