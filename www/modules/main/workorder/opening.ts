import type { WorkOrder } from '@/contract/workOrders'
import { stepping } from '@/www/shared/lists/stepping'
import { loadSidePanel } from './customer'
import { detail } from './detail'
import { list, takeChanged } from './orderList'
import { beginReply } from './replying'
import { getMessageList, stream } from './stream'

export const steps = stepping(
  () => list.rows,
  (place) => openRow(place),
)

/** Opens a row of the list, with all that stands beside and below it. */
export function openRow(place: number): void {
  const order = list.rows?.[place]
  if (!order) return
  steps.place = place
  Object.assign(detail, { open: true, current: order })
  stream.messages = undefined
  getMessageList(order)
  beginReply(order)
  loadSidePanel()
  steps.refresh()
}

/** A work order was made or changed, here or in another window. */
export function orderChanged(order: WorkOrder): void {
  takeChanged(order)
  if (detail.current?.id !== order.id) return
  const isLinked = detail.current.visitorid !== order.visitorid
  detail.current = order
  if (isLinked) loadSidePanel()
}
