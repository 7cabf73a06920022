import { z } from 'zod'
import { flag, text } from './schemas'

/** The agent's card, as the personal settings save it. */
export const accountCard = z.object({
  friendlyname: text(100),
  signature: text(500),
  mobile: text(50),
  tel: text(50),
  email: text(100),
  qq: text(20),
  weixin: text(100),
})
export type AccountCard = z.infer<typeof accountCard>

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
export const systemSettingRecord = z.object({
  paramname: text(64, 1),
  paramvalue: text(200_000),
  lng: text(16),
})
export type SystemSettingRecord = z.infer<typeof systemSettingRecord>

/** The agent's own replies, each as the JSON text of its record, empty when never saved. */
export interface PersonalAutoReply {
  oautoreply: string
  oleavereply: string
}
