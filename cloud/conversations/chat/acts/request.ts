import { isWebChannel } from '@/contract/channelRules'
import { accessway, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../../office'
import { forgetFormerHandover } from '../routing/handovers'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages/messages'
import { route } from '../routing/route'
import { assign, assignRobot } from './assign'

/**
 * The visitor wants to talk: somebody takes over, or the visitor waits or is asked to leave a message. Who only thanks for a
 * conversation that is over (`isAsking` is false) needs no welcome, and waits for nobody.
 */
export function requestChat(office: Office, session: LiveSession, isAsking = true): void {
  const { store, clock, chat, events } = office
  if (session.status === visitorStatus.wait || session.status === visitorStatus.chat) return
  store.write(() => {
    forgetFormerHandover(office, session)
    const outcome = route(office, session, { kinds: ['entry', 'robots', 'agents', 'rest'] })
    if (outcome.to === 'refuse') throw new ServiceError(outcome.error)
    if (outcome.to === 'leaveMessage' || (outcome.to === 'wait' && !isAsking))
      return leaveUnserved(office, session)

    const { visitorid, sessionid } = session
    const requesttime = clock.now().getTime()
    // On a platform nobody opens a page: what customers begin there are their visits.
    if (session.accessway !== accessway.web && session.lastsid && !session.requesttime)
      chat.live.changeVisitor(session, { visittimes: session.visittimes + 1 })
    chat.live.changeSession(session, {
      status: visitorStatus.wait,
      requesttime,
      unserved: session.unserved === 2 ? 2 : 0,
    })
    addEvent(office, session, 'visitorrequestchat', {})
    events.tell('begun', { visitorid, sessionid })
    if (outcome.to === 'agent')
      assign(office, session, outcome.agentid, { event: 'operatoracceptchat', isAsking })
    else if (outcome.to === 'robot') assignRobot(office, session, outcome.robotid, isAsking)
    else joinQueue(office, session)
  })
}

/** The visitor waits for the first agent who has room. */
export function joinQueue({ chat, events }: Office, session: LiveSession): void {
  const { visitorid, sessionid } = session
  chat.live.changeSession(session, {
    status: visitorStatus.wait,
    currentoperatorid: 0,
    currentoperatortype: 0,
    currentoperatorgid: 0,
  })
  chat.sync.sessionChanged(session)
  chat.sync.resetSession(session)
  chat.sync.newWait(session)
  events.tell('queued', { visitorid, sessionid })
}

/** No conversation for now: the visitor can leave a message, and is sent through the steps again when they write. */
export function leaveUnserved({ clock, chat, events }: Office, session: LiveSession, after?: string): void {
  const { visitorid, sessionid } = session
  // Nobody is on a platform as on a page: who says nothing isn't there.
  const isGone = !isWebChannel(session.accessway)
  const gone = { status: visitorStatus.leave, leavetime: clock.now().getTime() }
  chat.live.changeSession(session, { unserved: after ? 2 : session.unserved || 1, ...(isGone && gone) })
  chat.sync.sessionChanged(session)
  events.tell('unserved', { visitorid, sessionid, after })
}
