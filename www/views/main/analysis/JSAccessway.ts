/*
 * Asks the host for the channel report and describes its table. Requests go out with api.send, and
 * the answers come back through the published callbacks, which answersInTurn joins to the waiting
 * requests. The screen calls begin or load for the whole report and turn for the trend list alone,
 * and reads the outcome from shown. Columns and total row work on the same sums, so derived
 * figures are computed from counts and never added up.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { channelReportQuery, ChannelReport, ChannelRow } from '@/contract/reports/channels'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api, publish } from '@/www/common/requests/api'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { getAccesswayName } from '@/www/shared/presentation'
import { mean, meanTime, rate, share } from './figures'
import { endExport, reportFigures } from './report'

/**
 * The input side of the schema, before parsing: what the schema fills in by default may be left
 * out here.
 */
type Query = z.input<typeof channelReportQuery>

const { getLngStr } = Analysis_MultiLang
/**
 * Both begin and load wait on this one, as their answers arrive through the same callback. The
 * trend has its own, so the two kinds of answer do not mix.
 */
const whole = answersInTurn<CodeAndFields<ChannelReport>>()
const trend = answersInTurn<CodeAndFields<Pick<ChannelReport, 'list'>>>()

/** The report on channels, as the host calls it by name. */
publish('JSAccessway', {
  statisticInitCallback: whole.arrive,
  getChatAccesswayTimeCallback: trend.arrive,
  endExport,
})

/** What the screen shows, anew with each opening. */
export function channelReport() {
  const { shown, by, partBy } = reportFigures<Query, ChannelReport>()
  // The send is wrapped in a function, which leaves it to after when the request goes out.
  const ask = (operation: 'chatAccesswayStatisticInit' | 'getChatAccesswayStatistic') =>
    by((query) => whole.after(() => api.send('hostStatistic', operation, query)))
  return {
    shown,
    begin: ask('chatAccesswayStatisticInit'),
    load: ask('getChatAccesswayStatistic'),
    turn: partBy((query) => trend.after(() => api.send('hostStatistic', 'getChatAccesswayTime', query))),
  }
}

const FIGURES = [
  'chatnum',
  'validchatcount',
  'omissionchatcount',
  'vcount',
  'ocount',
  'chaspan',
  'timedchatnum',
] as const

/** Its rates and averages are those of the sums. */
export const channelTotal = (rows: readonly ChannelRow[]): ChannelRow => ({
  accessway: '',
  ...sumOf(rows, FIGURES),
})

/** Inside an opened channel its accounts, without a way further down. */
export const channelColumns = ({ thirds }: Pick<ChannelReport, 'thirds'>): FigureColumn<ChannelRow>[] => [
  {
    field: 'accessway',
    title: getLngStr('accesswayname'),
    width: 220,
    grows: true,
    fixed: true,
    isText: true,
    isLink: !thirds,
    // The empty accessway marks the total row made by channelTotal, so it is tested before any
    // lookup. With thirds the accessway holds an account's appid instead of a channel, and one
    // that matches no account shows '--'.
    text({ accessway }) {
      if (accessway === '') return getLngStr('total')
      if (!thirds) return getAccesswayName(accessway)
      return thirds.find(({ appid }) => appid === accessway)?.appname ?? '--'
    },
  },
  { field: 'chatnum', title: getLngStr('totalchatnum'), width: 120 },
  { field: 'validchatcount', title: getLngStr('validchatcount'), width: 120 },
  {
    field: 'validchatrate',
    title: getLngStr('validchatrate'),
    width: 120,
    // Works for the total as well: 30 valid of 40 and 10 of 60 give 40 of 100, not the mean of 75%
    // and 17%.
    text: ({ validchatcount, chatnum }) => rate(validchatcount, chatnum),
    value: ({ validchatcount, chatnum }) => share(validchatcount, chatnum),
  },
  { field: 'omissionchatcount', title: getLngStr('omissionchatcount'), width: 120 },
  { field: 'vcount', title: getLngStr('vcount'), width: 120 },
  { field: 'ocount', title: getLngStr('ocount'), width: 120 },
  {
    field: 'avgchaspan',
    title: getLngStr('avgtime'),
    width: 140,
    // Divides by the timed conversations, or by the whole count where that is 0 or missing. A
    // chaspan of 600 with 4 timed of 5 gives 150 seconds; with 0 timed it gives 120. The value
    // below must use the same divisor.
    text: ({ chaspan, timedchatnum, chatnum }) => meanTime(chaspan, timedchatnum || chatnum),
    value: ({ chaspan, timedchatnum, chatnum }) => mean(chaspan, timedchatnum || chatnum),
  },
]
