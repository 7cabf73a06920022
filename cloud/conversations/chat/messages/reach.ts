import { channelTakes, closedAfter } from '@/contract/channelRules'
import { accessway as channels, msgType } from '@/contract/enums'
import { platformActs } from '@/contract/platforms'
import { ServiceError } from '@/contract/serviceError'
import { accountState, isShortVideo } from '@/contract/shortVideos'
import { numberState } from '@/contract/whatsApp'
import { accountOf, isUnbound } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../../../office'
import { numberHealth, whyUnreachable } from '@/cloud/channels/platformStandIn/whatsApp'
import { tellVisitor } from './forVisitor'
import type { LiveSession } from '../liveSessions'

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
  if (isNumberBlocked(office, session)) return 'appid_error'
  if (isExpired(office, session)) return 'token_error'
  return isGone(office, session) ? 'accessway_error' : undefined
}

type Contact = Pick<LiveSession, 'accessway' | 'visitorid' | 'openid' | 'heardtime'>

/** Whether the platform can't bring anything to the customer, though it would take it. */
export const isGone = (office: Office, session: Contact): boolean =>
  session.accessway === channels.whatsapp
    ? whyUnreachable(office.store, session.openid) !== ''
    : hasLeft(office, session)

const LAST_FOLLOWING = `SELECT msgtype, createtime FROM messages
  WHERE visitorid = ? AND msgtype IN (${msgType.mpsubscribe}, ${msgType.mpunsubscribe}) ORDER BY id DESC LIMIT 1`

/** Official accounts and LINE bring nothing to who follows no longer. Who writes all the same can be answered. */
function hasLeft({ store }: Office, { accessway, visitorid, heardtime }: Contact): boolean {
  if (accessway !== channels.mp && accessway !== channels.line) return false
  const last = store.statement(LAST_FOLLOWING).get(visitorid) as
    { msgtype: number; createtime: number } | undefined
  return last?.msgtype === msgType.mpunsubscribe && last.createtime >= heardtime
}

type Account = Pick<LiveSession, 'accessway' | 'appid'>

const isNumberBlocked = ({ store }: Office, { accessway, appid }: Account): boolean =>
  accessway === channels.whatsapp && numberHealth(store, appid).state === numberState.blocked

/**
 * Whether nothing goes out by the account: its owner has to authorise the company anew, the company to bind it again, or the
 * provider to unblock its number.
 */
export const isExpired = (office: Office, account: Account): boolean =>
  isNumberBlocked(office, account) || isUnauthorised(office, account)

const isUnauthorised = ({ store }: Office, { accessway, appid }: Account): boolean =>
  (isShortVideo(accessway) && accountOf(store, accessway, appid)?.state === accountState.expired) ||
  (platformActs.has(accessway) && isUnbound(store, accessway, appid))
