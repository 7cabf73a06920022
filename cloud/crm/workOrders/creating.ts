/*
 * Takes a filled-in form to a stored, numbered and announced work order. `addWorkOrder` first
 * holds the form against the template as it is now; then, in one write, it applies the rule on
 * repeats, settles the assignee, makes a customer of the visitor if need be, and inserts the row.
 * An assignee named in the form goes before somebody who knows the customer, and that one before
 * the template's turn. If none is found, the order is stored as unassigned.
 */
import { ServiceError } from '@/contract/serviceError'
import {
  FORM_OUTDATED,
  REFUSED_BY_RULE,
  TEMPLATE_GONE,
  workOrderState,
  type TemplateFieldValue,
} from '@/contract/workOrders'
import { type NewWorkOrder } from '@/contract/workOrderRequests'
import type { TemplateField } from '@/contract/workOrderTemplates'
import { lastAgentOf, ownerOf } from '@/cloud/conversations/chat/visitors/acquainted'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { announceCustomer, findCustomer, keepAsCustomer } from '../customers/records'
import type { Desk } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { agentsWithOrders, groupsOf, isManned } from './access'
import { announceOrder } from './changing'
import { channelOf, demandAgent } from './operating'
import { nextInTurn } from './templates'

const HOUR = 3_600_000

/** Makes a work order; one more for the same customer has to wait where the company's rule says so. */
export function addWorkOrder(desk: Desk, order: NewWorkOrder): void {
  const { store, clock } = desk
  const { visitorid, description, ccids, extra, attachment, priority = '0', expiretime = 0 } = order
  const tmplateid = Number(order.tmplateid)
  const fields = store
    .statement('SELECT fields FROM work_order_templates WHERE id = ?')
    .pluck()
    .get(tmplateid)
  // No row gives undefined, so a template deleted while the form was open ends here.
  if (typeof fields !== 'string') throw new ServiceError('data_error', { description: TEMPLATE_GONE })
  // The current fields go along with the refusal, so that the form can be brought up to date.
  if (!isComplete(order, JSON.parse(fields) as TemplateField[]))
    throw new ServiceError('data_error', { description: FORM_OUTDATED, fields })
  const accessway = visitorid ? channelOf(desk, visitorid) : 0
  const now = clock.now()
  // The search for repeats has to come before the insert, or it would find the new order itself.
  // It also comes before the assignee is settled, as that may use up somebody's turn.
  store.write(() => {
    if (visitorid && isRepeated(desk, visitorid))
      throw new ServiceError('limit_error', { description: REFUSED_BY_RULE })
    const { assignedoid, assignedgid } = assigneeFor(desk, order)
    // Whoever calls about the order is looked for among the customers.
    if (visitorid && !findCustomer(desk, visitorid)) {
      keepAsCustomer(desk, visitorid, agent(desk.agent.id))
      announceCustomer(desk, visitorid)
    }
    // The number is built from the id, which the insert has yet to give, so `orderno` starts empty
    // and is set just below.
    const { id } = store.run(
      store.query.insertInto('work_orders').values({
        orderno: '',
        tmplateid,
        description,
        state: assignedoid || assignedgid ? workOrderState.open : workOrderState.unassigned,
        priority: Number(priority),
        creator: desk.agent.id,
        assignedoid,
        assignedgid,
        ccids,
        followids: '',
        visitorid,
        accessway,
        attachment,
        extra,
        createtime: now.getTime(),
        expiretime,
      }),
    )
    const month = `${now.getFullYear()}${String(now.getMonth() + 1).padStart(2, '0')}`
    // Id 42 ends the number in 00042. Padding does not cut: id 123456 keeps its six digits, and
    // the number grows longer.
    const orderno = `${month}${String(id).padStart(5, '0')}`
    store.statement('UPDATE work_orders SET orderno = ? WHERE id = ?').run(orderno, id)
    // Comes after the number is set, because the order is read anew for the announcement. Without
    // `before`, nobody is told of having lost it.
    announceOrder(desk, id)
  })
}

/** Whether all is filled in that the template requires. */
function isComplete(order: NewWorkOrder, fields: readonly TemplateField[]): boolean {
  const { assignedoid, assignedgid, ccids, expiretime, attachment, extra } = order
  const values = JSON.parse(extra || '[]') as TemplateFieldValue[]
  const system: Record<string, unknown> = {
    // Both are always there.
    tmplateid: true,
    priority: true,
    description: order.description,
    assignedids: assignedoid || assignedgid,
    ccids,
    expiretime,
    attachment: attachment && attachment !== '[]',
  }
  // Empty text, 0 and undefined all count as not filled in, so an `expiretime` of 0 fails where
  // the template requires one. Names outside `system` are looked up in `extra`.
  return fields.every(
    ({ name, required }) =>
      !required || (name in system ? system[name] : values.find((one) => one.name === name)?.value),
  )
}

/** Who was chosen; else who knows the customer, else whose turn it is by the template. */
function assigneeFor(desk: Desk, { assignedoid = 0, assignedgid = 0, visitorid, tmplateid }: NewWorkOrder) {
  const { store } = desk
  // The form may have been opened before somebody was deleted or lost the right.
  if (assignedoid) demandAgent(desk, assignedoid)
  else if (assignedgid && !store.statement('SELECT 1 FROM agent_groups WHERE id = ?').get(assignedgid))
    throw new ServiceError('data_error')
  // A chosen group with nobody to see to it does not hold the order; the search goes on below as
  // if no group had been named.
  if (assignedoid || (assignedgid && isManned(store, assignedgid))) return { assignedoid, assignedgid }
  const seeing = agentsWithOrders(store)
  const known = [ownerOf(store, visitorid), lastAgentOf(store, visitorid)].find(
    (id) => id !== undefined && seeing.includes(id),
  )
  // The turn is asked for only if no acquaintance will do, so an order for a known customer moves
  // nobody's place in it.
  const chosen = known || nextInTurn(store, Number(tmplateid))
  // With nobody chosen both are 0; otherwise the agent's first group goes along, or 0 if they have
  // none.
  return { assignedoid: chosen, assignedgid: chosen ? (groupsOf(desk, chosen)[0] ?? 0) : 0 }
}

function isRepeated({ store, clock }: Desk, visitorid: string): boolean {
  const { allow, hours } = readSetting(store, 'worepeat')
  if (allow) return false
  // With 24 hours, an order made exactly 24 hours ago no longer counts, as the comparison is
  // strict.
  const since = clock.now().getTime() - hours * HOUR
  const earlier = 'SELECT 1 FROM work_orders WHERE visitorid = ? AND createtime > ? LIMIT 1'
  return Boolean(store.statement(earlier).get(visitorid, since))
}
