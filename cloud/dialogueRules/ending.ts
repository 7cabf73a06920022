import { wantsAnswer } from '../answering/smallTalk'
import { isAnsweredByItself } from '../autoReplies/answered'
import type { LiveSession } from '../chat/liveSessions'
import { unansweredIn } from '../chat/unanswered'
import type { Office } from '../office'

/** Ends a conversation by a rule; what the visitor has no answer to waits as a left message. */
export function endByRule(office: Office, session: LiveSession, end: () => void): void {
  const { visitorid, sessionid } = session
  const isOpen = unansweredIn(office, sessionid).some(
    (message) => wantsAnswer(message) && !isAnsweredByItself(office, session, message),
  )
  office.store.write(() => {
    end()
    if (isOpen) office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
  })
}
