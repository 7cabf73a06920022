import { sql } from 'kysely'
import {
  cardReview,
  sentTool,
  sentXiaohongshuCard,
  xiaohongshuKinds,
  type CardFields,
  type NotePage,
} from '@/contract/marketing'
import { type NoteQuery } from '@/contract/marketingRequests'
import type { MarketingCard } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { accessway } from '@/contract/enums'
import { requireAccount, tellOthers } from '@/cloud/channels/materials/library'
import type { Desk } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import type { MarketingCardTable } from './schema'

const NOTE = 0

/** What can be sent; without an account the cards of all that are bound. */
function sendable({ query }: Store, channel: number, appid: string) {
  const cards = query
    .selectFrom('marketing_cards')
    .innerJoin('bound_accounts', (join) =>
      join
        .onRef('bound_accounts.kind', '=', 'marketing_cards.accessway')
        .onRef('bound_accounts.appid', '=', 'marketing_cards.appid'),
    )
    .where('accessway', '=', channel)
    .where('status', '=', cardReview.approved)
    .orderBy('marketing_cards.createtime', 'desc')
    .orderBy('card_id')
  return appid ? cards.where('marketing_cards.appid', '=', appid) : cards
}

export const cardsOf = ({ store }: Desk, channel: number, appid: string): MarketingCardTable[] =>
  store.all(sendable(store, channel, appid).selectAll('marketing_cards'))

export const forSending = ({ card_type, card_id, content }: MarketingCardTable): MarketingCard => ({
  card_type,
  card_id,
  content,
})

/** A card as a record of its own fields, with its id under the name that its kind has for it. */
export const withFields = ({ title, card_id, content }: MarketingCardTable, idName: string): CardFields => ({
  ...(JSON.parse(content) as object),
  title,
  [idName]: card_id,
})

/**
 * A card that an automation keeps, as it is by now; nothing once it was deleted or can't be sent any more. Platforms take
 * only cards of the account to which the customer writes.
 */
export function keptCard(
  store: Store,
  { channel, appid }: { channel: number; appid: string },
  kept: string,
): MarketingCard | undefined {
  const known = sentTool(channel, kept)
  const row =
    known &&
    store.first(
      sendable(store, channel, appid).selectAll('marketing_cards').where('card_id', '=', known.card_id),
    )
  if (!row) return undefined
  const kind =
    channel === accessway.xiaohongshu && xiaohongshuKinds.find((one) => one.card_type === row.card_type)
  return kind ? sentXiaohongshuCard(kind, withFields(row, 'id'), 'id') : forSending(row)
}

/** Of every kind that people type. */
const withoutBlanks = sql<string>`replace(replace(title, ' ', ''), char(12288), '')`

/** A page of notes; one past the end gives the last one. */
export function findNotes(
  { store }: Desk,
  { appid, page, size, title }: NoteQuery,
  idName = 'note_id',
): NotePage {
  const word = title.replace(/\s/g, '')
  const found = sendable(store, accessway.xiaohongshu, appid)
    .where('card_type', '=', NOTE)
    .where(sql<boolean>`instr(lower(${withoutBlanks}), lower(${word})) > 0`)
  const { count } = store.first(found.clearOrderBy().select(({ fn }) => fn.countAll<number>().as('count')))!
  const shown = Math.max(1, Math.min(page, Math.ceil(count / size)))
  const rows = store.all(
    found
      .selectAll('marketing_cards')
      .limit(size)
      .offset((shown - 1) * size),
  )
  return { list: rows.map((row) => withFields(row, idName)), count, page: shown, size }
}

export function deleteCard(
  desk: Desk,
  channel: number,
  { appid, card_type, card_id }: Pick<MarketingCardTable, 'appid' | 'card_type' | 'card_id'>,
): void {
  const { store } = desk
  store.write(() => {
    requireAccount(store, { channel, appid })
    const { changes } = store
      .statement(
        'DELETE FROM marketing_cards WHERE accessway = ? AND appid = ? AND card_type = ? AND card_id = ?',
      )
      .run(channel, appid, card_type, card_id)
    if (!changes) throw new ServiceError('data_error')
    tellOthers(desk, appid)
  })
}
