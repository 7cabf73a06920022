import { isBlockedIp } from '../blacklist/blocking'
import type { Office } from '../office'

/** Whether a visitor may write, type and send files: not when blocked, and from no blocked address. */
export function mayWrite(office: Office, visitorid: string, ip: string): boolean {
  return !office.chat.live.get(visitorid)?.isblack && !isBlockedIp(office, ip)
}
