/*
 * Loads the report on work orders and shapes it into totals, trend lines and rings. The counts
 * come day by day in `all`: the lines keep the days apart, while totals and the ring of states add
 * them up. The average times, the time bands and the channels come from the host as separate parts
 * of the answer.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { OrderReport, orderReportQuery } from '@/contract/reports/workOrders'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api, publish } from '@/www/common/requests/api'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import { sumOf } from '@/www/shared/lists/figures'
import { bandParts, channelPart, explained, timeOrDash } from './handling'
import { reportFigures } from './report'

type Query = z.input<typeof orderReportQuery>

const { getLngStr } = Analysis_MultiLang
const report = answersInTurn<CodeAndFields<OrderReport>>()

/** The report on all work orders, as the host calls it by name. */
publish('JSWorkorderOverview', { workorderStsCallback: report.arrive })

/** What the screen shows, anew with each opening. */
export function orderReport() {
  const { shown, by } = reportFigures<Query, OrderReport>()
  return {
    shown,
    load: by((query) => report.after(() => api.send('hostStatistic', 'workorderSts', query))),
  }
}

/**
 * Field, name, tip and measure; both the totals and the lines follow this order.
 */
const counts = [
  ['totalnum', 'string139', 'string140', 'made'],
  ['overnum', 'string141', 'string142', 'done'],
  ['unnum', 'string143', 'string144', 'undone'],
  ['overduenum', 'string145', 'string146', 'overdue'],
] as const

/**
 * `overnum` stands in `counts` as well, so this part of the ring equals the total of that field,
 * under another text key.
 */
const states = [
  ['unassigned', 'string151', 'unassigned'],
  ['pending', 'string152', 'waiting'],
  ['disposingnum', 'string153', 'working'],
  ['overnum', 'string154', 'done'],
] as const

export function orderTotals({
  all,
  avgfirstresponsetime,
  avgprocessedtime,
}: Pick<OrderReport, 'all' | 'avgfirstresponsetime' | 'avgprocessedtime'>) {
  // Only counts are added up, for instance 3 and 5 orders on two days to 8. The two average times
  // come ready-made, as averages of days can't be summed.
  const sums = sumOf(
    all,
    counts.map(([field]) => field),
  )
  return [
    ...counts.map(([field, name, tip]) => explained(name, tip, sums[field])),
    explained('string76', 'string147', timeOrDash(avgfirstresponsetime)),
    explained('string148', 'string149', timeOrDash(avgprocessedtime)),
  ]
}

/**
 * The tip is named only to get at the measure behind it.
 */
export const orderLines = ({ all }: Pick<OrderReport, 'all'>): ChartLine[] =>
  counts.map(([field, name, _tip, measure]) => ({
    name: getLngStr(name),
    measure,
    values: all.map((day) => day[field]),
  }))

/** How the work orders stand, how long they took, and by which channel they came. */
export function orderRings({ all, first, deal, alist }: OrderReport) {
  // Sums the fields of `states`, not of `counts`, as `pending` and its like are missing from the
  // totals.
  const sums = sumOf(
    all,
    states.map(([field]) => field),
  )
  return [
    {
      title: getLngStr('string150'),
      parts: states.map(([field, name, measure]) => ({ name: getLngStr(name), value: sums[field], measure })),
    },
    { title: getLngStr('string155'), parts: bandParts(first) },
    { title: getLngStr('string156'), parts: bandParts(deal) },
    {
      title: getLngStr('string157'),
      parts: alist.map(({ accessway, num }) => channelPart(accessway, num)),
    },
  ]
}
