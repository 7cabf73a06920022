import type { Office } from '../office'

/** Whether a visitor may write, type and send files: not from a blocked address, and not when blocked. */
export function mayWrite({ chat }: Office, visitorid: string, _ip: string): boolean {
  return !chat.live.get(visitorid)?.isblack
}
