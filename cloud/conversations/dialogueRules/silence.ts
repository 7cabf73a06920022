import { isWebChannel } from '@/contract/channelRules'
import { accessway, visitorStatus } from '@/contract/enums'
import { backSince } from '@/cloud/company/agents/outage'
import { SERVICE } from '../chat/acts/by'
import { end, endAndKeep } from '../chat/acts/end'
import { spanSince } from '@/cloud/ground/clock'
import type { LongWork } from '@/cloud/ground/longWork'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { isHeld } from './ending'

const MINUTE = 60_000

/**
 * Ends conversations in which nobody has written for as long as the company allows. While the lines of all agents were
 * broken nobody could. Only where the service was down meanwhile they were over before.
 */
export function* endSilent(office: Office): LongWork {
  const { store, clock } = office
  let rule = readSetting(store, 'chatautoend')
  if (!rule.web && !rule.third) return
  const limitFor = (channel: number) => {
    const { web, webtime, third, thirdtime } = rule
    return isWebChannel(channel) ? (web ? webtime : Infinity) : third ? thirdtime : Infinity
  }
  const back = backSince(office)
  for (const session of office.chat.live.each()) {
    const { status, accessway: channel, lastmsgtime, accepttime, waitsince } = session
    if (status !== visitorStatus.chat || channel === accessway.colleague) continue
    const since = Math.max(lastmsgtime, accepttime, waitsince)
    const limit = limitFor(channel) * MINUTE
    if (spanSince(clock, Math.max(since, back)) < limit || isHeld(office, session)) continue
    const now = clock.now().getTime()
    const endtime = since + limit < now - clock.elapsed() ? since + limit : now
    endAndKeep(office, session, () => end(office, session, SERVICE, endtime))
    yield
    rule = readSetting(store, 'chatautoend')
  }
}
