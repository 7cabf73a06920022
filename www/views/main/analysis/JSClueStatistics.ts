/*
 * Fetches the report on leads and turns it into chart lines, a total, table columns and export
 * heads. Requests use api.invoke, whose promise brings the answer itself, so the published object
 * needs no callbacks for them. Each whole answer is stored together with the view and channel of
 * its query, because the same row fields mean different things in different views. Row names,
 * titles and links are all decided from that stored pair.
 */
import type { z } from 'zod'
import type { LeadFigures, LeadReport, leadReportQuery, LeadRow } from '@/contract/reports/leads'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api, publish } from '@/www/common/requests/api'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { getAccesswayName } from '@/www/shared/presentation'
import { rate, share, valuesOf } from './figures'
import { endExport, reportFigures } from './report'
import { sourceName, sourceWidth, viewBehind } from './sources'

type Query = z.input<typeof leadReportQuery>
/**
 * A query may leave refertype out; a stored view always has a value, which leadReport fills in.
 */
export type LeadView = NonNullable<Query['refertype']>
/** With what the rows were asked for: their view, and the opened channel. */
type Shown = LeadReport & { view: LeadView; channel: string }

const { getLngStr } = Analysis_MultiLang

/** The report on leads, as the host calls it by name. */
publish('JSClueStatistics', { endExport })

/** What the screen shows, anew with each opening. */
export function leadReport() {
  const { shown, by, partBy } = reportFigures<Query, Shown>()
  // View and channel stand after the spread, so they win over fields of the same name in the
  // answer. A query without refertype counts as view '5', and one without accessway as '', meaning
  // that no channel is opened.
  const ask = (operation: 'cluedStatisticInit' | 'getCluedStatistic') =>
    by(async (query) => ({
      ...(await api.invoke('hostStatistic', operation, query)),
      view: query.refertype ?? '5',
      channel: query.accessway ?? '',
    }))
  return {
    shown,
    begin: ask('cluedStatisticInit'),
    load: ask('getCluedStatistic'),
    turn: partBy((query) => api.invoke('hostStatistic', 'cluedTime', query)),
  }
}

export function leadLines(points: readonly LeadFigures[]): ChartLine[] {
  // Binds the points once; values then picks one field from them, so the five lines cover the same
  // points in the same order.
  const values = valuesOf<keyof LeadFigures>(points)
  return [
    { name: getLngStr('website_1'), measure: 'visitors', values: values('visitornum') },
    { name: getLngStr('string27'), measure: 'conversations', values: values('chatnum'), right: true },
    { name: getLngStr('string193'), measure: 'further', values: values('cluedvisitornum') },
    { name: getLngStr('validchatcount'), measure: 'valid', values: values('validnum'), right: true },
    { name: getLngStr('string194'), measure: 'leads', values: values('cluednum'), right: true },
  ]
}

/**
 * The sums of these fields carry neither appname nor accessway, and that absence is how isTotal
 * knows the total row. Adding a name to leadTotal would break it.
 */
const COUNTS = ['visitornum', 'chatnum', 'cluedvisitornum', 'validnum', 'cluednum'] as const

/** Its rate is that of the sums. */
export const leadTotal = (rows: readonly LeadRow[]): LeadRow => sumOf(rows, COUNTS)

/** The heads of exports: there conversations have the name that other reports give them. */
export const leadHeads = (columns: readonly FigureColumn<LeadRow>[]) =>
  columns.map(({ field, title }) => ({ field, title: field === 'chatnum' ? getLngStr('chatnum') : title }))

/**
 * Undefined and '' differ here: a row with appname '' is an ordinary row without a name, and
 * leadRowName shows '--' for it.
 */
const isTotal = ({ appname, accessway }: LeadRow) => appname === undefined && accessway === undefined

/** The name of a row, whose kind the view tells. */
export function leadRowName(row: LeadRow, { view, channel }: Pick<Shown, 'view' | 'channel'>): string {
  // The defaults apply to the local names alone. isTotal gets the row itself, since after the
  // defaults a total could not be told from a row with empty names.
  const { appname = '', accessway = '' } = row
  if (isTotal(row)) return getLngStr('total')
  // Picks the field that names the row: accessway in view '5' while no channel is opened,
  // otherwise appname. With view '5' and channel '3', for example, appname is tested and then
  // returned as the name.
  if ((view === '5' && !channel ? accessway : appname) === '') return '--'
  if (view !== '5') return sourceName(view, appname)
  return channel ? String(appname) : getAccesswayName(accessway)
}

/**
 * Must get the view and channel stored with the rows, not those of a query still under way, or
 * names and links would not fit the rows.
 */
export const leadColumns = (found: Pick<Shown, 'view' | 'channel'>): FigureColumn<LeadRow>[] => [
  {
    field: 'accessway',
    title: getLngStr(found.view === '5' ? 'accesswayname' : 'string30'),
    width: sourceWidth(found.view),
    grows: true,
    fixed: true,
    isText: true,
    // In view '5' a channel leads further down to its accounts, but an account does not, nor does
    // an empty accessway. In other views a link needs a view behind the row's source.
    isLink: ({ appname, accessway }) =>
      found.view === '5' ? !found.channel && accessway !== '' : viewBehind(found.view, appname) !== undefined,
    text: (row) => leadRowName(row, found),
  },
  { field: 'visitornum', title: getLngStr('website_1'), width: 120, tip: getLngStr('string187') },
  { field: 'chatnum', title: getLngStr('string27'), width: 120, tip: getLngStr('string188') },
  { field: 'cluedvisitornum', title: getLngStr('string193'), width: 160, tip: getLngStr('string189') },
  { field: 'validnum', title: getLngStr('validchatcount'), width: 130, tip: getLngStr('string190') },
  { field: 'cluednum', title: getLngStr('string194'), width: 130, tip: getLngStr('string191') },
  {
    field: 'validchatrate',
    title: getLngStr('validchatrate'),
    width: 125,
    tip: getLngStr('string192'),
    // Text and value take the same two counts in the same order, so that what is shown agrees with
    // the number behind it: 3 valid of 12 is a quarter in both.
    text: ({ validnum, chatnum }) => rate(validnum, chatnum),
    value: ({ validnum, chatnum }) => share(validnum, chatnum),
  },
]
