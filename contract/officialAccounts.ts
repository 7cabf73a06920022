import type { ListedAccount } from './channelAccounts'

/** `apptype` of an official account. */
export const officialAccountType = { service: 1, subscription: 2 } as const

/** An official account, with what its owner enters on the platform. */
export interface OfficialAccount extends ListedAccount {
  /** See `officialAccountType`. */
  apptype: number
  /** How the platform has verified it; -1 for not at all. */
  verify_type_info: number
  /** Filled for one that was authorised on the platform's own page. */
  openappid: string
  accountid: number
  token: string
  aeskey: string
}
