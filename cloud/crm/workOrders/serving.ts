import type { Office } from '../../office'
import { findOrder, readersOf } from './access'

/** The index holds only those of customers, which the query has to say itself. */
const OPEN = "SELECT id FROM work_orders WHERE visitorid = ? AND visitorid <> '' AND state <> 3"

/** Whoever has a work order of the customer before them sees under whose name they can answer by now. */
export function followTalk({ store, hub }: Office, { visitorid }: { visitorid: string }): void {
  const orders = store.statement(OPEN).pluck().all(visitorid) as number[]
  if (!orders.length) return
  const { status, currentoperatorid } = findOrder(store, orders[0]!)!
  const readers = new Set(orders.flatMap((id) => [...readersOf(store, id)]))
  hub.toAgents((agentid) => readers.has(agentid), 'JSWorkOrder.customerServed', {
    visitorid,
    status,
    currentoperatorid,
  })
}
