import { z } from 'zod'
import type { AnswerForm } from './answers'
import { accessway } from './enums'
import { text } from './schemas'

const { web, mp, wxopen, wxkefu, douyin, wxshop, xiaohongshu, kuaishou } = accessway
const { messenger, whatsapp, telegram, line } = accessway

/** The channels whose accounts companies keep in the hub, in its order. */
export const hubChannels: readonly number[] = [
  web,
  mp,
  wxopen,
  wxkefu,
  douyin,
  wxshop,
  xiaohongshu,
  kuaishou,
  messenger,
  whatsapp,
  telegram,
  line,
]

/** An account of a channel that the company bound. */
export interface ChannelAccount {
  appid: string
  appname: string
  /** The channel's code. */
  kind: number
}

/** How much of each kind the company bound. */
export interface BoundCounts {
  list: { kind: number; count: number }[]
  /** Apps of outside tools. */
  appstore: { authcount: number }
}

/** An account as the page of its channel lists it. */
export interface ListedAccount extends Omit<ChannelAccount, 'kind'> {
  /** Empty where the platform gave none. */
  appavatar: string
  createtime: number
}

export const accountQuery = z.object({
  /** Part of the name. */
  appname: text(100),
  page: z.int().min(1),
  size: z.int().min(1).max(200),
})
export type AccountQuery = z.infer<typeof accountQuery>

/** A page of a channel's accounts: how many there are, and the rows. */
export interface AccountPage<Account = ListedAccount> extends Pick<AccountQuery, 'page' | 'size'> {
  Item1: number
  Item2: Account[]
}

/** What the switcher above an account's pages offers. */
export type OfferedAccount = Omit<ListedAccount, 'createtime'>

export const appid = text(64, 1)

/**
 * The same answer with the reason for a refusal in `description`. Some channels have codes of their own there:
 * `whyNotBound(codeOnly(1), { 1026: '1017' })`.
 */
export function whyNotBound<Result, Answer extends object>(
  form: AnswerForm<Result, [Answer]>,
  codes: Record<number, string> = {},
): AnswerForm<Result, [Answer & { description?: string }]> {
  return {
    ok: form.ok,
    failed: (code, details, args) =>
      form.failed(code, { description: codes[code] ?? String(code), ...details }, args),
  }
}
