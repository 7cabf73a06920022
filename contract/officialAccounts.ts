import { z } from 'zod'
import { text } from './schemas'
import { publicAccountForm, type WeChatAccount } from './weChatAccounts'

/** `apptype` of an official account. */
export const officialAccountType = { service: 1, subscription: 2 } as const

export interface OfficialAccount extends WeChatAccount {
  /** How the platform has verified it; -1 for not at all. */
  verify_type_info: number
}

export const officialAccountForm = publicAccountForm.extend({
  apptype: z.literal(['1', '2']),
  /** Its WeChat id. */
  alias: text(200),
})
export type OfficialAccountForm = z.infer<typeof officialAccountForm>
