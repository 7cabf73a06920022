import { channelTakes, replyHours } from '@/contract/channelRules'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../office'
import { tellVisitor } from './forVisitor'
import type { LiveSession } from './liveSessions'

const HOUR = 3_600_000

/** Many platforms take no message for a customer who has been silent for too long. */
export function isInReach(
  { clock }: Office,
  { accessway: channel, lastmsgtime }: Pick<LiveSession, 'accessway' | 'lastmsgtime'>,
): boolean {
  const hours = replyHours(channel)
  return !hours || !lastmsgtime || clock.now().getTime() - lastmsgtime < hours * HOUR
}

/** Refuses what the channel's platform wouldn't bring to the customer. */
export function checkChannel(office: Office, session: LiveSession, contenttype: number): void {
  const takes = channelTakes(session.accessway, contenttype)
  if (takes && isInReach(office, session)) return
  const refusal = new ServiceError(takes ? 'timeout_error' : 'format_error')
  tellVisitor(office, session, { kind: 'refused', contenttype, code: refusal.code })
  throw refusal
}
