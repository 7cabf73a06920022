import { msgType, visitorStatus } from '@/contract/enums'
import { isCutOff } from '@/cloud/company/agents/outage'
import { ENDED_AT } from '../chat/acts/end'
import type { LiveSession } from '../chat/liveSessions'
import { openSince } from '../chat/turn/unanswered'
import type { Office } from '../../office'

/** Whether the visitor has or awaits an agent, and none can answer because their lines are broken. */
export const isHeld = (office: Office, { status, currentoperatortype }: LiveSession): boolean =>
  (status === visitorStatus.wait || (status === visitorStatus.chat && currentoperatortype === 0)) &&
  isCutOff(office)

const ENDED = `SELECT sessionid, endtype FROM sessions s WHERE visitorid = ? AND ${ENDED_AT} >= ? AND requesttime > 0
  ORDER BY createtime DESC LIMIT 1`

/**
 * What stayed open in a conversation that has ended by itself since then, while its visitor was blocked by mistake, waits as a
 * left message, too. They can have opened the page again.
 */
export function keepEnded({ store, chat, events }: Office, visitorid: string, since: number): void {
  const session = chat.live.get(visitorid)
  const ended = store.statement(ENDED).get(visitorid, since) as
    Pick<LiveSession, 'sessionid' | 'endtype'> | undefined
  if (!session || !ended || ended.endtype === msgType.operatorclosechat) return
  const { sessionid: after } = ended
  if (openSince({ store }, after)) events.tell('unserved', { visitorid, sessionid: session.sessionid, after })
}
