import { channelTakes, closedAfter } from '@/contract/channelRules'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../office'
import { tellVisitor } from './forVisitor'
import type { LiveSession } from './liveSessions'

/** Many platforms take no message for a customer who has been silent for too long. */
export const isInReach = (
  { clock }: Office,
  contact: Pick<LiveSession, 'accessway' | 'lastmsgtime'>,
): boolean => closedAfter(contact, clock.now().getTime()) === undefined

/** Refuses what the channel's platform wouldn't bring to the customer. */
export function checkChannel(office: Office, session: LiveSession, contenttype: number): void {
  const takes = channelTakes(session.accessway, contenttype)
  if (takes && isInReach(office, session)) return
  const refusal = new ServiceError(takes ? 'timeout_error' : 'format_error')
  tellVisitor(office, session, { kind: 'refused', contenttype, code: refusal.code })
  throw refusal
}
