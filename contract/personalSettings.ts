import { z } from 'zod'
import { cardLimits, type AccountCard } from './accountCard'
import { text } from './schemas'
import { withoutTurns } from './text/names'
import type { SettingValue } from './settings'

/** The agent's card, as the personal settings save it. */
export const accountCard = z.object({
  friendlyname: text(cardLimits.friendlyname).transform(withoutTurns),
  signature: text(cardLimits.signature),
  mobile: text(cardLimits.mobile),
  tel: text(cardLimits.tel),
  email: text(cardLimits.email),
  qq: text(cardLimits.qq),
  weixin: text(cardLimits.weixin),
}) satisfies z.ZodType<AccountCard>

export type GeneralSettings = SettingValue<'generalsettings'>
export type WelcomeMessage = SettingValue<'oautoreply'>
export type AwayReplies = SettingValue<'oleavereply'>

/** The agent's own replies, each as the JSON text of its record, empty when never saved. */
export interface PersonalAutoReply {
  oautoreply: string
  oleavereply: string
}
