import type { CustomerServed, LostWorkOrder, WorkOrder } from '@/contract/workOrders'
import { stepping } from '@/www/shared/lists/stepping'
import { checkPermissions } from '@/www/shared/config/permissions'
import { loadSidePanel } from './customer'
import { detail, isOpen } from './detail'
import { dropRow, list, orderTable, takeChanged } from './orderList'
import { beginReply, inputSection, replyTabs } from './replying'
import { getMessageList, stream } from './stream'

export const steps = stepping(
  () => list.rows,
  (place) => openRow(place),
)

/** Opens a row of the list, with all that stands beside and below it. */
export function openRow(place: number): void {
  const order = list.rows?.[place]
  if (!order) return
  leaveLost()
  steps.place = list.rows!.indexOf(order)
  Object.assign(detail, { open: true, current: order })
  stream.messages = undefined
  getMessageList(order, customerServed)
  beginReply(order)
  loadSidePanel()
  steps.refresh()
}

/** A work order was made or changed, here or in another window. */
export function orderChanged(order: WorkOrder): void {
  takeChanged(order)
  if (detail.current?.id !== order.id) return
  if (detail.lost) getMessageList(order)
  detail.lost = undefined
  const isLinked = detail.current.visitorid !== order.visitorid
  detail.current = order
  if (isLinked) loadSidePanel()
}

/** Whether another agent serves the customer tells under whose name an answer can go out. */
export function customerServed({ visitorid, status, currentoperatorid }: CustomerServed): void {
  if (!visitorid || detail.current?.visitorid !== visitorid) return
  detail.current = { ...detail.current, status, currentoperatorid }
  if (!replyTabs().includes(inputSection.tab)) inputSection.tab = 'normal'
}

/** The agent may no longer see a work order. An open one tells who has it, and what was being written stays. */
export function orderLost(order: LostWorkOrder): void {
  if (isOpen(order.id)) {
    detail.lost = order
    return
  }
  dropRow(order.id)
  if (!detail.open) return
  // The open one may have moved up, and the arrows go on from its place.
  steps.place = list.rows!.findIndex(({ id }) => isOpen(id))
  steps.refresh()
}

/** The agent sees others than before: the list is renewed, and reading the open one again tells whether it stays. */
export function sightChanged(): void {
  if (!checkPermissions('k18')) return
  orderTable.news++
  if (detail.open && detail.current && !detail.lost) getMessageList(detail.current)
}

/** What was pushed meanwhile is lost: the list is renewed, and the open one is read again as a whole. */
export function newsMissed(): void {
  orderTable.news++
  if (detail.open && detail.current) getMessageList(detail.current, orderChanged)
}

/** The row goes once its detail is left. */
export function leaveLost(): void {
  if (detail.lost) dropRow(detail.lost.id)
  detail.lost = undefined
}
