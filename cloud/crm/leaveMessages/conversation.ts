import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { addEntry, announceLeft, involve, leftLast, type LeftMessage } from './records'

// What agents say in the conversation of somebody who has left a message.

const openOf = ({ store }: { store: Store }, visitorid: string) =>
  store
    .statement('SELECT * FROM leave_messages WHERE visitorid = ? AND status IN (0, 1)')
    .all(visitorid) as LeftMessage[]

/**
 * An agent's answer in the conversation answers what the visitor has left, unless it is about something older. Whether that settles
 * it, agents decide.
 */
export function keepAnswer(office: Office, said: ChatEvents['message']): void {
  const { visitorid, message, workorderid, about = Infinity } = said
  if (message.msgtype !== msgType.operatormsg) return
  for (const left of openOf(office, visitorid))
    addAnswer(office, left, message, !workorderid && leftLast(office.store, left.id) <= about)
}

/**
 * The visitor has an answer to what they left; it counts once, wherever it was written. What was said about something else, as in
 * a work order, only shows.
 */
export function addAnswer(office: Office, left: LeftMessage, message: Message, isAnswer = true): void {
  const { store } = office
  const messageid = Number(message.msgid)
  const known = 'SELECT 1 FROM leave_entries WHERE leaveid = ? AND messageid = ?'
  if (store.statement(known).get(left.id, messageid)) return
  // Whoever answers under a colleague's name is known among agents.
  const sender = store.statement('SELECT sender FROM messages WHERE id = ?').pluck().get(messageid) as number
  const { contenttype, content, createtime } = message
  if (isAnswer) involve(office, left.id, sender, 'replied')
  addEntry(office, left, { msgtype: 2, contenttype, content, createtime, operatorid: sender, messageid })
  if (!isAnswer || left.status !== 0) return
  store.statement('UPDATE leave_messages SET status = 1 WHERE id = ?').run(left.id)
  announceLeft(office, left.id)
}

/** Windows that have it open read it again without what was recalled, or as it was worded anew. */
export function followCorrection(office: Office, { visitorid, news }: ChatEvents['news']): void {
  if (news.kind !== 'recalled' && news.kind !== 'edited') return
  const all = office.store.statement('SELECT id FROM leave_messages WHERE visitorid = ?').pluck()
  for (const id of all.all(visitorid) as number[]) announceLeft(office, id)
}
