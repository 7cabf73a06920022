import { z } from 'zod'
import type { ListedAccount } from './channelAccounts'
import { text } from './schemas'

/** An account of any channel of WeChat, with what its owner enters there. */
export interface WeChatAccount extends ListedAccount {
  /** What it is, by the codes of its channel. */
  apptype: number
  /** Filled for one that was authorised on the platform's own page; token and key are then empty. */
  openappid: string
  accountid: number
  token: string
  aeskey: string
}

/** What the owner of an account that was bound by hand enters on the platform. */
export type ServerConfiguration = Pick<WeChatAccount, 'accountid' | 'appid' | 'token' | 'aeskey'>

/** The keys alone, as the first of two steps of binding answers them. */
export type ServerKeys = Pick<WeChatAccount, 'token' | 'aeskey'>

const lettersAndDigits = /^[A-Za-z0-9]+$/
const trimmed = (min: number, max: number) => text(1_000).trim().min(min).max(max)

/** Official accounts and mini programs. */
export const publicAccountForm = z.object({
  appid: text(32, 10).regex(lettersAndDigits),
  appsecret: text(500, 1).regex(lettersAndDigits),
  appname: trimmed(2, 30),
  /** The account's own id on the platform. */
  username: trimmed(10, 30),
})

/** Customer service of an enterprise, and shops. */
export const firmAccountForm = z.object({
  appid: text(30, 1).regex(lettersAndDigits),
  appname: trimmed(1, 20),
})

/** The secret of such an account. */
export const firmSecret = trimmed(1, 50)
