import { z } from 'zod'
import { contentType } from './enums'
import { LONGEST_TITLE, MOST_RECIPIENTS } from './massSends'
import { jsonText, numeric, text, url } from './schemas'
import { day, pageOfList, phoneNumber, provider } from './whatsAppRequests'

// What pages ask about mass sends.

const word = text(100).transform((value) => value.trim())

export const massSendQuery = z.object({
  ...pageOfList,
  /** -1 for all. */
  state: numeric,
  /** An agent; empty for all. */
  creator: z.union([z.literal('').transform(() => undefined), numeric]),
  create_start: day,
  create_end: day,
  name: word,
  /** Those with one template alone, or from one number. */
  tempid: numeric.optional(),
  appid: text(64).optional(),
})
export type MassSendQuery = z.output<typeof massSendQuery>

export const memberQuery = z.object({
  ...pageOfList,
  appid: text(64),
  massid: numeric,
  /** The places of a list of choices, and no states of members. */
  state: numeric,
  name: word,
})
export type MemberQuery = z.output<typeof memberQuery>

const recipients = z
  .array(phoneNumber)
  .transform((numbers) => [...new Set(numbers)])
  .pipe(z.array(z.string()).min(1).max(MOST_RECIPIENTS))

const content = z.object({
  tempid: numeric,
  param: z.record(text(64, 1), url).default({}),
  filename: text(255).optional(),
  quickreply: z
    .array(z.object({ type: numeric.pipe(z.literal([0, 1])), content: url.min(1) }))
    .max(10)
    .default([]),
})

export const massSend = z.object({
  title: text()
    .transform((title) => title.trim())
    .pipe(text(LONGEST_TITLE, 1)),
  appid: phoneNumber,
  appname: text(1_000),
  openappid: text(64),
  platform: provider,
  sendertype: z.literal(1),
  sendercontent: jsonText(recipients),
  contenttype: z.literal(contentType.template),
  content: jsonText(content),
  /** Without it the task goes out at once. */
  sendtime: numeric.optional(),
})
export type MassSend = z.output<typeof massSend>

export const changedMassSend = massSend.extend({ id: numeric })

/** The number as it is typed, and the calling code that goes before it. */
export const testSend = z.object({
  phone: text(15).regex(/^\d+$/),
  code: text(8).regex(/^\+\d+$/),
  mass: massSend,
})
