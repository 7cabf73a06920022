import { z } from 'zod'
import { json, numeric, text } from './schemas'

/**
 * What an automatic reply answers. In WeChat's customer service and on short-video channels the first kind welcomes who
 * enters the chat.
 */
export const replyKind = { followed: 1, keyword: 2, received: 3, location: 4, comment: 5 } as const
export type ReplyKind = (typeof replyKind)[keyof typeof replyKind]

/** The most replies of a kind that one account has. */
export const MOST_FOLLOWED = 3
export const MOST_RECEIVED = 10
/** The same for short-video accounts: of those that welcome, and of those that answer messages. */
export const MOST_VIDEO_REPLIES = 3

/** Stands in a text for the customer's name. */
export const NICKNAME_MARK = '#nickname#'

/** How many seconds a reply can wait. */
export const LONGEST_DELAY = 30

const bit = numeric.pipe(z.literal([0, 1]))

/** An automatic reply of a WeChat channel, as its pages keep it. */
const fields = {
  isopen: bit,
  /** One content, or for keywords a list of them, as JSON text. Each page has codes of its own for what it holds. */
  content: json,
  rule_name: text(100),
  /** Joined by commas. */
  keyword: text(10_000),
  /** 0: the message is the keyword, 1: it contains it. */
  mode: bit,
  /** 0: all contents are sent, 1: one at random. */
  replytype: bit,
  /** "1,7" are Monday and Sunday. */
  weektime: z.string().regex(/^([1-7](,[1-7])*)?$/),
  /** [{ starttime: "09:00", endtime: "18:00" }] as JSON text. */
  replytime: text(2_000),
  /** Seconds after which it is given. */
  delay: numeric.pipe(z.int().min(0).max(LONGEST_DELAY)),
}

/** A time of day in which a reply is given; an end before its start is one of the next day. */
export interface ReplyPeriod {
  starttime: string
  endtime: string
}

const period = z.object({ starttime: text(5, 1), endtime: text(5, 1) })

/** The periods of a rule, without those that lack an end; none in a text that holds no such list. */
export function periodsOf(replytime: string): ReplyPeriod[] {
  try {
    return z
      .array(z.unknown())
      .parse(JSON.parse(replytime))
      .flatMap((one) => period.safeParse(one).data ?? [])
  } catch {
    return []
  }
}

const kind = numeric.pipe(z.literal(Object.values(replyKind)))
const appid = text(64, 1)
const id = numeric

export const newReplyRule = z
  .object({ appid, kind, ...fields })
  .partial()
  .required({ appid: true, kind: true, content: true })
/** Only the fields that change. */
export const changedReplyRule = z
  .object({ id, appid, ...fields })
  .partial()
  .required({ id: true, appid: true })
export const namedReplyRule = z.object({ id, appid })
export const wantedReplyRules = z.object({
  appid,
  kind,
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(100)),
})

export type NewReplyRule = z.input<typeof newReplyRule>
export interface ReplyRule extends Required<z.output<typeof newReplyRule>> {
  id: number
}

export interface ReplyRulePage {
  list: ReplyRule[]
  /** Of all pages. */
  count: number
  page: number
  size: number
}
