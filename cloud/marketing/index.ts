import { z } from 'zod'
import { accessway } from '@/contract/enums'
import { text } from '@/contract/schemas'
import type { Area } from '../area'
import type { Desk } from '../office'
import { request, type RequestHandler } from '../serviceRequests'
import { marketingMigrations, type MarketingCardTable } from './schema'

const APPROVED = 1
const account = z.object({ appid: text(64) })

/** A conversation that came through no account in particular can have the cards of all. */
function cardsOf({ store }: Desk, channel: number, appid: string): MarketingCardTable[] {
  const cards = store.query
    .selectFrom('marketing_cards')
    .selectAll()
    .where('accessway', '=', channel)
    .where('status', '=', APPROVED)
    .orderBy('createtime', 'desc')
    .orderBy('card_id')
  return store.all(appid ? cards.where('appid', '=', appid) : cards)
}

const forSending = ({ card_type, card_id, content }: MarketingCardTable) => ({ card_type, card_id, content })

/** The cards that a conversation of the route "DouYinSettings" offers. */
export const douyinRequests: Record<string, RequestHandler> = {
  getablemsgcard: request(account, (desk, { appid }) =>
    cardsOf(desk, accessway.douyin, appid).map(forSending),
  ),
}

export const kuaishouRequests: Record<string, RequestHandler> = {
  kscardinit: request(account, (desk, { appid }) => ({
    card: cardsOf(desk, accessway.kuaishou, appid).map(forSending),
  })),
}

const NOTE = 0
/** Where the answer has each kind of card, and under which name the card's id. */
const kinds = {
  pages: [1, 'page_id'],
  namecard: [2, 'name_card_id'],
  depositcard: [3, 'card_id'],
  trade: [4, 'card_id'],
} as const

const withFields = ({ title, card_id, content }: MarketingCardTable, idName: string) => ({
  ...(JSON.parse(content) as object),
  title,
  [idName]: card_id,
})

interface NoteQuery {
  appid: string
  page: number
  size: number
  title: string
}

function notes(desk: Desk, { appid, page, size, title }: NoteQuery) {
  const found = cardsOf(desk, accessway.xiaohongshu, appid).filter(
    (card) => card.card_type === NOTE && card.title.replace(/\s/g, '').includes(title),
  )
  const list = found.slice((page - 1) * size, page * size).map((card) => withFields(card, 'note_id'))
  return { list, count: found.length, page, size }
}

export const xiaohongshuRequests: Record<string, RequestHandler> = {
  xhscardinit: request(account, (desk, { appid }) => {
    const cards = cardsOf(desk, accessway.xiaohongshu, appid)
    const lists = Object.entries(kinds).map(([name, [type, idName]]) => [
      name,
      cards.filter(({ card_type }) => card_type === type).map((card) => withFields(card, idName)),
    ])
    return { ...notes(desk, { appid, page: 1, size: 20, title: '' }), ...Object.fromEntries(lists) }
  }),
  getnotes: request(
    account.extend({ page: z.int().min(1), size: z.int().min(1).max(100), title: text(100) }),
    notes,
  ),
}

export const marketing: Area = { migrations: marketingMigrations }
