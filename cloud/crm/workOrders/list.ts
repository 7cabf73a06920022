import type { WorkOrder, WorkOrderPage } from '@/contract/workOrders'
import type { Desk } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { findOrder, readerOf, type OrderReader } from './access'
import { conditionsOf, readable, waitingFor, type Condition, type OrderSearch } from './conditions'

function select(
  store: Store,
  what: string,
  conditions: readonly Condition[],
  end = '',
  ...values: unknown[]
) {
  const asked = conditions.map(({ sql }) => sql).join(' AND ')
  return store
    .statement(`SELECT ${what} FROM work_orders w ${asked && `WHERE ${asked}`} ${end}`)
    .pluck()
    .all(...conditions.flatMap((condition) => condition.values), ...values) as number[]
}

/** The ids of what is found, the newest first. */
export const orderIds = (store: Store, search: OrderSearch, most = -1, offset = 0): number[] =>
  select(store, 'w.id', conditionsOf(search), 'ORDER BY w.id DESC LIMIT ? OFFSET ?', most, offset)

/** Whether the visitor has a work order that the agent may open. */
export function opensOrderOf(desk: Desk, visitorid: string): boolean {
  if (!desk.agent.may('k18')) return false
  const ofVisitor = { sql: 'w.visitorid = ?', values: [visitorid] }
  return select(desk.store, '1', [ofVisitor, ...readable(readerOf(desk))], 'LIMIT 1').length > 0
}

/** How many work orders wait for an agent. */
export const countWaiting = (store: Store, reader: Pick<OrderReader, 'id' | 'groups'>): number =>
  select(store, 'count(*)', [waitingFor(reader)])[0]!

/** A page of what is found; a page past the end gives the last one. */
export function findWorkOrders(
  store: Store,
  { page: wanted, size, ...search }: OrderSearch & { page: number; size: number },
): WorkOrderPage {
  const [count] = select(store, 'count(*)', conditionsOf(search)) as [number]
  const page = Math.min(wanted, Math.max(1, Math.ceil(count / size)))
  const ids = count ? orderIds(store, search, size, (page - 1) * size) : []
  const workorders: WorkOrder[] = ids.flatMap((id) => findOrder(store, id) ?? [])
  return { statecount: countWaiting(store, search.reader), workorders, count, size, page }
}
