/*
 * Reads and extends the stream of messages of a work order. Listing and adding share one query and
 * one conversion, so a pushed message has the same shape as a listed one.
 */
import type { Selectable } from 'kysely'
import type { OrderActivity, OrderReply, UnsentReason, WorkOrderMessage } from '@/contract/workOrders'
import type { Office } from '../office'
import type { Store } from '../store/store'
import { readersOf } from './access'
import type { WorkOrderMessageTable } from './orderSchema'

type Row = Selectable<WorkOrderMessageTable>

/**
 * The left join keeps messages whose sender is no row in `agents`; their avatar is empty.
 */
const MESSAGE = `SELECT m.*, coalesce(a.avatar, '') AS senderavatar
  FROM work_order_messages m LEFT JOIN agents a ON a.id = m.senderid`

/**
 * Leaves `unsent` out where it is empty, since spreading an empty text adds no field.
 */
function toMessage(row: unknown): WorkOrderMessage & { workorderid: number } {
  const { unsent, ...message } = row as Row & { senderavatar: string }
  return { ...message, ...(unsent && { unsent }) }
}

/**
 * The message types that each kind selects. A kind may arrive as text, so `messagesOf` makes it a
 * number before looking here.
 */
const kinds = { 0: [0, 1, 2], 1: [0, 1], 2: [2] } as const

/** What was said about a work order and done with it, oldest first: all, "1" the answers, "2" the log. */
export const messagesOf = (store: Store, workorderid: number, kind: keyof typeof kinds | `${0 | 1 | 2}`) =>
  store
    .statement(
      `${MESSAGE} WHERE m.workorderid = ? AND m.msgtype IN (${kinds[Number(kind) as 0].join(', ')}) ORDER BY m.id`,
    )
    .all(workorderid)
    .map(toMessage)

type Said = Pick<Row, 'msgtype' | 'senderid'> & {
  content: OrderReply | OrderActivity
  unsent?: UnsentReason | ''
}

/** Adds to the stream of a work order, in every window that has it open. */
export function addMessage(office: Office, workorderid: number, { content, unsent = '', ...said }: Said) {
  const { store, clock, hub } = office
  const createtime = clock.now().getTime()
  const row = { workorderid, ...said, content: JSON.stringify(content), createtime, unsent }
  const { id } = store.run(store.query.insertInto('work_order_messages').values(row))
  // Read back rather than built from `row`, because the id and the avatar come from the database.
  const message = toMessage(store.statement(`${MESSAGE} WHERE m.id = ?`).get(id))
  const readers = readersOf(store, workorderid)
  // Only agents among the order's readers get the message.
  hub.toAgents((agentid) => readers.has(agentid), 'JSWorkOrder.messageAdded', message)
  return message
}
