import { wantsAnswer } from '../answering/smallTalk'
import type { LiveSession } from '../chat/liveSessions'
import { unansweredIn } from '../chat/unanswered'
import type { Office } from '../office'

/** Ends a conversation by a rule; what the visitor has no answer to waits as a left message. */
export function endByRule(office: Office, session: LiveSession, end: () => void): void {
  const { visitorid, sessionid } = session
  const isOpen = session.waitsince > 0 && unansweredIn(office, sessionid).some(wantsAnswer)
  office.store.write(() => {
    end()
    if (isOpen) office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
  })
}
