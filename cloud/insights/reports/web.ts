import type { WebReport, WebReportQuery, WebTrendPoint } from '@/contract/reports/web'
import { chatTrend } from '@/cloud/conversations/figures/chats'
import { unitOf } from '@/cloud/conversations/figures/periods'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'
import { countBySource, fromSources } from './sources'

/** With the table's most rows, of which some sites have more pages than anybody reads. */
const MOST = 100

/** The visitors of the company's site; of an opened way of coming those alone who came by it. */
export const webTrend = (store: Store, query: WebReportQuery): WebTrendPoint[] =>
  chatTrend(
    store,
    ['visitors', 'chats', 'pageViews', 'visits'],
    fromSources(wantedBy(query), query.refertype),
    unitOf(query.type),
  ).map(({ time, visitors, chats, pageViews, visits }) => ({
    time,
    visitornum: visitors,
    chatnum: chats,
    viewnum: pageViews,
    visittimes: visits,
  }))

/** Where the visitors of the company's site came from, and what became of them. */
export function webReport(store: Store, query: WebReportQuery): WebReport {
  const wanted = wantedBy(query)
  const { refertype: view } = query
  const rows = countBySource(
    store,
    view,
    [
      'visitors',
      'newcomers',
      'visits',
      'pageViews',
      'chats',
      'valid',
      'missed',
      'visitorMessages',
      'agentMessages',
      'invitations',
      'ratings',
      'satisfied',
      'dissatisfied',
      'bounces',
    ],
    wanted,
  )
  // Who came in several ways stands in several rows: only all of them together make a whole. The links and the engines
  // are parts of the same whole as the ways that were opened for them.
  const whole = view === '1' || view === '2' ? countBySource(store, '0', ['visitors'], wanted) : rows
  return {
    totalvisitor: whole.reduce((sum, { visitors }) => sum + visitors, 0),
    list: webTrend(store, query),
    list2: rows.slice(0, MOST).map((row) => ({
      title: row.source,
      visitornum: row.visitors,
      newvisitornum: row.newcomers,
      visittimes: row.visits,
      viewnum: row.pageViews,
      chatnum: row.chats,
      validchatcount: row.valid,
      omissionchatcount: row.missed,
      vcount: row.visitorMessages,
      ocount: row.agentMessages,
      invitescore: row.invitations,
      scorenum: row.ratings,
      goodnum: row.satisfied,
      badnum: row.dissatisfied,
      onlyvisitnum: row.bounces,
    })),
  }
}
