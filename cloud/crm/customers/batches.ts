import { ServiceError } from '@/contract/serviceError'
import { agent } from '@/cloud/conversations/chat/acts/by'
import type { Desk } from '../../office'
import { isOpenTo, readerOf } from './access'
import { deleteCustomer, setOwner } from './records'
import type { CustomerTable } from './schema'

type Owned = Pick<CustomerTable, 'visitorid' | 'owneroid'>

const CLAIM = 2

/** Does for all chosen customers what can be done; `failed` are the others. Who is deleted by now is undefined. */
function forChosen(desk: Desk, ids: readonly number[], act: (customer: Owned | undefined) => boolean): void {
  const { store } = desk
  const reader = readerOf(desk)
  const find = store.statement('SELECT visitorid, owneroid FROM customers WHERE id = ?')
  const isDone = (id: number) => {
    const customer = find.get(id) as Owned | undefined
    return (!customer || isOpenTo(customer.owneroid, reader)) && act(customer)
  }
  const failed = store.write(() => ids.filter((id) => !isDone(id)))
  if (failed.length) throw new ServiceError('data_error', { failed })
}

/** Claims customers from the public pool, or moves them there. Whom a colleague has claimed before stays theirs. */
export function changeOwners(desk: Desk, { ids, type }: { ids: number[]; type: 1 | 2 }): void {
  const by = agent(desk.agent.id)
  const owner = type === CLAIM ? by.id : 0
  forChosen(desk, ids, (customer) => {
    if (!customer || (type === CLAIM && ![0, owner].includes(customer.owneroid))) return false
    if (customer.owneroid !== owner) setOwner(desk, customer.visitorid, by, owner)
    return true
  })
}

export function deleteCustomers(desk: Desk, { ids }: { ids: number[] }): true {
  const by = agent(desk.agent.id)
  forChosen(desk, ids, (customer) => {
    if (customer) deleteCustomer(desk, customer.visitorid, by)
    return true
  })
  return true
}
