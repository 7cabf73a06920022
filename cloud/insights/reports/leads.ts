/*
 * Counts visitors, conversations and leads twice for one query: along time, and in rows. The view
 * `5` has rows by channel, or by account once a channel is opened; the other views have rows by
 * source. Both counts take their limits from `wantedIn`, so the trend fits the rows below it.
 */
import type { LeadFigures, LeadPoint, LeadReport, LeadReportQuery, LeadRow } from '@/contract/reports/leads'
import { chatTrend, countChatsBy } from '@/cloud/conversations/figures/chats'
import { unitOf } from '@/cloud/conversations/figures/periods'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'
import { countBySource, fromSources } from './sources'

/**
 * The type below follows from this list, so a figure taken out here fails to compile in
 * `figuresOf`.
 */
const figures = ['visitors', 'chats', 'leadVisitors', 'valid', 'leads'] as const
type Counted = Record<(typeof figures)[number], number>

const figuresOf = ({ visitors, chats, leadVisitors, valid, leads }: Counted): LeadFigures => ({
  visitornum: visitors,
  chatnum: chats,
  cluedvisitornum: leadVisitors,
  validnum: valid,
  cluednum: leads,
})

/**
 * The channel is kept out of `wantedBy`, and counts in view `5` alone; the other views are set to
 * the web by `fromSources`. As a string, `'0'` is truthy, so channel 0 still narrows.
 */
function wantedIn({ refertype, accessway, ...query }: LeadReportQuery) {
  const wanted = wantedBy(query)
  if (refertype !== '5') return fromSources(wanted, refertype)
  return { ...wanted, ...(accessway && { channels: [Number(accessway)] }) }
}

/** All visitors, or those alone who came in the opened way. */
export const leadTrend = (store: Store, query: LeadReportQuery): LeadPoint[] =>
  chatTrend(store, figures, wantedIn(query), unitOf(query.type)).map((point) => ({
    time: point.time,
    ...figuresOf(point),
  }))

function rowsOf(store: Store, query: LeadReportQuery): LeadRow[] {
  const { refertype: view, accessway } = query
  const wanted = wantedIn(query)
  if (view !== '5')
    return countBySource(store, view, figures, wanted).map((row) => ({
      appname: row.source,
      ...figuresOf(row),
    }))
  if (!accessway)
    return countChatsBy(store, 'channel', figures, wanted).map((row) => ({
      accessway: row.accessway,
      ...figuresOf(row),
    }))
  // In these rows `accessway` carries the id of the account, not a channel number.
  return countChatsBy(store, 'account', figures, wanted).map((row) => ({
    appname: row.appname,
    accessway: row.appid,
    ...figuresOf(row),
  }))
}

/** How many visitors left a lead, by channel, account, way of coming or page. */
export const leadReport = (store: Store, query: LeadReportQuery): LeadReport => ({
  list: leadTrend(store, query),
  list2: rowsOf(store, query).slice(0, 100),
})
