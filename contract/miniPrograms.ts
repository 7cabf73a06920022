import { z } from 'zod'
import { accessway } from './enums'
import { publicAccountForm } from './weChatAccounts'

/** `apptype` of a mini program: how it was bound. */
export const miniProgramType = { byHand: 1, authorised: 2 } as const

export const miniProgramForm = publicAccountForm.extend({
  kind: z.literal(accessway.wxopen),
  apptype: z.literal(miniProgramType.byHand),
})
export type MiniProgramForm = z.infer<typeof miniProgramForm>
