import { visitorStatus } from '@/contract/enums'
import { isCutOff } from '../accounts/outage'
import { wantsAnswer } from '../answering/smallTalk'
import type { LiveSession } from '../chat/liveSessions'
import { unansweredIn } from '../chat/unanswered'
import type { Office } from '../office'

/** Whether the visitor has or awaits an agent, and none can answer because their lines are broken. */
export const isHeld = (office: Office, { status, currentoperatortype }: LiveSession): boolean =>
  (status === visitorStatus.wait || (status === visitorStatus.chat && currentoperatortype === 0)) &&
  isCutOff(office)

/** Ends a conversation by a rule; what the visitor has no answer to waits as a left message. */
export function endByRule(office: Office, session: LiveSession, end: () => void): void {
  const { visitorid, sessionid } = session
  const isOpen = session.waitsince > 0 && unansweredIn(office, sessionid).some(wantsAnswer)
  office.store.write(() => {
    end()
    if (isOpen) office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
  })
}
