import type { Selectable } from 'kysely'
import type { MessageContents, MessageExtra } from '@/contract/message'
import { linesOf } from '@/contract/text/markupWords'
import type { OrderActivity, OrderReply, UnsentReason, WorkOrderMessage } from '@/contract/workOrders'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { extraOf } from '@/cloud/conversations/chat/messages/forVisitor'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { readersOf } from './access'
import type { WorkOrderMessageTable } from './orderSchema'

type Row = Selectable<WorkOrderMessageTable>

/** What agents have recalled in the conversation is gone here, too. */
const MESSAGE = `SELECT m.*, coalesce(a.avatar, '') AS senderavatar, s.content AS sent
  FROM work_order_messages m LEFT JOIN agents a ON a.id = m.senderid LEFT JOIN messages s ON s.id = m.messageid
  WHERE (m.messageid = 0 OR s.id IS NOT NULL)`

function toMessage(row: unknown): WorkOrderMessage & { workorderid: number } {
  const {
    unsent,
    messageid: _,
    sent,
    ...message
  } = row as Row & { senderavatar: string; sent: string | null }
  const { edited_content, original_text }: MessageExtra = sent ? extraOf(sent) : {}
  const told = edited_content || (original_text && (JSON.parse(sent!) as MessageContents['txt']).content)
  return {
    ...message,
    ...(told && { content: JSON.stringify({ contenttype: 0, content: linesOf(told) }) }),
    ...(original_text && { original: linesOf(original_text) }),
    ...(unsent && { unsent }),
  }
}

const kinds = { 0: [0, 1, 2], 1: [0, 1], 2: [2] } as const

/** What was said about a work order and done with it, oldest first: all, "1" the answers, "2" the log. */
export const messagesOf = (store: Store, workorderid: number, kind: keyof typeof kinds | `${0 | 1 | 2}`) =>
  store
    .statement(
      `${MESSAGE} AND m.workorderid = ? AND m.msgtype IN (${kinds[Number(kind) as 0].join(', ')}) ORDER BY m.id`,
    )
    .all(workorderid)
    .map(toMessage)

type Said = Pick<Row, 'msgtype' | 'senderid'> & {
  content: OrderReply | OrderActivity
  unsent?: UnsentReason | ''
  messageid?: number
}

/** Adds to the stream of a work order, in every window that has it open. */
export function addMessage(
  office: Office,
  workorderid: number,
  { content, unsent = '', messageid = 0, ...said }: Said,
) {
  const { store, clock, hub } = office
  const createtime = clock.now().getTime()
  const row = { workorderid, ...said, content: JSON.stringify(content), createtime, unsent, messageid }
  const { id } = store.run(store.query.insertInto('work_order_messages').values(row))
  const message = toMessage(store.statement(`${MESSAGE} AND m.id = ?`).get(id))
  const readers = readersOf(store, workorderid)
  hub.toAgents((agentid) => readers.has(agentid), 'JSWorkOrder.messageAdded', message)
  return message
}

/** Only rows above 0 stand in the index, which the query has to say itself. */
const SHOWING = 'SELECT DISTINCT workorderid FROM work_order_messages WHERE messageid = ? AND messageid > 0'

/** Windows that have a work order open read it again without what was recalled, or as it was worded anew. */
export function followCorrection({ store, hub }: Office, { news }: ChatEvents['news']): void {
  if (news.kind !== 'recalled' && news.kind !== 'edited') return
  const messageid = Number(news.kind === 'edited' ? news.message.msgid : news.msgid)
  for (const id of store.statement(SHOWING).pluck().all(messageid) as number[]) {
    const readers = readersOf(store, id)
    hub.toAgents((agentid) => readers.has(agentid), 'JSWorkOrder.messagesChanged', id)
  }
}
