import { z } from 'zod'
import type { MarketingCard } from './message'
import { text } from './schemas'

/** The account that a conversation came through; empty for the cards of all. */
export const cardAccount = z.object({ appid: text(64) })

export const noteQuery = cardAccount.extend({
  page: z.int().min(1),
  size: z.int().min(1).max(100),
  title: text(100),
})
export type NoteQuery = z.infer<typeof noteQuery>

export type CardFields = Record<string, string | number>

export interface NotePage {
  list: CardFields[]
  count: number
  page: number
  size: number
}

/** The first page of notes, and every other card by its kind. */
export interface XiaohongshuCards extends NotePage {
  pages: CardFields[]
  namecard: CardFields[]
  trade: CardFields[]
  depositcard: CardFields[]
}

export interface KuaishouCards {
  card: MarketingCard[]
}
