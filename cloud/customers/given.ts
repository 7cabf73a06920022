import { visitorStatus } from '@/contract/enums'
import type { EventTypes } from '../events'
import type { Desk, Office } from '../office'

/** Customers whom the company's rules have given to an agent since that one last looked at the list. */
export function announceGiven({ store, hub }: Office, agentid: number): void {
  const count = store.statement('SELECT count(*) FROM given_customers WHERE agentid = ?').pluck().get(agentid)
  hub.toAgent(agentid, 'JSMain.noticeUpdate', { cmcount: count as number })
}

/** Whoever talks with the customer knows of them already. */
export function noteGiven(office: Office, visitorid: string, agentid: number): void {
  const { status, currentoperatortype, currentoperatorid } = office.chat.live.get(visitorid) ?? {}
  if (status === visitorStatus.chat && currentoperatortype === 0 && currentoperatorid === agentid) return
  office.store.statement('INSERT OR REPLACE INTO given_customers VALUES (?, ?)').run(visitorid, agentid)
  announceGiven(office, agentid)
}

/** The agent talks with the customer from now on. */
export function meetGiven(office: Office, visitorid: string, agentid: number): void {
  const met = office.store.statement('DELETE FROM given_customers WHERE visitorid = ? AND agentid = ?')
  if (met.run(visitorid, agentid).changes) announceGiven(office, agentid)
}

export function lookAtGiven(desk: Desk): void {
  const { store, agent } = desk
  if (store.statement('DELETE FROM given_customers WHERE agentid = ?').run(agent.id).changes)
    announceGiven(desk, agent.id)
}

const LOST = `DELETE FROM given_customers WHERE visitorid = @visitorid
  AND agentid <> coalesce((SELECT owneroid FROM customers WHERE visitorid = @visitorid), 0) RETURNING agentid`

/** Nobody looks for a customer who belongs to somebody else by now, or is deleted. */
export function followOwner(
  office: Office,
  { visitorid }: Pick<EventTypes['customerDeleted'], 'visitorid'>,
): void {
  const agentid = office.store.statement(LOST).pluck().get({ visitorid }) as number | undefined
  if (agentid) announceGiven(office, agentid)
}
