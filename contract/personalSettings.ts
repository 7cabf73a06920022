import { z } from 'zod'
import { cardLimits, type AccountCard } from './accountCard'
import { flag, jsonText, text } from './schemas'

/** The agent's card, as the personal settings save it. */
export const accountCard = z.object({
  friendlyname: text(cardLimits.friendlyname),
  signature: text(cardLimits.signature),
  mobile: text(cardLimits.mobile),
  tel: text(cardLimits.tel),
  email: text(cardLimits.email),
  qq: text(cardLimits.qq),
  weixin: text(cardLimits.weixin),
}) satisfies z.ZodType<AccountCard>

export const generalSettings = z.object({
  autologin: flag,
  language: z.enum(['cn', 'big5', 'en', 'kr', 'th', 'vi']),
  fastReplyInitState: flag,
  fastReplyDbClickSend: z.enum(['0', '1']),
  fastReplyQuoteWay: z.enum(['0', '1']),
  displayInputState: flag,
})
export type GeneralSettings = z.infer<typeof generalSettings>

/** One row of settings, read by name; `lng` is "none" or a visitor language. */
const systemSettingRecord = z.object({
  paramname: text(64, 1),
  paramvalue: text(200_000),
  lng: text(16),
})
export type SystemSettingRecord = z.infer<typeof systemSettingRecord>

const welcomeMessage = z.object({
  enable: flag,
  content: text(),
  /** Texts of single channels; that of the web is markup. */
  customs: z.array(z.object({ accessway: text(8, 1), content: text(100_000) })).optional(),
})
export type WelcomeMessage = z.infer<typeof welcomeMessage>

/** What answers a visitor while the agent is away, by the reason. */
const awayReplies = z.object({ meeting: text(), dining: text(), rest: text(), other: text() })
export type AwayReplies = z.infer<typeof awayReplies>

const ownReply = <const Name extends string>(paramname: Name, form: z.ZodType) =>
  systemSettingRecord.extend({
    paramname: z.literal(paramname),
    paramvalue: jsonText(form).transform((record) => JSON.stringify(record)),
  })

/** Conversations read these records as they begin, so that a broken one must not be stored. */
export const ownReplyRecord = z.discriminatedUnion('paramname', [
  ownReply('oautoreply', welcomeMessage),
  ownReply('oleavereply', awayReplies),
])

/** The agent's own replies, each as the JSON text of its record, empty when never saved. */
export interface PersonalAutoReply {
  oautoreply: string
  oleavereply: string
}
