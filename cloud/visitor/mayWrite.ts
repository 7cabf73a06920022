import { isBlockedIp } from '@/cloud/conversations/blacklist/addresses'
import { isRuledOut } from '@/cloud/conversations/blacklist/rules'
import type { Office } from '../office'

/** Whether a visitor may write, type and send files: not when blocked, from a blocked address or against a rule. */
export function mayWrite(office: Office, visitorid: string, ip: string): boolean {
  const session = office.chat.live.get(visitorid)
  return !session?.isblack && !isBlockedIp(office, ip) && !(session && isRuledOut(office, session))
}
