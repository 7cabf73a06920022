import { z } from 'zod'
import type { ChannelAccount } from '../channelAccounts'
import { reportPeriod, reportSearch } from './query'

export const customerQuery = z.object({ ...reportPeriod, search: reportSearch })
export type CustomerQuery = z.output<typeof customerQuery>

/** How many people had a conversation: all, and those of each kind. */
export interface PeopleReceived {
  chatnum: number
  newvisitor: number
  newcustomer: number
  oldvisitor: number
  oldcustomer: number
}

export interface PeoplePoint extends PeopleReceived {
  /** "MM-DD". */
  time: string
}

export interface AccountPeople extends PeopleReceived {
  /** The code of the account's channel. */
  accessway: number
  appid: string
  /** Never empty, also where the account is no longer bound. */
  appname: string
}

export interface CustomerReport {
  list: PeoplePoint[]
  /** The accounts of the busiest channel first. */
  list2: AccountPeople[]
  /** The accounts that are bound today, for the choice of channels. */
  thirds: ChannelAccount[]
}
