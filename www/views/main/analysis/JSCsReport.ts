/*
 * Loads the work order figures of each agent and prepares totals, group figures and columns from
 * them. The host answers through a published callback; load waits for it, renames the id fields to
 * those of AgentRow and hands on code and rows. Averages come ready for each agent, but a group's
 * must be weighted by the counts behind them, so those counts travel with the rows though no
 * column shows them.
 */
import type { z } from 'zod'
import type { CodeAndData } from '@/contract/answers'
import type { agentOrderQuery, AgentOrders } from '@/contract/reports/agentOrders'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { convertSecondsToTime } from '@/www/common/util/duration'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import type { AgentRow } from './agentRows'
import { explained, type TextKey } from './handling'
import { endExport, reportFigures } from './report'

type Query = z.input<typeof agentOrderQuery>
/**
 * The host's own id fields are left out because AgentRow brings operatorid and groupid in their
 * place.
 */
export type OrderRow = AgentRow & Omit<AgentOrders, 'oprid' | 'oprgrpid'>

const { getLngStr } = Analysis_MultiLang
const answer = answersInTurn<CodeAndData<AgentOrders[]>>()

/** The report on the work orders of each agent, as the host calls it by name. */
publish('JSCsReport', { oprWorkorderStsCallback: answer.arrive, endExport })

/** What the screen shows, anew with each opening. */
export function agentOrderReport() {
  const { shown, by } = reportFigures<Query, { rows: OrderRow[] }>()
  const load = by(async (query) => {
    const { code, data } = await answer.after(() => api.send('hostStatistic', 'oprWorkorderSts', query))
    // An answer without data gives an empty list, while its code is still passed on. Taking oprid
    // and oprgrpid out of the rest keeps them from the row under their old names.
    const rows = (data ?? []).map(({ oprid, oprgrpid, ...row }) => ({
      operatorid: oprid,
      groupid: oprgrpid,
      ...row,
    }))
    return { code, rows }
  })
  return { shown, load }
}

export function agentOrderTotals(rows: readonly OrderRow[]) {
  const { unacceptnum, disposingnum } = sumOf(rows, ['unacceptnum', 'disposingnum'])
  // The first total counts agents, not work orders: overnum values of 4, 0 and 2 give 2. The other
  // two are sums.
  return [
    explained('string158', 'string159', rows.filter(({ overnum }) => overnum > 0).length),
    explained('string160', 'string161', unacceptnum),
    explained('string162', 'string163', disposingnum),
  ]
}

/**
 * firstreplynum and disposenum have no column of their own; they are the weights for the two
 * averages and must stay in this list.
 */
const COUNTS = [
  'overnum',
  'createnum',
  'unacceptnum',
  'disposingnum',
  'overduenum',
  'replynum',
  'cdnum',
  'firstreplynum',
  'disposenum',
] as const

/** The figures of a group: its averages are those of all its work orders. */
export function ordersOf(rows: readonly OrderRow[]): Omit<OrderRow, keyof AgentRow> {
  const sums = sumOf(rows, COUNTS)
  // Multiplies each average by its count before adding: 60 seconds over 2 orders and 120 over 1
  // give 240 / 3 = 80, where a plain mean would say 90. A count of 0 gives 0 instead of dividing
  // by zero.
  const average = (time: 'avgfirstreplytime' | 'avgdisposetime', count: 'firstreplynum' | 'disposenum') =>
    sums[count] ? Math.round(rows.reduce((sum, row) => sum + row[time] * row[count], 0) / sums[count]) : 0
  return {
    ...sums,
    avgfirstreplytime: average('avgfirstreplytime', 'firstreplynum'),
    avgdisposetime: average('avgdisposetime', 'disposenum'),
  }
}

/**
 * More is spread last, so it overrides what stands before it: the width of 160 from timed replaces
 * the 140 of a column with a tip.
 */
const column = (
  field: keyof OrderRow,
  title: TextKey,
  tip?: TextKey,
  more: Partial<FigureColumn<OrderRow>> = {},
): FigureColumn<OrderRow> => ({
  field,
  title: getLngStr(title),
  tip: tip && getLngStr(tip),
  width: tip ? 140 : 110,
  ...more,
})

/** A group without any work order behind the average has none. */
const timed = (
  field: 'avgfirstreplytime' | 'avgdisposetime',
  count: 'firstreplynum' | 'disposenum',
): Partial<FigureColumn<OrderRow>> => ({
  width: 160,
  // An empty operatorid marks the row of a group. There a missing count shows '-', while an
  // agent's own row shows the converted time even if it is 0.
  text: (row) => (row.operatorid === '' && !row[count] ? '-' : convertSecondsToTime(row[field])),
})

/**
 * Built by a call rather than kept as a constant, so the texts are looked up each time.
 */
export const agentOrderColumns = (): FigureColumn<OrderRow>[] => [
  column('overnum', 'string166'),
  column('createnum', 'string167'),
  column('unacceptnum', 'string168', 'string161'),
  column('disposingnum', 'string169', 'string163'),
  column('overduenum', 'string170'),
  column('replynum', 'string171'),
  column('cdnum', 'string172'),
  column('avgfirstreplytime', 'string76', 'string164', timed('avgfirstreplytime', 'firstreplynum')),
  column('avgdisposetime', 'string148', 'string165', timed('avgdisposetime', 'disposenum')),
]
