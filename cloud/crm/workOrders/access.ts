import type { WorkOrder } from '@/contract/workOrders'
import { ServiceError } from '@/contract/serviceError'
import { agentsWith } from '@/cloud/company/agents/rights'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

/** Which work orders an agent may see: all, or those that have to do with the agent and those that nobody has. */
export interface OrderReader {
  id: number
  groups: number[]
  seesAll: boolean
}

export const groupsOf = ({ store }: Pick<Office, 'store'>, agentid: number): number[] =>
  JSON.parse(
    (store.statement('SELECT groupids FROM agents WHERE id = ?').pluck().get(agentid) as
      string | undefined) ?? '[]',
  ) as number[]

export const readerOf = (desk: Desk): OrderReader => ({
  id: desk.agent.id,
  groups: groupsOf(desk, desk.agent.id),
  seesAll: desk.agent.may('k19'),
})

/** Those who can open work orders. */
export const agentsWithOrders = (store: Store): number[] => agentsWith(store, 'k18')

/** Whether somebody is in the group who can open work orders. */
export const isManned = (store: Store, groupid: number): boolean =>
  agentsWithOrders(store).some((id) => groupsOf({ store }, id).includes(groupid))

const ORDER = `SELECT w.*, coalesce(s.status, 0) AS status,
    CASE WHEN s.currentoperatortype = 0 THEN s.currentoperatorid ELSE 0 END AS currentoperatorid,
    coalesce(v.lng, '') AS lng
  FROM work_orders w LEFT JOIN visitors v ON v.visitorid = w.visitorid LEFT JOIN sessions s ON s.sessionid = v.sessionid`

/** A work order as pages get it, with the customer's conversation as it is now. */
export function findOrder(store: Store, id: number): WorkOrder | undefined {
  const row = store.statement(`${ORDER} WHERE w.id = ?`).get(id)
  if (!row) return undefined
  const { remindertime: _, ...order } = row as WorkOrder & { remindertime: number }
  return { ...order, currentoperatorid: order.currentoperatorid ?? 0 }
}

/** The agents who may see a work order. */
const READERS = `SELECT a.id FROM agents a JOIN roles r ON r.id = a.roleid
  WHERE a.deleted = 0 AND ',' || r.permissions || ',' LIKE '%,k18,%' AND (
    ',' || r.permissions || ',' LIKE '%,k19,%' OR EXISTS (
      SELECT 1 FROM work_orders w WHERE w.id = ? AND (
        w.state = 0 OR a.id IN (w.creator, w.assignedoid, w.handleroid)
        OR (w.assignedoid = 0 AND EXISTS (SELECT 1 FROM json_each(a.groupids) g WHERE g.value = w.assignedgid))
        OR EXISTS (SELECT 1 FROM work_order_agents p WHERE p.workorderid = w.id AND p.agentid = a.id)
      )
    )
  )`

export const readersOf = (store: Store, id: number): ReadonlySet<number> =>
  new Set(store.statement(READERS).pluck().all(id) as number[])

/** The work order, if the agent may see it. */
export function orderFor({ store, agent }: Desk, id: number): WorkOrder {
  const order = findOrder(store, id)
  if (!order) throw new ServiceError('data_error')
  if (!agent.may('k19') && !readersOf(store, id).has(agent.id)) throw new ServiceError('authorize_error')
  return order
}
