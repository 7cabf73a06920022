/*
 * Drives the work order screen as a whole against a fake transport. Requests land in `sent`, and
 * the tests play the host by calling the callbacks of `JSWorkOrder`, in the order in which the
 * requests were made. The stores, such as `list`, `detail` and `orderTable`, are module state that
 * outlives a test; the setup renews only the transport, the texts, the agents and the rows. A test
 * that depends on anything else has to set it itself.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { visitorStatus } from '@/contract/enums'
import type { WorkOrder } from '@/contract/workOrders'
import type { WorkOrderCondition } from '@/contract/workOrderRequests'
import { Main_MultiLang } from '@/www/i18n/main'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { toEntry } from './activity'
import { isOverdue } from './codes'
import { columnsIn } from './columns'
import { allFilterList, fromStored, toStored } from './conditions'
import { detail } from './detail'
import { JSWorkOrder } from './JSWorkOrder'
import { newsMissed, openRow, steps } from './opening'
import { list, orderFilters, orderTable, updateWorkOrderProcessed, workorderExport } from './orderList'
import { inputSection, quickReply, replyTabs } from './replying'
import { stream } from './stream'

const ME = 7
const sent: [operation: string, request: Record<string, unknown>][] = []
/**
 * By default an order in state 1 that is assigned to the agent, so a first answer to it also
 * changes its state.
 */
const order = (changes: Partial<WorkOrder> = {}) =>
  ({
    id: 1,
    state: 1,
    assignedoid: ME,
    assignedgid: 2,
    followids: '',
    ccids: '',
    visitorid: '',
    accessway: 0,
    reminder: 0,
    ...changes,
  }) as WorkOrder

// The nine answers carry `workorderid` 0, which none of the orders here has, so they use up
// waiting requests without touching `stream`.
beforeEach(async () => {
  // What earlier tests asked for and never got.
  for (let left = 9; left; left--)
    JSWorkOrder.getMessageListCallback({ code: 1, workorderid: 0, messages: [] })
  localStorage.clear()
  sent.length = 0
  useTransport({
    send: (_object, operation, request) => void sent.push([operation, request as Record<string, unknown>]),
    // Uploads and quick reply searches therefore come back empty.
    invoke: async () => null,
  })
  // The toasts are compared by their Chinese wording, so the texts must be there before a test
  // starts.
  await Main_MultiLang.load('cn')
  await WorkOrder_MultiLang.load('cn')
  const agents = [
    { id: ME, operatorname: 'Mia', groupid: 2, avatar: '' },
    { id: 71, operatorname: 'Lena', groupid: 3, avatar: '' },
  ]
  mergeConfig({ OperatorInfo: agents[0] as never, OperatorList: agents, GroupList: [{ id: 2, name: 'a' }] })
  // Order 1 belongs to the agent, order 2 to Lena.
  Object.assign(list, { rows: [order(), order({ id: 2, assignedoid: 71, assignedgid: 3 })] })
})

/**
 * Lets a change still under way finish before the test ends.
 */
const settled = () => vi.waitFor(() => expect(detail.busy).toBe(false))
const operations = () => sent.map(([operation]) => operation)

it('keeps conditions as they were asked for, with days as their beginning in UTC', () => {
  // 1704067200000 is 2024-01-01 00:00 UTC, and 1704585600000 is exactly six days later: the range
  // ends with the beginning of 7 January. A range travels as text, a single day as a number.
  const stored: WorkOrderCondition[] = [
    { name: 'state', type: '3', value: '0,2', showvalue: '未分配,处理中', selectchoice: 1 },
    { name: 'assignedoid', type: '4', value: '7,71', showvalue: 'Mia,Lena', selectchoice: 2 },
    {
      name: 'createtime',
      type: '9',
      value: '1704067200000~1704585600000',
      showvalue: '2024-01-01 ~ 2024-01-07',
      selectchoice: 1,
    },
    { name: 'expiretime', type: '7', value: 1704067200000, showvalue: '2024-01-01', selectchoice: 1 },
  ]
  const groups = [
    { id: 2, name: 'a' },
    { id: 3, name: 'b' },
  ]
  // Adds Lena's group 3, which the setup leaves out.
  mergeConfig({ GroupList: groups })
  // `showvalue` is compared too, so the displayed names and dates must survive the way there and
  // back.
  expect(stored.map((one) => toStored(allFilterList([]), fromStored(one)))).toEqual(stored)
})

