import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { currentSession } from '../visitors/visits'
import { endChat, NORMAL } from './end'
import { leaveUnserved } from './request'

/** Nobody goes on with a conversation, or comes for who waits: it ends, and the visitor can leave a message. */
export const giveUp = (office: Office, session: LiveSession): void =>
  office.store.write(() => {
    const extra = JSON.stringify({ chatendtype: NORMAL, unserved: 1 })
    endChat(office, session, 'systemclosechat', { extra }, { chatendtype: NORMAL })
    leaveUnserved(office, currentSession(office, session.visitorid), session.sessionid)
  })
