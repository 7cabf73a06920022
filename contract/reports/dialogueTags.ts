import { z } from 'zod'
import type { ChannelAccount } from '../channelAccounts'
import { reportPeriod, reportSearch } from './query'

export const dialogueTagQuery = z.object({ ...reportPeriod, search: reportSearch })
export type DialogueTagQuery = z.output<typeof dialogueTagQuery>

export interface DialogueTagRow {
  tagid: number
  tagname: string
  color: string
  /** The weight of its word among the popular ones. */
  sumchatcount: number
  chatnum: number
  validchatcount: number
  omissionchatcount: number
  vcount: number
  ocount: number
}

export interface DialogueTagReport {
  /** The most used first. */
  list: DialogueTagRow[]
  /** The company's accounts, for the choice of channels. */
  thirds: ChannelAccount[]
}
