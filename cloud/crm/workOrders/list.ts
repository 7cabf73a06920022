import type { WorkOrder, WorkOrderPage } from '@/contract/workOrders'
import type { Desk } from '../../office'
import { numbersOf, where } from '@/cloud/ground/store/conditions'
import type { Store } from '@/cloud/ground/store/store'
import { findOrder, readerOf, type OrderReader } from './access'
import { conditionsOf, readable, waitingFor, type OrderSearch } from './conditions'

const COUNT = 'count(*) FROM work_orders w'

/** The ids of what is found, the newest first. */
export const orderIds = (store: Store, search: OrderSearch, most = -1, offset = 0): number[] =>
  numbersOf(
    store,
    'w.id FROM work_orders w',
    conditionsOf(search),
    'ORDER BY w.id DESC LIMIT ? OFFSET ?',
    most,
    offset,
  )

/** Whether the visitor has a work order that the agent may open. */
export function opensOrderOf(desk: Desk, visitorid: string): boolean {
  if (!desk.agent.may('k18')) return false
  const asked = [where('w.visitorid = ?', visitorid), ...readable(readerOf(desk))]
  return numbersOf(desk.store, '1 FROM work_orders w', asked, 'LIMIT 1').length > 0
}

/** How many work orders wait for an agent. */
export const countWaiting = (store: Store, reader: Pick<OrderReader, 'id' | 'groups'>): number =>
  numbersOf(store, COUNT, [waitingFor(reader)])[0]!

/** A page of what is found; a page past the end gives the last one. */
export function findWorkOrders(
  store: Store,
  { page: wanted, size, ...search }: OrderSearch & { page: number; size: number },
): WorkOrderPage {
  const [count] = numbersOf(store, COUNT, conditionsOf(search)) as [number]
  const page = Math.min(wanted, Math.max(1, Math.ceil(count / size)))
  const ids = count ? orderIds(store, search, size, (page - 1) * size) : []
  const workorders: WorkOrder[] = ids.flatMap((id) => findOrder(store, id) ?? [])
  return { statecount: countWaiting(store, search.reader), workorders, count, size, page }
}
