import type { MarketingCard } from '@/contract/message'
import type { Id } from '@/contract/sharedConfig'
import { cardLook, type CardLook } from './cardLook'

/** What a `CardPicker` looks for. */
export interface CardSearch {
  /** The kind of cards. */
  tab: string
  /** Part of a card's title. */
  title: string
}

/** A card that can be chosen. */
export interface ChoosableCard {
  id: Id
  title: string
  look: CardLook
}

/** The same with what a conversation carries. */
export interface OfferedCard extends ChoosableCard {
  sent: MarketingCard
}

/** Cards whose kind has no look can't be chosen. */
export const offeredCards = (channel: number, cards: readonly MarketingCard[] = []): OfferedCard[] =>
  cards.flatMap((sent) => {
    const look = cardLook(channel, sent)
    return look ? [{ id: sent.card_id, title: look.title, look, sent }] : []
  })

/** The only page of cards that come all at once. */
export const wholePage = <Row>(rows: readonly Row[]) => ({
  rows,
  total: rows.length,
  page: 1,
  size: rows.length || 1,
})
