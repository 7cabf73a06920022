import { z } from 'zod'
import type { ChannelAccount } from '../channelAccounts'
import { text } from '../schemas'
import { trended } from './query'

/** `accessway` is the channel that the agent has opened. */
export const channelReportQuery = z.object({ ...trended, accessway: text(10).default('') })
export type ChannelReportQuery = z.output<typeof channelReportQuery>

export interface ChannelPoint {
  /** "MM-DD", "MM-DD hh:00" or the number of the week. */
  time: string
  chatcount: number
  msgcount: number
}

export interface ChannelRow {
  /** The channel's code; once one is opened, the `appid` of its account. */
  accessway: number | string
  chatnum: number
  validchatcount: number
  omissionchatcount: number
  vcount: number
  ocount: number
  /** Of all that are over together, in seconds, and how many of them have lasted. */
  chaspan: number
  timedchatnum: number
}

export interface ChannelReport {
  list: ChannelPoint[]
  list2: ChannelRow[]
  /** Only of an opened channel. */
  thirds?: Pick<ChannelAccount, 'appid' | 'appname'>[]
}
