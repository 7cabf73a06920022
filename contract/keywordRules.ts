import { z } from 'zod'
import type { Flag } from './sharedConfig'
import { json, numeric, text } from './schemas'

/** What LINE accounts and Telegram bots answer by themselves when a message holds a keyword. */
export interface KeywordRule {
  id: number
  appid: string
  title: string
  /** Joined by commas. */
  keywords: string
  /** 0: the message is the keyword, 1: it contains it. */
  match: Flag
  /** A list of contents, as JSON text. */
  content: string
  /** 0: all contents are sent, 1: one at random. */
  replytype: Flag
  /** 0: the rule is on. */
  status: Flag
}

const bit = numeric.pipe(z.literal([0, 1]))
const rule = z.object({
  appid: text(64, 1),
  title: text(100, 1),
  keywords: text(10_000, 1),
  match: bit,
  content: json,
  replytype: bit,
  /** What is read as `status`. */
  state: bit,
})

export const newKeywordRule = rule.extend({ id: z.literal(0) })
/** Only the fields that change. */
export const changedKeywordRule = rule.partial().extend({ id: numeric })
export const namedKeywordRule = z.object({ id: numeric })

export interface KeywordRulePage {
  list: KeywordRule[]
  /** Of all pages. */
  count: number
}
