import { z } from 'zod'
import { text } from './schemas'
import { type NumberHealth, type WhatsAppSender } from './whatsApp'
import { phoneNumber } from './whatsAppRequests'
import type { WhatsAppTemplate } from './whatsAppTemplates'

const words = text(200).transform((value) => value.trim())

/** What somebody does on the page that stands in for WhatsApp's provider and for a customer's phone. */
export const whatsAppAct = z.discriminatedUnion('name', [
  /** Judges a business number. */
  z.object({ name: z.literal('number'), appid: text(64, 1), state: text(40, 1), errmsg: words }),
  /** Takes a customer out of reach, or with an empty reason back into it. */
  z.object({ name: z.literal('customer'), phone: phoneNumber, reason: words }),
  z.object({
    name: z.literal('review'),
    code: text(64, 1),
    status: z.literal(['APPROVED', 'REJECTED', 'PAUSED']),
    reason: words,
  }),
  /** Writes a template in the provider's own console; the company gets it with its next synchronisation. */
  z.object({ name: z.literal('write'), openappid: text(64, 1) }),
])
export type WhatsAppAct = z.input<typeof whatsAppAct>

/** What that page shows. */
export interface WhatsAppFarSide {
  numbers: (WhatsAppSender & NumberHealth & { templates: HeldTemplate[] })[]
  /** Why the customer can't be reached; empty where they can. */
  unreachable: string
  /** The customer's name, where the company knows one. */
  nickname: string
}

export type HeldTemplate = Pick<
  WhatsAppTemplate,
  'code' | 'name' | 'language' | 'status' | 'reason' | 'components'
>
