/*
 * Answers the chat host's requests for the marketing cards of three platforms. Each handler goes
 * through one query, which yields the approved cards of bound accounts, newest first. The rows are
 * then shaped for the platform: either type, id and content as stored, or the content's own fields
 * merged with title and id.
 */
import { accessway } from '@/contract/enums'
import type { CardFields, NotePage, NoteQuery } from '@/contract/marketing'
import { answers, type Area } from '../area'
import type { Desk } from '../office'
import { marketingMigrations, type MarketingCardTable } from './schema'

const APPROVED = 1

/** A conversation that came through no account in particular can have the cards of all. */
function cardsOf({ store }: Desk, channel: number, appid: string): MarketingCardTable[] {
  // The inner join drops cards whose account isn't bound under the same kind and appid. Ties in
  // createtime are settled by card_id, so that pages cut from the list stay in one order.
  const cards = store.query
    .selectFrom('marketing_cards')
    .innerJoin('bound_accounts', (join) =>
      join
        .onRef('bound_accounts.kind', '=', 'marketing_cards.accessway')
        .onRef('bound_accounts.appid', '=', 'marketing_cards.appid'),
    )
    .selectAll('marketing_cards')
    .where('accessway', '=', channel)
    .where('status', '=', APPROVED)
    .orderBy('marketing_cards.createtime', 'desc')
    .orderBy('card_id')
  return store.all(appid ? cards.where('marketing_cards.appid', '=', appid) : cards)
}

const forSending = ({ card_type, card_id, content }: MarketingCardTable) => ({ card_type, card_id, content })

const NOTE = 0

/**
 * Content must hold a JSON object. Title and id come after the spread, so the row's values win
 * over fields of the same name in it.
 */
const withFields = ({ title, card_id, content }: MarketingCardTable, idName: string): CardFields => ({
  ...(JSON.parse(content) as object),
  title,
  [idName]: card_id,
})

function notes(desk: Desk, { appid, page, size, title }: NoteQuery): NotePage {
  // Card titles are compared without their white space, and case counts: "Spring Sale" is found by
  // "SpringSale". An empty title finds every note.
  const found = cardsOf(desk, accessway.xiaohongshu, appid).filter(
    (card) => card.card_type === NOTE && card.title.replace(/\s/g, '').includes(title),
  )
  // Pages count from 1: page 2 of size 20 takes indexes 20 to 39. Past the end the list is empty,
  // while count still tells all that matched.
  const list = found.slice((page - 1) * size, page * size).map((card) => withFields(card, 'note_id'))
  return { list, count: found.length, page, size }
}

/** The cards that a conversation can be sent. */
const requests = answers('hostChat', {
  'post_withauth DouYinSettings:getablemsgcard': (desk, { appid }) =>
    cardsOf(desk, accessway.douyin, appid).map(forSending),

  'post_withauth KuaiShouSettings:kscardinit': (desk, { appid }) => ({
    card: cardsOf(desk, accessway.kuaishou, appid).map(forSending),
  }),

  'post_withauth XiaoHongShuSettings:xhscardinit'(desk, { appid }) {
    const cards = cardsOf(desk, accessway.xiaohongshu, appid)
    const ofType = (type: number, idName: string) =>
      cards.filter(({ card_type }) => card_type === type).map((card) => withFields(card, idName))
    // The first notes lie beside the other kinds, so their "page" is a number and "pages" a list
    // of cards.
    return {
      ...notes(desk, { appid, page: 1, size: 20, title: '' }),
      pages: ofType(1, 'page_id'),
      namecard: ofType(2, 'name_card_id'),
      depositcard: ofType(3, 'card_id'),
      trade: ofType(4, 'card_id'),
    }
  },

  'post_withauth XiaoHongShuSettings:getnotes': notes,
})

export const marketing: Area = { migrations: marketingMigrations, answers: [requests] }
