import type { Updateable } from 'kysely'
import type { OrderActivity, WorkOrder } from '@/contract/workOrders'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { agentsWithOrders, findOrder, groupsOf, isManned, readersOf } from './access'
import { countWaiting } from './list'
import type { WorkOrderTable } from './orderSchema'
import { addMessage } from './stream'

export type Changes = Omit<Updateable<WorkOrderTable>, 'id' | 'createtime' | 'updatetime'>

/** Those who have to see to a work order: its agent, or as long as it has none, the group. */
const WAITING = `SELECT a.id FROM agents a JOIN work_orders w ON w.id = ? AND w.state IN (1, 2)
  WHERE a.deleted = 0 AND CASE WHEN w.assignedoid > 0 THEN a.id = w.assignedoid
    ELSE EXISTS (SELECT 1 FROM json_each(a.groupids) g WHERE g.value = w.assignedgid) END`

const waitersFor = (store: Store, id: number) => store.statement(WAITING).pluck().all(id) as number[]

export const announceWaiting = (office: Office, agentid: number): void =>
  office.hub.toAgent(agentid, 'JSMain.noticeUpdate', {
    wocount: countWaiting(office.store, { id: agentid, groups: groupsOf(office, agentid) }),
  })

/** Whom a work order concerns: those who may see it, and those for whom it waits. */
const concernedBy = (store: Store, id: number) => ({
  readers: readersOf(store, id),
  waiters: waitersFor(store, id),
})

/**
 * Brings every window up to date that shows the work order, and the counts of those for whom it waits. Whoever lost sight
 * of it by the change hears who has it now, and nothing else of it.
 */
export function announceOrder(office: Office, id: number, before?: ReturnType<typeof concernedBy>): void {
  const { store, hub } = office
  const { readers, waiters } = concernedBy(store, id)
  const order = findOrder(store, id)!
  hub.toAgents((agentid) => readers.has(agentid), 'JSWorkOrder.orderChanged', order)
  if (before) {
    const { assignedoid, assignedgid, handleroid } = order
    const hasLost = (agentid: number) => before.readers.has(agentid) && !readers.has(agentid)
    hub.toAgents(hasLost, 'JSWorkOrder.orderLost', { id, assignedoid, assignedgid, handleroid })
  }
  for (const agentid of new Set([...(before?.waiters ?? []), ...waiters])) announceWaiting(office, agentid)
}

/** Changes a work order, with a line in its log, for everybody whom it concerns. */
export function changeOrder(
  office: Office,
  id: number,
  changes: Changes,
  log: { by: number; activity?: OrderActivity },
): void {
  const { store, clock } = office
  store.write(() => {
    const before = concernedBy(store, id)
    const updatetime = clock.now().getTime()
    store.run(
      store.query
        .updateTable('work_orders')
        .set({ ...changes, updatetime })
        .where('id', '=', id),
    )
    announceOrder(office, id, before)
    if (log.activity) addMessage(office, id, { msgtype: 2, senderid: log.by, content: log.activity })
  })
}

const GROUPS =
  'SELECT DISTINCT assignedgid FROM work_orders WHERE assignedoid = 0 AND assignedgid > 0 AND state IN (1, 2)'
const OF_GROUP = 'SELECT id FROM work_orders WHERE assignedoid = 0 AND assignedgid = ? AND state IN (1, 2)'

/**
 * What an agent still had to see to, who has left or may no longer open it, falls to the group or, where nobody is left
 * there, waits for somebody to take it.
 */
export function releaseOrders(office: Office, { agentid }: EventTypes['agentLeft']): void {
  const { store } = office
  if (!agentsWithOrders(store).includes(agentid)) {
    const held = 'SELECT id, assignedgid FROM work_orders WHERE assignedoid = ? AND state IN (1, 2)'
    const orders = store.statement(held).all(agentid) as Pick<WorkOrder, 'id' | 'assignedgid'>[]
    for (const { id, assignedgid } of orders)
      changeOrder(office, id, { assignedoid: 0, state: assignedgid ? 1 : 0 }, { by: 0 })
  }
  const forsaken = (store.statement(GROUPS).pluck().all() as number[]).filter((id) => !isManned(store, id))
  for (const id of forsaken.flatMap((group) => store.statement(OF_GROUP).pluck().all(group) as number[]))
    changeOrder(office, id, { assignedgid: 0, state: 0 }, { by: 0 })
}
