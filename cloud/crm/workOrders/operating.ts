import { ServiceError } from '@/contract/serviceError'
import {
  REFUSED_BY_RULE,
  workOrderState,
  type OrderActivity,
  type WorkOrder,
  type WorkOrderState,
} from '@/contract/workOrders'
import { type WorkOrderChange } from '@/contract/workOrderRequests'
import { forEach } from '@/cloud/conversations/desk/access'
import { demandVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { isOpenTo, readerOf } from '../customers/access'
import { recordFact } from '@/cloud/company/facts'
import type { Desk } from '../../office'
import { idsIn } from '@/cloud/ground/idsIn'
import { readSetting } from '@/cloud/ground/settings/records'
import { agentsWithOrders, findOrder, groupsOf, isManned, orderFor } from './access'
import { changeOrder, type Changes } from './changing'

const { unassigned, open, working, resolved } = workOrderState
const MINUTE = 60_000

interface Act {
  changes: Changes
  activity?: OrderActivity
}

/** Those who are wanted, joined with whom others have added or left out since `before`. */
function joinedIds(stored: string, wanted: string, before = stored): number[] {
  const [now, chosen, former] = [stored, wanted, before].map(idsIn) as [number[], number[], number[]]
  const kept = now.filter((id) => chosen.includes(id) || !former.includes(id))
  return [...new Set([...kept, ...chosen.filter((id) => !former.includes(id))])]
}

function demandState({ state }: WorkOrder, ...allowed: WorkOrderState[]): void {
  if (!allowed.includes(state)) throw new ServiceError('session_status_error')
}

const mainGroup = (desk: Desk, agentid: number) => groupsOf(desk, agentid)[0] ?? 0

function follow({ agent }: Desk, order: WorkOrder, wanted: string): Act {
  const followers = idsIn(order.followids)
  const follows = idsIn(wanted).includes(agent.id)
  const others = followers.filter((id) => id !== agent.id)
  return {
    changes: { followids: (follows ? [...others, agent.id] : others).join(',') },
    activity: follows && !followers.includes(agent.id) ? { acttype: 3, follow: agent.id } : undefined,
  }
}

function escalate(desk: Desk, order: WorkOrder): Act {
  const { store, clock, agent } = desk
  demandState(order, unassigned, open, working)
  const now = clock.now().getTime()
  const { allow, minutes } = readSetting(store, 'woreminder')
  const last = store.statement('SELECT remindertime FROM work_orders WHERE id = ?').pluck().get(order.id)
  if (allow && now - (last as number) < minutes * MINUTE)
    throw new ServiceError('limit_error', { description: REFUSED_BY_RULE })
  recordFact(desk, 'work_order_escalations', agent.id, { workorderid: order.id })
  return { changes: { reminder: 1, remindertime: now }, activity: { acttype: 6 } }
}

/** Not who has left or may not open work orders. */
const canHave = ({ store }: Desk, agentid: number): boolean => agentsWithOrders(store).includes(agentid)

/** Refuses those who can't have it: the promise would be lost. */
export function demandAgent(desk: Desk, agentid: number): void {
  if (!canHave(desk, agentid)) throw new ServiceError('operatorid_invalid')
}

/** Gives the work order to an agent, who may be the one who does it. */
function assign(desk: Desk, order: WorkOrder, assignedoid: number): Act {
  demandState(order, unassigned, open, working)
  demandAgent(desk, assignedoid)
  const isTaken = order.state === unassigned && assignedoid === desk.agent.id
  return {
    changes: { assignedoid, assignedgid: mainGroup(desk, assignedoid), state: open },
    activity: { acttype: isTaken ? 2 : 1, assignedoid },
  }
}

function resolve(desk: Desk, { id, createtime }: WorkOrder): Act {
  const { clock, agent } = desk
  recordFact(desk, 'work_order_resolutions', agent.id, {
    workorderid: id,
    span: clock.now().getTime() - createtime,
  })
  return {
    changes: { handleroid: agent.id, handlergid: mainGroup(desk, agent.id), state: resolved, reminder: 0 },
    activity: { acttype: 9, handleroid: agent.id },
  }
}

/** Whether the work order is given to the agent, or to a group of the agent's. */
export const isFor = (desk: Desk, { assignedoid, assignedgid }: WorkOrder): boolean =>
  assignedoid === desk.agent.id || groupsOf(desk, desk.agent.id).includes(assignedgid)

/** The first answer of whoever has it begins the work. */
function begin(desk: Desk, order: WorkOrder): Act {
  demandState(order, open, working)
  if (!isFor(desk, order)) throw new ServiceError('authorize_error')
  return { changes: { state: working } }
}

function reopen(desk: Desk, order: WorkOrder): Act {
  demandState(order, resolved)
  const assignedoid = canHave(desk, order.assignedoid) ? order.assignedoid : 0
  const assignedgid = assignedoid || isManned(desk.store, order.assignedgid) ? order.assignedgid : 0
  // What nobody had, or somebody who can't have it any more, would be seen to by nobody.
  return { changes: { assignedoid, assignedgid, state: assignedoid || assignedgid ? open : unassigned } }
}

function link(desk: Desk, order: WorkOrder, visitorid: string): Act {
  const accessway = channelOf(desk, visitorid)
  // A colleague was faster: what one customer writes mustn't land in the order of another.
  if (order.visitorid && order.visitorid !== visitorid) throw new ServiceError('session_status_error')
  return { changes: { visitorid, accessway }, activity: { acttype: 7 } }
}

const CHANNEL = `SELECT v.accessway, c.owneroid
  FROM visitors v LEFT JOIN customers c USING (visitorid) WHERE v.visitorid = ?`

/**
 * Where somebody writes from who gets a work order: a customer whom the order form offers the agent, or somebody whom the
 * agent has to do with. A work order opens the customer's record, so it must not be the way to one.
 */
export function channelOf(desk: Desk, visitorid: string): number {
  const visitor = desk.store.statement(CHANNEL).get(visitorid) as
    { accessway: number; owneroid: number | null } | undefined
  if (!visitor) throw new ServiceError('visitorid_invalid')
  const { accessway, owneroid } = visitor
  if (owneroid === null || !isOpenTo(owneroid, readerOf(desk))) demandVisitor(desk, visitorid)
  return accessway
}

function actFor(desk: Desk, order: WorkOrder, change: WorkOrderChange): Act {
  if ('followids' in change) return follow(desk, order, change.followids)
  if ('reminder' in change) return escalate(desk, order)
  if ('assignedoid' in change) {
    // Two agents may want to take it at once: the second hears that it is gone.
    if (change.oldstate === unassigned) demandState(order, unassigned)
    return assign(desk, order, change.assignedoid)
  }
  if ('handleroid' in change) {
    demandState(order, open, working)
    return resolve(desk, order)
  }
  if ('state' in change) return change.state === working ? begin(desk, order) : reopen(desk, order)
  if ('ccids' in change) {
    const ccids = joinedIds(order.ccids, change.ccids, change.oldccids).join(',')
    return {
      changes: { ccids },
      activity: ccids && ccids !== order.ccids ? { acttype: 4, ccids } : undefined,
    }
  }
  if ('priority' in change) {
    const { priority } = change
    return { changes: { priority }, activity: { acttype: 5, priority } }
  }
  if ('expiretime' in change) {
    const { expiretime } = change
    return { changes: { expiretime }, activity: { acttype: 8, newtime: expiretime } }
  }
  return link(desk, order, change.visitorid)
}

/** Makes the one change that a page asks for; `reminder` tells that it was an escalation. */
export function updateWorkOrder(desk: Desk, change: WorkOrderChange): { reminder?: 1 } {
  return desk.store.write(() => {
    const order = orderFor(desk, Number(change.id))
    const { changes, activity } = actFor(desk, order, change)
    changeOrder(desk, order.id, changes, { by: desk.agent.id, activity })
    return 'reminder' in change ? { reminder: 1 } : {}
  })
}

/**
 * Resolves what stands in a list, whatever its state. What is resolved already stays with whoever did it, who may be the only
 * one to see it since.
 */
export const resolveAll = (desk: Desk, ids: readonly number[]): void =>
  forEach(ids, (id) =>
    desk.store.write(() => {
      if (findOrder(desk.store, id)?.state === resolved) return
      const order = orderFor(desk, id)
      const { changes, activity } = resolve(desk, order)
      changeOrder(desk, id, changes, { by: desk.agent.id, activity })
    }),
  )
