import { z } from 'zod'
import { type MessageCard } from './marketing'
import { writtenCard, type PlatformCard } from './marketingRequests'
import { text } from './schemas'

const card_id = text(64, 1)

/** What the owner of an account does on the page that stands in for Douyin, Kuaishou and Xiaohongshu. */
export const ownerAct = z.discriminatedUnion('name', [
  /** The company may no longer serve the account, until the owner agrees anew. */
  z.object({ name: z.literal('withdraw') }),
  /** `picture`: the name of a file that was brought to the service. */
  z.object({ name: z.literal('write'), card: writtenCard, picture: text(64) }),
  z.object({ name: z.literal('delete'), card_id }),
  /** Judges a card of Douyin; one without a reason is approved. */
  z.object({ name: z.literal('review'), card_id, reason: text(200).trim() }),
])
export type OwnerAct = z.input<typeof ownerAct>

/** What that page shows of an account. */
export interface OwnerSide {
  isWithdrawn: boolean
  /** How many leads the company gave back. */
  leads: number
  /** Written on the platform. */
  cards: PlatformCard[]
  /** Those of Douyin that wait for their review. */
  waiting: MessageCard[]
}
