/*
 * Changes the owner of many customers at once, or deletes them. Both exported functions hand a
 * condition and an action to one helper, which looks up the ids, keeps the customers that are open
 * to the asking agent and meet the condition, and runs the action on each inside a single write.
 */
import { ServiceError } from '@/contract/serviceError'
import { agent } from '../chat/acts/by'
import type { Desk } from '../office'
import { isOpenTo, readerOf } from './access'
import { deleteCustomer, setOwner } from './records'
import type { CustomerTable } from './schema'

type Owned = Pick<CustomerTable, 'visitorid' | 'owneroid'>

const CLAIM = 2

/** Does for all chosen customers what can be done; a choice in which there is none is refused. */
function forChosen(
  desk: Desk,
  ids: readonly number[],
  isMeant: (owneroid: number) => boolean,
  act: (visitorid: string) => void,
): void {
  const { store } = desk
  const reader = readerOf(desk)
  const find = store.statement('SELECT visitorid, owneroid FROM customers WHERE id = ?')
  store.write(() => {
    // An id without a record becomes an empty list and drops out silently. The choice is complete
    // before the first action runs, so no action can alter it.
    const chosen = ids
      .flatMap((id) => (find.get(id) as Owned | undefined) ?? [])
      .filter(({ owneroid }) => isOpenTo(owneroid, reader) && isMeant(owneroid))
    if (!chosen.length) throw new ServiceError('data_error')
    for (const { visitorid } of chosen) act(visitorid)
  })
}

/** Claims customers from the public pool, or moves them there. */
export function changeOwners(desk: Desk, { ids, type }: { ids: number[]; type: 1 | 2 }): void {
  const by = agent(desk.agent.id)
  const owner = type === CLAIM ? by.id : 0
  // With type 2 an owner of 0 fits (true === true) and an owner of 7 doesn't, so a claim can't
  // take a customer from a colleague. With type 1 it is the reverse.
  forChosen(
    desk,
    ids,
    (owneroid) => (owneroid === 0) === (type === CLAIM),
    (visitorid) => setOwner(desk, visitorid, by, owner),
  )
}

export function deleteCustomers(desk: Desk, { ids }: { ids: number[] }): true {
  const by = agent(desk.agent.id)
  forChosen(
    desk,
    ids,
    () => true,
    (visitorid) => deleteCustomer(desk, visitorid, by),
  )
  return true
}
