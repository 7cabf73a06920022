import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import { enumErrorCode } from '@/contract/enums'
import type { WorkOrder, WorkOrderMessage, WorkOrderStream } from '@/contract/workOrders'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showDone, showFailed, showLoadFailed } from '@/www/shared/prompts'
import { detail, isOpen } from './detail'

/** All, the answers, or what was done. */
export type StreamTab = '0' | '1' | '2'

/** What was said about the open work order and done with it, oldest first. */
export const stream = shallowReactive({
  tab: '0' as StreamTab,
  /** None before the first answer. */
  messages: undefined as readonly WorkOrderMessage[] | undefined,
})

const answers = answersInTurn<CodeAndFields<WorkOrderStream>>()
export const getMessageListCallback = answers.arrive
const take = newestAnswer()

/** `follow` gets the work order as it stands by now. */
export function getMessageList(order: WorkOrder, follow?: (order: WorkOrder) => void): void {
  const { id, accessway } = order
  const request = { id, accessway, msgtype: stream.tab }
  const answer = answers.after(() =>
    api.send('hostWorkOrder', 'getMessageList', request, 'JSWorkOrder.getMessageListCallback'),
  )
  void take(answer, ({ code, workorderid = id, order: now, messages = [] }) => {
    if (Number(code) === 1) {
      if (!isOpen(workorderid)) return
      stream.messages = messages
      if (now) follow?.(now)
    } else if (Number(code) === enumErrorCode.authorize_error && isOpen(id)) detail.lost = order
    else showLoadFailed()
  })
}

export function chooseTab(tab: StreamTab): void {
  stream.tab = tab
  if (detail.current) getMessageList(detail.current)
}

const shownIn: Record<StreamTab, readonly number[]> = { 0: [0, 1, 2], 1: [0, 1], 2: [2] }

/** Somebody has answered or done something, perhaps in this window. */
export function messageAdded({ workorderid, ...message }: WorkOrderMessage & { workorderid: number }): void {
  const { messages, tab } = stream
  if (!messages || !isOpen(workorderid) || !shownIn[tab].includes(message.msgtype)) return
  if (!messages.some(({ id }) => id === message.id)) stream.messages = [...messages, message]
}

export function messagesChanged(workorderid: number): void {
  if (detail.current && isOpen(workorderid)) getMessageList(detail.current)
}

/** The host saves a file that was added to the work order. */
export const workorderDownLoad = (url: string, name: string): void =>
  api.send('hostWorkOrder', 'workorderDownLoad', { url, name }, 'JSWorkOrder.workorderDownLoadCallback')

export const workorderDownLoadCallback = (code: number): void => (code ? showFailed() : showDone())
