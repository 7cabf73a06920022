import { accessway, visitorStatus } from '@/contract/enums'
import { endAndKeep } from '../chat/acts/end'
import { visitorEnds, visitorLeaves } from '../chat/visitorActions'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/**
 * No page of the visitor has been open `since` then. Their conversation ends where the company wants that, and what they
 * still waited for is kept. Customers of platforms stay where they are.
 */
export function takeLeave(office: Office, visitorid: string, since?: number): void {
  const session = office.chat.live.get(visitorid)
  if (session?.accessway !== accessway.web) return
  const leave = () => visitorLeaves(office, visitorid, since)
  if (session.status !== visitorStatus.chat) leave()
  else if (readSetting(office.store, 'vcwautoend')) endAndKeep(office, session, leave)
}

/** The visitor ends the conversation and stays on the page. What they asked in vain is kept as well. */
export function takeEnd(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  if (session) endAndKeep(office, session, () => visitorEnds(office, visitorid))
}
