import { z } from 'zod'
import type { ChannelAccount } from '../channelAccounts'
import { text } from '../schemas'
import { reportSearch, reportType, serviceReport } from './query'

export const ratingQuery = serviceReport.extend({
  /** `scoretags`: texts of the tags that visitors chose; each stands for its tag in every language. */
  search: reportSearch.extend({ scoretags: z.array(text(200)).max(1_000).optional() }),
  type: reportType,
})
export type RatingQuery = z.output<typeof ratingQuery>

export interface RatingPoint {
  /** "MM-DD", "MM-DD hh:00" or the number of the week. */
  time: string
  goodnum: number
  badnum: number
}

export interface AgentRatings {
  operatorid: number
  /** 0 for AI employees. */
  groupid: number
  chatnum: number
  validchatcount: number
  /** Invitations that the agent sent by hand. */
  invitescore: number
  scorenum: number
  goodnum: number
  badnum: number
}

export interface RatingReport {
  list: RatingPoint[]
  list2: AgentRatings[]
  /** How often visitors chose a tag, by its text; the most chosen first. */
  tags: { tagid: string; count: number }[]
  /** The company's setting for ratings as it is stored, for the choice of its tags. */
  evatset: string
  thirds: ChannelAccount[]
}