it('begins the work with the first answer of whoever has the order, and keeps what was refused', async () => {
  openRow(0)
  // Opening a row sends requests of its own; they are not what is checked here.
  sent.length = 0
  inputSection.setValue('On its way')
  inputSection.sendText()
  // The order counts: the change of state leaves before the message, and neither waits for an
  // answer.
  expect(sent).toEqual([
    ['updateWorkOrder', { id: 1, state: 2 }],
    ['addWorkOrderMessage', expect.objectContaining({ workorderid: 1, reminder: 0 })],
  ])
  // The box is emptied at the click, before the host has answered.
  expect(inputSection.getValue()).toBe('')
  JSWorkOrder.updateWorkOrderCallback({ code: 1, data: {} })
  JSWorkOrder.addWorkOrderMessageCallback({ code: 1002 } as never)
  await vi.waitFor(() => expect(inputSection.getValue()).toBe('On its way'))
  // The order has no `visitorid`, so no language was asked for and the toast gives no reason.
  expect(prompts.toast?.text).toBe('操作失败')

  openRow(1)
  // Neither order has a customer, so the refused text stays in the draft of order 1.
  expect(inputSection.getValue()).toBe('')
  sent.length = 0
  inputSection.tab = 'inside'
  quickReply.fastreplyCanSend(0)
  JSWorkOrder.fastreplySend({ contenttype: 0, content: 'a\r\nb' } as never)
  // Order 2 is Lena's, so answering it doesn't change its state.
  expect(operations()).toEqual(['addWorkOrderMessage'])
  expect(JSON.parse(String(sent[0]![1].content))).toEqual({ contenttype: 0, replytype: 1, content: 'a<br>b' })
  // Stored, but with a reason in `unsent`, which is shown as a tip.
  JSWorkOrder.addWorkOrderMessageCallback({ code: 1, unsent: 'late' } as never)
  await vi.waitFor(() => expect(prompts.toast?.text).toContain('平台不再接收回复'))
})

it('drops what arrives for a work order that is no longer open', async () => {
  const message = {
    id: 5,
    msgtype: 2,
    content: '{"acttype":6}',
    senderid: ME,
    senderavatar: '',
    createtime: 1,
  } as const
  openRow(0)
  openRow(1)
  // Both openings asked for messages. This answers the first, whose order is closed by now; only
  // the second may fill the stream.
  JSWorkOrder.getMessageListCallback({ code: 1, workorderid: 1, messages: [message] })
  JSWorkOrder.getMessageListCallback({ code: 1, workorderid: 2, messages: [] })
  await vi.waitFor(() => expect(stream.messages).toEqual([]))
  JSWorkOrder.messageAdded({ ...message, workorderid: 1 })
  expect(stream.messages).toEqual([])
  JSWorkOrder.messageAdded({ ...message, workorderid: 2 })
  // The same message again: id 5 is there already, so it isn't added twice.
  JSWorkOrder.messageAdded({ ...message, workorderid: 2 })
  expect(stream.messages).toHaveLength(1)
  expect(stream.messages!.flatMap(toEntry)).toMatchObject([{ text: 'Mia 发起了催单' }])
  // A `newtime` of 0 means no date and is shown as a dash.
  const withoutDate = { ...message, content: '{"acttype":8,"newtime":0}' }
  expect(toEntry(withoutDate)).toMatchObject([{ text: 'Mia 修改了截止时间[-]' }])
  // This act yields no entry at all.
  expect(toEntry({ ...message, content: '{"acttype":10}' })).toEqual([])
})

it('reads an open order again, as a whole, after it missed what a colleague did', async () => {
  openRow(0)
  // The counter runs on between tests, so only its growth is checked.
  const { news } = orderTable
  newsMissed()
  expect(orderTable.news).toBe(news + 1)
  for (const state of [1, 3] as const)
    JSWorkOrder.getMessageListCallback({ code: 1, workorderid: 1, order: order({ state }), messages: [] })
  // The first answer, with state 1, belongs to the opening, the second to the later reading. The
  // newest one decides, for the open order and for its row.
  await vi.waitFor(() => expect(detail.current?.state).toBe(3))
  expect(list.rows![0]!.state).toBe(3)
})

it('keeps the row of an order that a colleague took as long as it is open, with what was being written', () => {
  const rows = () => list.rows?.map(({ id }) => id)
  const holder = { assignedoid: 71, assignedgid: 3, handleroid: 0 }
  Object.assign(list, { rows: [order(), order({ id: 2 }), order({ id: 3 })], total: 3 })
  openRow(0)
  inputSection.setValue('On its way')
  // Order 1 is open, so it keeps its row and becomes `detail.lost`. Order 2 isn't, so its row goes
  // and the total falls from 3 to 2.
  JSWorkOrder.orderLost({ id: 1, ...holder })
  JSWorkOrder.orderLost({ id: 2, ...holder })
  expect([rows(), detail.lost?.id, inputSection.getValue(), list.total]).toEqual([[1, 3], 1, 'On its way', 2])

  // The next row takes its place.
  openRow(1)
  // Place 1 of [1, 3] is order 3. Leaving order 1 removes its row, which moves order 3 to place 0.
  expect([rows(), detail.lost, detail.current?.id, steps.place]).toEqual([[3], undefined, 3, 0])
})

