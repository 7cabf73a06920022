import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { currentSession } from '../visitors/visits'
import { SERVICE } from './by'
import { end, endChat, NORMAL } from './end'
import { leaveUnserved } from './request'

/** Nobody goes on with a conversation, or comes for who waits: it ends, and the visitor can leave a message, unless all is answered. */
export function giveUp(office: Office, session: LiveSession): void {
  const { vcount, waitsince, currentoperatortype } = session
  // What an AI employee says as it gives up is no answer.
  if (vcount && !waitsince && !currentoperatortype) return end(office, session, SERVICE)
  office.store.write(() => {
    const extra = JSON.stringify({ chatendtype: NORMAL, unserved: 1 })
    endChat(office, session, 'systemclosechat', { extra }, { chatendtype: NORMAL })
    leaveUnserved(office, currentSession(office, session.visitorid), session.sessionid)
  })
}
