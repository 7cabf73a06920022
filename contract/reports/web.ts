import { z } from 'zod'
import { trended } from './query'
import { sourceView } from './sources'

export const webReportQuery = z.object({ ...trended, refertype: sourceView.default('') })
export type WebReportQuery = z.output<typeof webReportQuery>

export interface WebTrendPoint {
  /** "MM-DD", "MM-DD hh:00" or the number of the week. */
  time: string
  visitornum: number
  chatnum: number
  viewnum: number
  visittimes: number
}

export interface WebSourceRow {
  /** The number of a way or an engine, or an address. */
  title: number | string
  visitornum: number
  newvisitornum: number
  visittimes: number
  viewnum: number
  chatnum: number
  validchatcount: number
  omissionchatcount: number
  vcount: number
  ocount: number
  invitescore: number
  scorenum: number
  goodnum: number
  badnum: number
  /** Conversations that were opened and left without a word. */
  onlyvisitnum: number
}

export interface WebReport {
  /** The whole of which the visitors of each row are a part. */
  totalvisitor: number
  list: WebTrendPoint[]
  list2: WebSourceRow[]
}
