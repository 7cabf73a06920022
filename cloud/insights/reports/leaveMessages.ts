import type { LeaveReport, LeaveReportQuery } from '@/contract/reports/leaveMessages'
import { countHandledBy, handledBands, handledTrend } from '@/cloud/conversations/figures/handling'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'

/** Left messages of a period by day, by how long they took and by channel. */
export function leaveReport(store: Store, query: LeaveReportQuery, now: number): LeaveReport {
  const wanted = { ...periodOf(query), now, channels: query.search.accessway?.map(Number) }
  const days = handledTrend(store, 'leaveMessages', wanted, 'day')
  const shares = sharesOfAverage(days)
  return {
    one: days.map(({ time, total, pending, processing, processed, noAction }, place) => ({
      time,
      totalnumber: total,
      unaccept: pending,
      disposing: processing,
      disposed: processed,
      noprocessing: noAction,
      disposedtime: shares[place]!,
    })),
    two: handledBands(store, 'leaveMessages', wanted, 'done').map((num) => ({ num })),
    thr: countHandledBy(store, 'leaveMessages', 'accessway', wanted).map(({ key, total }) => ({
      accessway: key,
      totalnumber: total,
    })),
  }
}

/** Pages add up what the days give: whole seconds whose sum is the average of all. */
function sharesOfAverage(days: readonly { handlingTime: number; handled: number }[]): number[] {
  const handled = days.reduce((sum, day) => sum + day.handled, 0) || 1
  let time = 0
  let given = 0
  return days.map(({ handlingTime }) => {
    time += handlingTime
    const share = Math.round(time / handled) - given
    given += share
    return share
  })
}
