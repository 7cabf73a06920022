import { msgType, visitorStatus } from '@/contract/enums'
import { isCutOff } from '../accounts/outage'
import { wantsAnswer } from '../answering/smallTalk'
import { ENDED_AT } from '../chat/acts/end'
import type { LiveSession } from '../chat/liveSessions'
import { unansweredIn } from '../chat/unanswered'
import type { Office } from '../office'

/** Whether the visitor has or awaits an agent, and none can answer because their lines are broken. */
export const isHeld = (office: Office, { status, currentoperatortype }: LiveSession): boolean =>
  (status === visitorStatus.wait || (status === visitorStatus.chat && currentoperatortype === 0)) &&
  isCutOff(office)

const isUnanswered = (office: Office, sessionid: string) => unansweredIn(office, sessionid).some(wantsAnswer)

/** Ends a conversation by a rule; what the visitor has no answer to waits as a left message. */
export function endByRule(office: Office, session: LiveSession, end: () => void): void {
  const { visitorid, sessionid } = session
  const isOpen = session.waitsince > 0 && isUnanswered(office, sessionid)
  office.store.write(() => {
    end()
    if (isOpen) office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
  })
}

const ENDED = `SELECT 1 FROM sessions s WHERE sessionid = ? AND ${ENDED_AT} >= ?`

/** The same for a conversation that has ended by itself since then, while its visitor was blocked by mistake. */
export function keepEnded(office: Office, visitorid: string, since: number): void {
  const { sessionid, endtype } = office.chat.live.get(visitorid) ?? {}
  if (!sessionid || endtype === msgType.operatorclosechat) return
  if (!office.store.statement(ENDED).get(sessionid, since)) return
  if (isUnanswered(office, sessionid))
    office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
}
