/*
 * Lets an agent open a conversation with a visitor who neither waits nor talks. All refusals come
 * first; then, in one write, the beginning is told and `assign` gives the agent the visitor's
 * current session.
 */
import { visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { isExpired, isInReach } from '../messages/reach'
import { isShutOut } from '../routing/asking'
import { currentSession } from '../visitors/visits'
import { assign } from './assign'
import { agent } from './by'

/** Begins a conversation of an agent with somebody who has none. */
export function inviteChat(office: Office, session: LiveSession, agentid: number): LiveSession {
  if (session.status === visitorStatus.wait || session.status === visitorStatus.chat) {
    throw new ServiceError('session_status_error')
  }
  if (isShutOut(office, session)) throw new ServiceError('block_error')
  if (!isInReach(office, session)) throw new ServiceError('timeout_error')
  if (isExpired(office, session)) throw new ServiceError('token_error')
  return office.store.write(() => {
    const next = currentSession(office, session.visitorid)
    const { visitorid, sessionid } = next
    const by = agent(agentid)
    office.events.tell('begun', { visitorid, sessionid, by })
    // Inviter and assigned agent are the same, so `assign` treats it as their own act and does not
    // announce a new chat to them.
    assign(office, next, agentid, { event: 'operatordirectchat', by })
    return next
  })
}
