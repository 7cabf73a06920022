import type { CardWords, ToVisitorPage } from '@/contract/visitorLink'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { campaignOffers, finishCard, showCard } from '@/cloud/conversations/campaigns/showings'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { Office } from '../office'
import type { Caller } from './door'
import { visitorText } from '@/cloud/language/languages/visitorTexts'

type Told = ToVisitorPage | undefined

/** The campaigns that may show on a page, for who hasn't opened the chat there: they need no invitation. */
export function offersFor(office: Office, session: LiveSession): Told {
  const offers = campaignOffers(office, session)
  return offers.list.length ? { kind: 'campaigns', ...offers } : undefined
}

const cardWords = (lng: string): CardWords => ({
  tag: visitorText('card_tag', lng),
  input: visitorText('card_input', lng),
  send: visitorText('send', lng),
  close: visitorText('close', lng),
  copied: visitorText('copied', lng),
})

/** A card is to show on a visitor's page, or is done there. */
export function card(
  { office, guard, origin }: Caller,
  visitorid: string,
  { id, act }: Extract<FromVisitorPage, { kind: 'card' }>,
  lng: string,
): Told {
  if (act !== 'show') return void finishCard(office, visitorid, id, act === 'answer')
  if (!guard.cards.take([visitorid, origin.ip])) return undefined
  const shown = showCard(office, visitorid, id)
  return shown && { kind: 'card', id, card: shown, words: cardWords(lng) }
}
