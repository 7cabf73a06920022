import { z } from 'zod'
import type { ListedAccount } from './channelAccounts'
import { text } from './schemas'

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

/** What the owner of an account that was bound by hand enters on the platform. */
export type ServerConfiguration = Pick<OfficialAccount, 'accountid' | 'appid' | 'token' | 'aeskey'>

const lettersAndDigits = /^[A-Za-z0-9]+$/
const trimmed = (min: number, max: number) => text(1_000).trim().min(min).max(max)

export const officialAccountForm = z.object({
  apptype: z.literal(['1', '2']),
  appid: text(32, 10).regex(lettersAndDigits),
  appsecret: text(500, 1).regex(lettersAndDigits),
  appname: trimmed(2, 30),
  /** The account's own id on the platform. */
  username: trimmed(10, 30),
  /** Its WeChat id. */
  alias: text(200),
})
export type OfficialAccountForm = z.infer<typeof officialAccountForm>
