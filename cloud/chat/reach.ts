import { channelTakes, closedAfter } from '@/contract/channelRules'
import { platformActs } from '@/contract/platforms'
import { ServiceError } from '@/contract/serviceError'
import { accountState, isShortVideo } from '@/contract/shortVideos'
import { accountOf, isUnbound } from '../channels/accounts'
import type { Office } from '../office'
import { tellVisitor } from './forVisitor'
import type { LiveSession } from './liveSessions'

/** Many platforms take no message for a customer who has been silent for too long. */
export const isInReach = (
  { clock }: Office,
  contact: Pick<LiveSession, 'accessway' | 'heardtime'>,
): boolean => closedAfter(contact, clock.now().getTime()) === undefined

/** Refuses what the channel's platform wouldn't bring to the customer. */
export function checkChannel(office: Office, session: LiveSession, contenttype: number): void {
  const reason = whyRefused(office, session, contenttype)
  if (!reason) return
  const refusal = new ServiceError(reason)
  tellVisitor(office, session, { kind: 'refused', contenttype, code: refusal.code })
  throw refusal
}

function whyRefused(office: Office, session: LiveSession, contenttype: number) {
  if (!channelTakes(session.accessway, contenttype)) return 'format_error'
  if (!isInReach(office, session)) return 'timeout_error'
  return isExpired(office, session) ? 'token_error' : undefined
}

/** The owner of the account has to authorise the company anew, or the company to bind it again. */
export const isExpired = (
  { store }: Office,
  { accessway, appid }: Pick<LiveSession, 'accessway' | 'appid'>,
): boolean =>
  (isShortVideo(accessway) && accountOf(store, accessway, appid)?.state === accountState.expired) ||
  (platformActs.has(accessway) && isUnbound(store, accessway, appid))
