import type { OrderActivity, OrderReply, WorkOrderMessage } from '@/contract/workOrders'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { findById } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { findOperator, getOperatorName } from '@/www/shared/config/lookups'
import { levelOf, timeText } from './codes'

/** The names of agents in the company's order; those that are gone are left out. */
export function agentNames(ids: string): string[] {
  const wanted = ids
    .split(',')
    .filter(Boolean)
    .map((id) => ({ id }))
  return (JSConfig.OperatorList ?? []).flatMap(({ id, operatorname }) =>
    findById(wanted, id) ? operatorname : [],
  )
}

/** Whom a copy went to, in the company's order, which is that of their ids; also those who left since. */
const receiverNames = (ids: string): string[] =>
  ids
    .split(',')
    .toSorted((a, b) => Number(a) - Number(b))
    .flatMap((id) => findOperator(id)?.operatorname ?? [])

/** What somebody did with a work order, in one sentence; nothing for kinds that nobody knows. */
export function activityText(senderid: number, done: OrderActivity): string | undefined {
  const { getLngStr } = WorkOrder_MultiLang
  const sender = getOperatorName(senderid)
  switch (done.acttype) {
    case 1:
      return getLngStr('log_assigned', sender, getOperatorName(done.assignedoid))
    case 2:
      return getLngStr('log_accepted', getOperatorName(done.assignedoid))
    case 3:
      return getLngStr('log_followed', getOperatorName(done.follow))
    case 4:
      return getLngStr('log_copied', sender, receiverNames(done.ccids).join(','))
    case 5:
      return getLngStr('log_priority', sender, levelOf(done).name)
    case 6:
      return getLngStr('log_escalated', sender)
    case 7:
      return getLngStr('log_linked', sender)
    case 8: {
      // 0 once it was taken away.
      const time = Number(done.newtime)
      return getLngStr(
        'log_due',
        sender,
        timeText(Number.isNaN(time) ? Date.parse(String(done.newtime)) : time),
      )
    }
    case 9:
      return getLngStr('log_resolved', getOperatorName(done.handleroid))
    default:
      return undefined
  }
}

type Entry = WorkOrderMessage &
  ({ kind: 'reply'; reply: OrderReply } | { kind: 'activity'; done: OrderActivity; text: string })

/** A line of the stream as it is drawn. */
export function toEntry(message: WorkOrderMessage): Entry[] {
  const content = JSON.parse(message.content) as OrderReply | OrderActivity
  if (message.msgtype !== 2) return [{ ...message, kind: 'reply', reply: content as OrderReply }]
  const done = content as OrderActivity
  const text = activityText(message.senderid, done)
  return text === undefined ? [] : [{ ...message, kind: 'activity', done, text }]
}
