/*
 * Loads the report on left messages and derives the totals, the trend lines and the rings from it.
 * The answer holds the days in `one`, the bands of handling time in `two` and the channels in
 * `thr`. Totals and the ring of states use sums over the days, while the lines take the days one
 * by one.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { LeaveReport, leaveReportQuery } from '@/contract/reports/leaveMessages'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api, publish } from '@/www/common/requests/api'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import type { TotalFigure } from '@/www/shared/charts/TotalFigures.vue'
import { sumOf } from '@/www/shared/lists/figures'
import { rate } from './figures'
import { bandParts, channelPart, explained, timeOrDash } from './handling'
import { reportFigures } from './report'

type Query = z.input<typeof leaveReportQuery>

const { getLngStr } = Analysis_MultiLang
/**
 * Shared by all openings, as the callback is published only once.
 */
const report = answersInTurn<CodeAndFields<LeaveReport>>()

/** The report on left messages, as the host calls it by name. */
publish('JSWorkorderLeavemessage', { getLeaveStatisticDataCallback: report.arrive })

/** What the screen shows, anew with each opening. */
export function leaveReport() {
  const { shown, by } = reportFigures<Query, LeaveReport>()
  return {
    shown,
    load: by((query) => report.after(() => api.send('hostStatistic', 'getLeaveStatisticData', query))),
  }
}

/**
 * Field, text key and measure of each state, in the order of the lines and ring parts. A state
 * added here reaches the sums, the lines and the ring, but `leaveTotals` names its figures one by
 * one.
 */
const states = [
  ['unaccept', 'string175', 'waiting'],
  ['disposing', 'string177', 'working'],
  ['disposed', 'string179', 'done'],
  ['noprocessing', 'string181', 'needless'],
] as const

const sums = (days: LeaveReport['one']) =>
  sumOf(days, ['totalnumber', 'disposedtime', ...states.map(([field]) => field)])

export function leaveTotals({ one }: Pick<LeaveReport, 'one'>): TotalFigure[] {
  const all = sums(one)
  // Messages that needed no handling count as closed: 6 handled and 2 needless of 10 give
  // "80.00%". With nothing closed the figure is "-", not "0.00%".
  const closed = all.disposed + all.noprocessing
  return [
    explained('string173', 'string174', all.totalnumber),
    explained('string175', 'string176', all.unaccept),
    explained('string177', 'string178', all.disposing),
    explained('string179', 'string180', all.disposed),
    explained('string181', 'string182', all.noprocessing),
    explained(
      'string183',
      'string184',
      closed > 0 && all.totalnumber > 0 ? rate(closed, all.totalnumber) : '-',
    ),
    explained('string148', 'string185', timeOrDash(all.disposedtime)),
  ]
}

/**
 * The line of all messages comes first, then one for each state; each has one value per day, in
 * the order of `one`.
 */
export const leaveLines = ({ one }: Pick<LeaveReport, 'one'>): ChartLine[] =>
  ([['totalnumber', 'string173', 'made'], ...states] as const).map(([field, name, measure]) => ({
    name: getLngStr(name),
    measure,
    values: one.map((day) => day[field]),
  }))

/** How the messages stand, by which channel they came, and how long they took. */
export function leaveRings({ one, two, thr }: LeaveReport) {
  // The same sums as in `leaveTotals`, so the ring agrees with the figures there.
  const all = sums(one)
  return [
    {
      title: getLngStr('string150'),
      parts: states.map(([field, name, measure]) => ({ name: getLngStr(name), value: all[field], measure })),
    },
    {
      title: getLngStr('string157'),
      parts: thr.map(({ accessway, totalnumber }) => channelPart(accessway, totalnumber)),
    },
    { title: getLngStr('string156'), parts: bandParts(two) },
  ]
}
