/*
 * Asks the host for the figures on the site's visitors and turns them into chart lines, table
 * columns and a total row. A request goes out inside `after`, and its answer comes back through
 * the callback published with the matching `arrive`. The opening request and later loads share one
 * such pair, while a change of the trend alone has its own. The view that was asked for travels
 * with the answer, because the columns need it to name, size and link the sources.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { SourceView } from '@/contract/reports/sources'
import type { WebReport, webReportQuery, WebSourceRow, WebTrendPoint } from '@/contract/reports/web'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api, publish } from '@/www/common/requests/api'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { countAndRate, mean, rate, share, valuesOf } from './figures'
import { endExport, reportFigures } from './report'
import { sourceName, sourceWidth, viewBehind } from './sources'

type Query = z.input<typeof webReportQuery>
/** With the view that the rows were asked for. */
type Shown = WebReport & { view: SourceView }

const { getLngStr } = Analysis_MultiLang
/**
 * Stands outside `webReport`, because the callbacks are published once while the screen can open
 * again and again.
 */
const whole = answersInTurn<CodeAndFields<WebReport>>()
const trend = answersInTurn<CodeAndFields<Pick<WebReport, 'list'>>>()

/** The report on the visitors of the company's site, as the host calls it by name. */
publish('JSWebsite', {
  getWebChatStatisticCallback: whole.arrive,
  webChatTimeCallback: trend.arrive,
  endExport,
})

/** What the screen shows, anew with each opening. */
export function webReport() {
  const { shown, by, partBy } = reportFigures<Query, Shown>()
  // Both operations wait on `whole`, so the answers to both have to come by
  // `getWebChatStatisticCallback`. The view is taken from the query that was sent, and it follows
  // the spread, so the rows keep the view they belong to.
  const ask = (operation: 'webChatStatisticInit' | 'getWebChatStatistic') =>
    by(async (query) => ({
      ...(await whole.after(() => api.send('hostStatistic', operation, query))),
      view: query.refertype ?? '',
    }))
  return {
    shown,
    begin: ask('webChatStatisticInit'),
    load: ask('getWebChatStatistic'),
    turn: partBy((query) => trend.after(() => api.send('hostStatistic', 'webChatTime', query))),
  }
}

export function webLines(points: readonly WebTrendPoint[]): ChartLine[] {
  // Takes the points first and the field afterwards: points with `chatnum` 3 and 5 give [3, 5] for
  // 'chatnum'.
  const values = valuesOf<'visitornum' | 'chatnum' | 'viewnum' | 'visittimes'>(points)
  return [
    { name: getLngStr('string26'), measure: 'visitors', values: values('visitornum') },
    { name: getLngStr('string27'), measure: 'conversations', values: values('chatnum'), right: true },
    { name: getLngStr('string28'), measure: 'views', values: values('viewnum') },
    { name: getLngStr('string29'), measure: 'further', values: values('visittimes'), right: true },
  ]
}

/**
 * What a rate or average is worked out from has to be here too, or the total row would lack it:
 * `onlyvisitnum` has no column of its own, but 'junmrate' reads it.
 */
const COUNTS = [
  'visitornum',
  'newvisitornum',
  'visittimes',
  'viewnum',
  'chatnum',
  'validchatcount',
  'omissionchatcount',
  'vcount',
  'ocount',
  'invitescore',
  'scorenum',
  'goodnum',
  'badnum',
  'onlyvisitnum',
] as const

/** Its rates and averages are those of the sums. */
export const webTotal = (rows: readonly WebSourceRow[]): WebSourceRow => ({
  title: '',
  ...sumOf(rows, COUNTS),
})

/**
 * Takes only fields of `COUNTS`, so a plain count can't get a column without also getting a sum in
 * the total row.
 */
const count = (field: (typeof COUNTS)[number], title: string, width = 110) => ({ field, title, width })

/** So many of a row's conversations, with their share; sorted by their number. */
const counted = (
  field: string,
  title: string,
  of: 'scorenum' | 'goodnum' | 'badnum',
): FigureColumn<WebSourceRow> => ({
  field,
  title,
  width: 150,
  // 12 of 40 conversations read "12 / 30.00%"; a row without conversations gets 0.00%.
  text: (row) => countAndRate(row[of], row.chatnum),
  value: (row) => row[of],
})

/**
 * The columns hold the view and `totalvisitor` of the report they were built from, so a new report
 * needs new columns.
 */
export const webColumns = ({ view, totalvisitor }: Shown): FigureColumn<WebSourceRow>[] => [
  {
    field: 'accessway',
    title: getLngStr('string30'),
    width: sourceWidth(view),
    grows: true,
    fixed: true,
    isText: true,
    isLink: ({ title }) => !!viewBehind(view, title),
    // `webTotal` sets the title that is matched here, which is how its row gets the label of the
    // total.
    text: ({ title }) => (title === '' ? getLngStr('total') : sourceName(view, title)),
  },
  count('visitornum', getLngStr('string26')),
  count('newvisitornum', getLngStr('string31')),
  count('visittimes', getLngStr('string29')),
  count('viewnum', getLngStr('string28')),
  {
    field: 'avgviewnum',
    title: getLngStr('string32'),
    width: 130,
    // Rounded down: 7 views by 2 visitors show 3.
    text: ({ viewnum, visitornum }) => mean(viewnum, visitornum),
    // Sorts by the unrounded ratio, so 7 views by 2 visitors (350) stand apart from 3 views by 1
    // (300), though both show 3.
    value: ({ viewnum, visitornum }) => share(viewnum, visitornum),
  },
  count('chatnum', getLngStr('string27')),
  count('validchatcount', getLngStr('validchatcount')),
  {
    field: 'validchatrate',
    title: getLngStr('validchatrate'),
    width: 120,
    text: ({ validchatcount, chatnum }) => rate(validchatcount, chatnum),
    value: ({ validchatcount, chatnum }) => share(validchatcount, chatnum),
  },
  count('omissionchatcount', getLngStr('omissionchatcount')),
  count('vcount', getLngStr('vcount')),
  count('ocount', getLngStr('ocount')),
  count('invitescore', getLngStr('string33'), 180),
  counted('scorepercent', getLngStr('string34'), 'scorenum'),
  counted('goodpercent', getLngStr('string35'), 'goodnum'),
  counted('badpercent', getLngStr('string36'), 'badnum'),
  {
    field: 'junmrate',
    title: getLngStr('string37'),
    width: 110,
    text: ({ onlyvisitnum, visittimes }) => rate(onlyvisitnum, visittimes),
    value: ({ onlyvisitnum }) => onlyvisitnum,
  },
  {
    field: 'rourcepercent',
    title: getLngStr('string38'),
    width: 110,
    // The whole is the report's own `totalvisitor`, not the sum of the rows: 30 of 120 read
    // "25.00%".
    text: ({ visitornum }) => rate(visitornum, totalvisitor),
    // Each row is divided by the same whole, so the number of visitors sorts like the share.
    value: ({ visitornum }) => visitornum,
  },
]
