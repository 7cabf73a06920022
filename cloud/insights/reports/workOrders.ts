/*
 * Builds the report on work orders from several counts over the same kind of record. All of them
 * get the one `wanted` made from the query, so averages, days, bands and channels share their
 * period and filters.
 */
import type { OrderReport, OrderReportQuery } from '@/contract/reports/workOrders'
import {
  countHandled,
  countHandledBy,
  handledBands,
  handledTrend,
} from '@/cloud/conversations/figures/handling'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'

/** Work orders of a period by day, by how long they took and by channel. */
export function orderReport(store: Store, query: OrderReportQuery, now: number): OrderReport {
  const { accessway, tmplateid, assignedoid, creator } = query.search
  // A filter left out stays undefined, while an empty one stays an empty list; ids are turned into
  // numbers before they are compared.
  const wanted = {
    ...periodOf(query),
    now,
    channels: accessway?.map(Number),
    templates: tmplateid?.map(Number),
    assigned: assignedoid?.map(Number),
    creators: creator?.map(Number),
  }
  const { firstResponse, handling } = countHandled(store, 'workOrders', wanted)
  // Each band keeps its count alone, so its place in the list is all that tells it from the
  // others.
  const bands = (until: 'answer' | 'done') =>
    handledBands(store, 'workOrders', wanted, until).map((num) => ({ num }))
  return {
    all: handledTrend(store, 'workOrders', wanted, 'day').map((day) => ({
      time: day.time,
      totalnum: day.total,
      overnum: day.resolved,
      unnum: day.unresolved,
      overduenum: day.overdue,
      unassigned: day.unassigned,
      pending: day.open,
      disposingnum: day.working,
    })),
    avgfirstresponsetime: firstResponse,
    avgprocessedtime: handling,
    first: bands('answer'),
    deal: bands('done'),
    alist: countHandledBy(store, 'workOrders', 'accessway', wanted).map(({ key, total }) => ({
      accessway: key,
      num: total,
    })),
  }
}
