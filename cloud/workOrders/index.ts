/*
 * Creates work orders from the chat and assembles the area from its migrations and operations. An
 * order passes the checks for visitor and template first; the rule on repeated orders, the insert
 * and the numbering then follow inside one `store.write`.
 */
import { ServiceError } from '@/contract/serviceError'
import type { NewWorkOrder } from '@/contract/workOrders'
import { answers, type Area } from '../area'
import { demandVisitor } from '../chat/visitors'
import type { Desk } from '../office'
import { readSetting } from '../settings/records'
import { fieldOperations } from './fields'
import { workOrderFormMigrations } from './formSchema'
import { workOrderMigrations } from './schema'
import { templateOperations } from './templates'

const HOUR = 3_600_000
const UNASSIGNED = 0
const OPEN = 1

/** What the screens know a refused second order by. */
const REPEATED = '1016'

/** Creates a work order; one more for the same customer has to wait where the company's rule says so. */
export function addWorkOrder(desk: Desk, order: NewWorkOrder): void {
  const { store, clock, agent } = desk
  const { visitorid, accessway, description, ccids, followids, extra, attachment } = order
  // An order may come without a customer; then neither this check nor the rule on repeated orders
  // applies.
  if (visitorid) demandVisitor(desk, visitorid)
  const tmplateid = Number(order.tmplateid)
  const template = store.statement('SELECT 1 FROM work_order_templates WHERE id = ?').get(tmplateid)
  if (!template) throw new ServiceError('data_error')
  const now = clock.now()
  const { assignedoid = 0, assignedgid = 0, priority = '0', expiretime = 0 } = order
  store.write(() => {
    if (visitorid && isRepeated(desk, visitorid)) {
      throw new ServiceError('limit_error', { description: REPEATED })
    }
    // The number contains the row's id, so the row goes in with an empty one and gets it right
    // after. `orders-1` puts a unique index on `orderno`, so no two rows may be left with the
    // empty text.
    const { id } = store.run(
      store.query.insertInto('work_orders').values({
        orderno: '',
        tmplateid,
        description,
        state: assignedoid || assignedgid ? OPEN : UNASSIGNED,
        priority: Number(priority),
        creator: agent.id,
        assignedoid,
        assignedgid,
        ccids,
        followids,
        visitorid,
        accessway,
        attachment,
        extra,
        createtime: now.getTime(),
        expiretime,
      }),
    )
    // Holds year and month only, in local time; `getMonth` counts from 0. Order 42 made in March
    // 2025 becomes 20250300042. Ids above 99999 make the number longer, but it stays unique.
    const day = `${now.getFullYear()}${String(now.getMonth() + 1).padStart(2, '0')}`
    store
      .statement('UPDATE work_orders SET orderno = ? WHERE id = ?')
      .run(`${day}${String(id).padStart(5, '0')}`, id)
  })
}

function isRepeated({ store, clock }: Desk, visitorid: string): boolean {
  const { allow, hours } = readSetting(store, 'worepeat')
  if (allow) return false
  // With 24 hours the window is 86,400,000 ms. The comparison below is strict, so an order exactly
  // that old no longer blocks a new one.
  const since = clock.now().getTime() - hours * HOUR
  const earlier = 'SELECT 1 FROM work_orders WHERE visitorid = ? AND createtime > ? LIMIT 1'
  return Boolean(store.statement(earlier).get(visitorid, since))
}

const chatOperations = answers('hostChat', { addWorkOrder })

export const workOrders: Area = {
  migrations: [...workOrderMigrations, ...workOrderFormMigrations],
  answers: [chatOperations, fieldOperations, ...templateOperations],
}