it('goes on to the next row after a colleague took one above the open one', () => {
  vi.useFakeTimers()
  Object.assign(list, { rows: [1, 2, 3, 4].map((id) => order({ id })), total: 4 })
  openRow(1)
  JSWorkOrder.orderLost({ id: 1, assignedoid: 71, assignedgid: 3, handleroid: 0 })
  vi.runAllTimers()
  steps.step(1)
  // Order 2 was opened at place 1 and moved up to 0. A step from the old place would have led to
  // order 4.
  expect(detail.current?.id).toBe(3)
  vi.useRealTimers()
})

it('offers an answer under the name of the agent who serves the customer, as long as one does', () => {
  const visitorid = 'omar'
  Object.assign(list, { rows: [order({ visitorid, status: visitorStatus.visit })], total: 1 })
  openRow(0)
  expect(replyTabs()).toEqual(['normal', 'inside'])
  JSWorkOrder.customerServed({ visitorid, status: visitorStatus.chat, currentoperatorid: 71 })
  expect(replyTabs()).toContain('anonym')
  inputSection.chooseTab('anonym')
  // Agent 71 is still named, but the status is no longer `chat`: the tab goes, and the box that
  // stood on it returns to `normal`.
  JSWorkOrder.customerServed({ visitorid, status: visitorStatus.visit, currentoperatorid: 71 })
  expect([replyTabs(), inputSection.tab]).toEqual([['normal', 'inside'], 'normal'])
})

it('tells why a change was refused', async () => {
  openRow(0)
  const reminder = { reminder: 1 } as const
  // Code 1019 appears twice: its text depends on what was asked to change.
  for (const [asked, answer, text] of [
    [reminder, { code: 1016, description: '1016' }, '上次催单的时间小于设置的时间间隔'],
    [reminder, { code: 1019 }, '工单状态已改变，请查看最新状态'],
    [{ visitorid: 'omar' }, { code: 1019 }, '该工单已关联其他客户'],
    [reminder, { code: 1000 }, '操作失败'],
  ] as const) {
    // The promise is kept and awaited only after the callback, since it can't settle before that.
    const change = JSWorkOrder.updateWorkOrder(asked)
    JSWorkOrder.updateWorkOrderCallback(answer as never)
    expect(await change).toBe(false)
    expect(prompts.toast?.text).toBe(text)
  }
  await settled()
})

it('names the orders of a batch that are still to be resolved', async () => {
  list.rows = [order({ orderno: 'A1' }), order({ id: 2, orderno: 'A2' }), order({ id: 3, orderno: 'A3' })]
  updateWorkOrderProcessed([1, 2, 3])
  answerQuestion(true)
  // Nothing is sent until the question is answered with yes.
  expect(sent).toEqual([['updateWorkOrderProcessed', { ids: '[1,2,3]' }]])
  JSWorkOrder.updateWorkOrderProcessedCallback({ code: 1013, failed: [1, 3] })
  // Order 2 went through, so only A1 and A3 are named.
  await vi.waitFor(() => expect(prompts.toast?.text).toBe('操作失败 A1,A3'))
})

it('exports what a saved filter holds, whatever its chips have become', () => {
  workorderExport()
  // Without the permission `k20` nothing reaches the host.
  expect([operations(), prompts.toast?.style]).toEqual([[], 'error'])
  mergeConfig({ RolePermissions: 'k18,k20' })
  const value: WorkOrderCondition[] = [{ name: 'state', type: '3', value: '1' }]
  orderFilters.entries = [{ id: 0, name: 'Open', value }]
  // 0 is a valid filter id; only undefined means that none is applied.
  orderFilters.applied = 0
  // The chips are empty now, while the saved value still holds a condition.
  Object.assign(orderTable, { scope: undefined, conditions: [] })
  workorderExport()
  expect(sent).toEqual([['workorderExport', { scope: 7, search: JSON.stringify(value) }]])
})

it('shows the chosen columns, and a due time as over only once it is', () => {
  // `orderno` leads although it wasn't asked for, and the unknown `gone` is left out.
  expect(columnsIn(['state', 'gone']).map(({ field }) => field)).toEqual(['orderno', 'state'])
  const isOver = (expiretime: number, now: number, state: 2 | 3 = 2) => isOverdue({ expiretime, state }, now)
  // Not over at the due time itself, without one (0), or in state 3.
  expect([isOver(5, 5), isOver(5, 6), isOver(0, 6), isOver(5, 6, 3)]).toEqual([false, true, false, false])

  vi.useFakeTimers()
  const order = { expiretime: Date.now() + 60_000, state: 2 } as const
  // `order` is a plain object, so the value can turn true only if the clock that `isOverdue` reads
  // is reactive.
  const isLate = computed(() => isOverdue(order))
  expect(isLate.value).toBe(false)
  vi.advanceTimersByTime(70_001)
  expect(isLate.value).toBe(true)
  vi.useRealTimers()
})
