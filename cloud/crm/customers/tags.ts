/*
 * Puts tags on customers and takes them off. Requests of agents come in through tagCustomer and
 * untagCustomer, which share setTag; tagVisitor does the work for whoever is named as acting. The
 * tags of a visitor are ids joined by commas in visitors.tagids, and that text is changed in one
 * store write together with the customer's record, the recorded use and the event.
 */
import type { CustomerTag } from '@/contract/customer'
import { visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { agent, agentOf, type By } from '@/cloud/conversations/chat/acts/by'
import { changeVisitor, demandVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { recordFact } from '@/cloud/company/facts'
import type { Desk, Office } from '../../office'
import { announceCustomer, keepAsCustomer } from './records'

type Tagged = Pick<CustomerTag, 'visitorid' | 'tagid'>

export const tagCustomer = (desk: Desk, tagged: Tagged): void => setTag(desk, tagged, true)
export const untagCustomer = (desk: Desk, tagged: Tagged): void => setTag(desk, tagged, false)

function setTag(desk: Desk, { visitorid, tagid }: Tagged, isOn: boolean): void {
  demandVisitor(desk, visitorid)
  tagVisitor(desk, visitorid, agent(desk.agent.id), Number(tagid), isOn)
}

/** Puts a tag on a customer or takes it off, for anyone. One that stands already as wanted changes nothing. */
export function tagVisitor(office: Office, visitorid: string, by: By, tagid: number, isOn = true): void {
  const { store, events } = office
  const visitor = store.statement('SELECT tagids FROM visitors WHERE visitorid = ?').get(visitorid)
  if (!visitor) throw new ServiceError('visitorid_invalid')
  // Splitting an empty text gives one empty piece, which the filter drops, so a visitor without
  // tags has no ids.
  const ids = (visitor as { tagids: string }).tagids.split(',').filter(Boolean)
  // With '3,12', putting on 12 and taking off 5 both end here, before any fact or event could tell
  // of a change that wasn't one.
  if (ids.includes(String(tagid)) === isOn) return
  // Only putting on demands that the tag exists. One that has been deleted can still be taken off.
  if (isOn && !store.statement('SELECT 1 FROM customer_tags WHERE id = ?').get(tagid)) {
    throw new ServiceError('param_error')
  }
  store.write(() => {
    keepAsCustomer(office, visitorid, by, servingAgent(office, visitorid))
    const others = ids.filter((id) => id !== String(tagid))
    // A new tag goes to the end: '3,5' with 12 becomes '3,5,12'.
    changeVisitor(office, visitorid, { tagids: (isOn ? [...ids, tagid] : others).join(',') })
    if (isOn) recordFact(office, 'customer_tag_uses', agentOf(by), { visitorid, tagid })
    events.tell('customerTagged', { visitorid, by, tagid, isOn })
    announceCustomer(office, visitorid)
  })
}

/** The agent with whom the visitor is talking; 0 for nobody. */
function servingAgent({ chat }: Office, visitorid: string): number {
  const session = chat.live.get(visitorid)
  // Without a live session the status compared is undefined, so the result is 0 as well.
  const isServed = session?.status === visitorStatus.chat && session.currentoperatortype === 0
  return isServed ? session.currentoperatorid : 0
}
