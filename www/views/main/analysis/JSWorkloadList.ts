/*
 * Loads the figures of each agent's work and describes the table that shows them. An answer passes
 * through `keepAccounts` on its way to the screen, which leaves the channel accounts behind for
 * the filters. The columns work out rates and means from the raw counts in a row, so the same
 * columns serve an agent and a group summed up by `workloadOf`. The answers about a single agent's
 * days arrive at the same published object.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { serviceReport } from '@/contract/reports/query'
import type { WorkloadReport, WorkloadRow } from '@/contract/reports/workload'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { keepAccounts } from './accounts'
import { agentDetail } from './agentDetail'
import type { AgentRow } from './agentRows'
import { countAndRate, mean, meanTime, rate, share } from './figures'
import { endExport, reportFigures } from './report'

type Query = z.input<typeof serviceReport>

const { getLngStr } = Analysis_MultiLang
const answer = answersInTurn<CodeAndFields<WorkloadReport>>()

/**
 * The name has to be the one published below: `agentDetail` builds callback names from it, such as
 * 'JSWorkloadList.getOperatorOnlineStatisticCallback', and `members` holds the functions they lead
 * to.
 */
export const agentDays = agentDetail('JSWorkloadList')

/** The report on the agents' work, as the host calls it by name. */
publish('JSWorkloadList', {
  getOperatorWorkStatisticCallback: answer.arrive,
  endExport,
  ...agentDays.members,
})

/** What the screen shows, anew with each opening. */
export function workloadReport() {
  const { shown, by } = reportFigures<Query, WorkloadReport>()
  // `keepAccounts` hands back the answer as it came; one without `thirds` leaves the accounts of
  // an earlier report in place.
  const load = by((query) =>
    answer.after(() => api.send('hostStatistic', 'getOperatorWorkStatistic', query)).then(keepAccounts),
  )
  return { shown, load }
}

/**
 * The divisors `timedchatnum`, `answeredchatnum` and `answernum` are summed along with the times,
 * or a group's means would fall back on all its conversations. `avgtime` is a sum despite its
 * name: it is divided only afterwards.
 */
const SUMS = [
  'chatnum',
  'validchatcount',
  'omissionchatcount',
  'delaycount',
  'msgcount',
  'vcount',
  'ocount',
  'inset',
  'outset',
  'chaspan',
  'timedchatnum',
  'responsetime',
  'answeredchatnum',
  'avgtime',
  'answernum',
  'thirtyrspnum',
  'nicenum',
  'goodnum',
  'normalnum',
  'unvalidchatnum',
  'clued',
  'cluedchatnum',
] as const

/**
 * Leaves out whose figures these are; `groupRows` adds the ids to the row of a group.
 */
export function workloadOf(rows: readonly WorkloadRow[]): Omit<WorkloadRow, keyof AgentRow> {
  const sums = sumOf(rows, SUMS)
  // Means can't be added up, so they are taken anew from the sums: 750 seconds over 40
  // conversations give 18.
  return {
    ...sums,
    avgresponsetime: mean(sums.responsetime, sums.answeredchatnum || sums.chatnum),
    avgavgtime: mean(sums.avgtime, sums.answernum || sums.chatnum),
  }
}

type Column = FigureColumn<WorkloadRow>
type Text = Parameters<typeof getLngStr>[0]

/**
 * `more` comes last, so it can replace the usual width as well as add a tip, a text or a sort
 * value.
 */
const column = (field: string, title: Text, more: Partial<Column> = {}): Column => ({
  field,
  title: getLngStr(title),
  width: 120,
  ...more,
})

/** A count with its share of the conversations; sorted by the count. */
const counted = (field: string, title: Text, of: keyof WorkloadRow): Column =>
  column(field, title, {
    width: 150,
    // The number comes from `of`; `field` only names the column, as with 'validchatrate' and
    // `validchatcount`.
    text: (row) => countAndRate(row[of], row.chatnum),
    value: (row) => row[of],
  })

/** The mean of a time over all that had one; over the conversations where the host doesn't tell how many these are. */
const timed = (
  field: string,
  title: Text,
  tip: Text,
  of: keyof WorkloadRow,
  over: keyof WorkloadRow,
): Column =>
  column(field, title, {
    width: 160,
    tip: getLngStr(tip),
    // A 0 counts as not told, just like a missing number: 300 seconds over 2 give 150, but with 0
    // there and 10 conversations they give 30.
    text: (row) => meanTime(row[of], row[over] || row.chatnum),
    // Sorts by seconds, since the written-out time wouldn't sort by length.
    value: (row) => mean(row[of], row[over] || row.chatnum),
  })

const group = (title: Text, columns: Column[]): Column[] =>
  columns.map((one) => ({ ...one, group: getLngStr(title) }))

/**
 * A function, because the titles are looked up when it runs, and the language has to be loaded by
 * then.
 */
export const workloadColumns = (): Column[] => [
  ...group('string64', [
    column('chatnum', 'chatnum'),
    counted('validchatrate', 'string70', 'validchatcount'),
    counted('omissionchatrate', 'string71', 'omissionchatcount'),
    counted('delayrate', 'string72', 'delaycount'),
  ]),
  ...group('string65', [
    column('msgcount', 'msgnum'),
    column('vcount', 'vcount'),
    column('ocount', 'ocount'),
  ]),
  // What was handed out stands in `inset`, and exports have it the other way round.
  ...group('string66', [
    column('outset', 'string73', {
      width: 150,
      tip: getLngStr('string55'),
      // Text and sort value are exchanged together; with only one of them changed, the column
      // would show one number and sort by another.
      text: ({ inset }) => inset,
      value: ({ inset }) => inset,
    }),
    column('inset', 'string74', {
      width: 150,
      tip: getLngStr('string56'),
      text: ({ outset }) => outset,
      value: ({ outset }) => outset,
    }),
  ]),
  ...group('string67', [
    timed('avgchaspan', 'string75', 'string57', 'chaspan', 'timedchatnum'),
    timed('avgresponsetime', 'string76', 'string58', 'responsetime', 'answeredchatnum'),
    timed('avgtime', 'string77', 'string59', 'avgtime', 'answernum'),
    column('thirtyrsprate', 'string78', {
      width: 140,
      tip: getLngStr('string60'),
      text: ({ thirtyrspnum, chatnum }) => rate(thirtyrspnum, chatnum),
      value: ({ thirtyrspnum, chatnum }) => share(thirtyrspnum, chatnum),
    }),
  ]),
  ...group('string68', [
    column('nicenum', 'string79'),
    column('goodnum', 'string80'),
    column('normalnum', 'string81'),
    column('unvalidchatnum', 'string82'),
  ]),
  ...group('string69', [
    column('clued', 'string83', { tip: getLngStr('string61') }),
    column('cluedchatnum', 'string84', { tip: getLngStr('string62') }),
  ]),
]
