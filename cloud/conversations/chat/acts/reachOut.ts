import type { Office } from '../../../office'
import { beginWithoutVisit } from '../visitors/visits'
import { SERVICE } from './by'
import { deliver, type Said } from './say'

/**
 * Writes to a customer of a platform who said nothing: no agent has to answer before they do. After an ended conversation the
 * next begins, so that their answer stands below what they were sent.
 */
export function reachOut(office: Office, visitorid: string, said: Said): void {
  const { live, sync } = office.chat
  office.store.write(() => {
    const known = live.get(visitorid)
    const session = known && !known.endtime ? known : beginWithoutVisit(office, visitorid)
    const { lastmsgtime } = known ?? session
    deliver(office, session, SERVICE, said)
    office.events.tell('reachedOut', { visitorid, sessionid: session.sessionid })
    // Hundreds at once would bury all others in the agents' lists; whoever answers comes up, or back.
    live.count(session, { lastmsgtime })
    sync.leaveInPlace(session)
    if (!known) live.drop(session)
  })
}
