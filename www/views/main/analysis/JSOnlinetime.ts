/*
 * Loads the agents' hours and joins them with their valid conversations into rows for the table.
 * The answer holds two lists: list with the time spans and list2 with the conversation counts,
 * matched by agent. Sums of rows keep the raw spans and counts, and the columns compute rates and
 * hourly load from these, so a group's figures come out right from its sums.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { AgentHours, onlineTimeQuery, OnlineTimeReport } from '@/contract/reports/onlineTime'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { convertSecondsToTime } from '@/www/common/util/duration'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { agentDetail } from './agentDetail'
import type { AgentRow } from './agentRows'
import { rate, share } from './figures'
import { endExport, reportFigures } from './report'

type Query = z.input<typeof onlineTimeQuery>

const { getLngStr } = Analysis_MultiLang
const answer = answersInTurn<CodeAndFields<OnlineTimeReport>>()
export const agentDays = agentDetail('JSOnlinetime')

/** The report on the agents' hours, as the host calls it by name. */
publish('JSOnlinetime', { getOperatoronlineCallback: answer.arrive, endExport, ...agentDays.members })

/** What the screen shows, anew with each opening. */
export function onlineTimeReport() {
  const { shown, by } = reportFigures<Query, OnlineTimeReport>()
  // Inside this function load is the request; it hides the module's load further down, which
  // computes conversations for each hour.
  const load = by((query) => answer.after(() => api.send('hostStatistic', 'getOperatoronline', query)))
  return { shown, load }
}

export interface OnlineTimeRow extends AgentHours {
  validchatcount: number
}

export function onlineTimeRows({ list = [], list2 = [] }: Partial<OnlineTimeReport>): OnlineTimeRow[] {
  // Ids become numbers on both sides, so '7' and 7 meet. If an agent stands twice in list2, the
  // later row counts.
  const counted = new Map(list2.map((row) => [Number(row.operatorid), row]))
  // The order of the spreads matters: the 0 stays for an agent without a row in list2, and a found
  // row overwrites it. Agents who are in list2 alone get no row.
  return list.map((hours) => ({ ...hours, validchatcount: 0, ...counted.get(Number(hours.operatorid)) }))
}

/**
 * In the order of the columns; a span added here also needs its pair in titles.
 */
const SPANS = ['loginspan', 'onlinespan', 'busyspan', 'leavespan', 'hidespan'] as const

/**
 * Adds the spans and counts without any rate, as the columns work those out from the sums.
 */
export const onlineTimeOf = (rows: readonly OnlineTimeRow[]): Omit<OnlineTimeRow, keyof AgentRow> =>
  sumOf(rows, [...SPANS, 'validchatcount'])

/** Valid conversations in each hour of being signed in. */
const load = ({ validchatcount, loginspan }: OnlineTimeRow): number =>
  validchatcount > 0 && loginspan > 0 ? (validchatcount / loginspan) * 3_600 : 0

/**
 * For each span first the column's title, then its tip.
 */
const titles = {
  loginspan: ['string104', 'string98'],
  onlinespan: ['onlinetime', 'string99'],
  busyspan: ['string52', 'string100'],
  leavespan: ['string53', 'string101'],
  hidespan: ['string54', 'string102'],
} as const

export const onlineTimeColumns = (): FigureColumn<OnlineTimeRow>[] => [
  ...SPANS.map((field) => ({
    field,
    title: getLngStr(titles[field][0]),
    tip: getLngStr(titles[field][1]),
    width: 160,
    text: (row: OnlineTimeRow) => convertSecondsToTime(row[field]),
  })),
  {
    field: 'spanrate',
    title: getLngStr('string105'),
    width: 130,
    // Both take the online span as a part of the whole time signed in: 5400 of 7200 seconds is
    // three quarters.
    text: ({ onlinespan, loginspan }) => rate(onlinespan, loginspan),
    value: ({ onlinespan, loginspan }) => share(onlinespan, loginspan),
  },
  { field: 'validchatcount', title: getLngStr('validchatcount'), width: 120 },
  {
    field: 'validrate',
    title: getLngStr('string106'),
    tip: getLngStr('string103'),
    width: 130,
    // 12 conversations in 14400 seconds give 12 / 14400 * 3600 = 3, shown as 3.00; without
    // conversations or time it is 0.00. The value keeps the unrounded number.
    text: (row) => load(row).toFixed(2),
    value: load,
  },
]
