/*
 * Sets and removes the tags of a visitor, which are kept as a comma-separated list of ids on the
 * visitor's own row. Both exported functions end in one setter, which checks access, compares the
 * list with what is wanted, and writes only when they differ.
 */
import type { CustomerTag } from '@/contract/customer'
import { ServiceError } from '@/contract/serviceError'
import { changeVisitor, demandVisitor } from '../chat/visitors'
import { recordFact } from '../facts'
import type { Desk } from '../office'
import { announceCustomer, keepAsCustomer } from './records'

type Tagged = Pick<CustomerTag, 'visitorid' | 'tagid'>

export const tagCustomer = (desk: Desk, tagged: Tagged): void => setTag(desk, tagged, true)
export const untagCustomer = (desk: Desk, tagged: Tagged): void => setTag(desk, tagged, false)

/** A tag that stands already as wanted changes nothing. */
function setTag(desk: Desk, { visitorid, tagid: tag }: Tagged, isWanted: boolean): void {
  demandVisitor(desk, visitorid)
  const { store, agent } = desk
  const tagid = Number(tag)
  const visitor = store.statement('SELECT tagids FROM visitors WHERE visitorid = ?').get(visitorid)
  if (!visitor) throw new ServiceError('visitorid_invalid')
  // Splitting an empty text gives one empty entry, which the filter removes; otherwise the first
  // tag would be stored with a comma before it.
  const ids = (visitor as { tagids: string }).tagids.split(',').filter(Boolean)
  if (ids.includes(String(tagid)) === isWanted) return
  // Only setting a tag needs it to exist, so one that was deleted meanwhile can still be taken
  // off.
  if (isWanted && !store.statement('SELECT 1 FROM customer_tags WHERE id = ?').get(tagid)) {
    throw new ServiceError('param_error')
  }
  store.write(() => {
    keepAsCustomer(desk, visitorid)
    const others = ids.filter((id) => id !== String(tagid))
    // From '3,5', setting 8 gives '3,5,8' and removing 3 gives '5'.
    changeVisitor(desk, visitorid, { tagids: (isWanted ? [...ids, tagid] : others).join(',') })
    if (isWanted) recordFact(desk, 'customer_tag_uses', agent.id, { visitorid, tagid })
    announceCustomer(desk, visitorid)
  })
}
