/*
 * Keeps the message cards that agents write for a Douyin account, and takes the outcome of their
 * review. Saving a card, new or changed, leaves it pending; the review then moves it to approved
 * or rejected. Both run inside a store write and end by announcing that the account's materials
 * changed.
 */
import { randomUUID } from 'node:crypto'
import { accessway } from '@/contract/enums'
import { cardReview, MESSAGE_CARDS, type MessageCard } from '@/contract/marketing'
import { type SavedMessageCard } from '@/contract/marketingRequests'
import { ServiceError } from '@/contract/serviceError'
import { requireAccount, tellOthers } from '@/cloud/channels/materials/library'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { forSending } from './cards'
import type { MarketingCardTable } from './schema'

const channel = accessway.douyin

/** Those that the agents of an account keep here, the oldest first. Douyin reviews them before they can be sent. */
export function messageCards(store: Store, appid: string): MessageCard[] {
  // Saving reads this list first, so the check guards it as well.
  requireAccount(store, { channel, appid })
  const rows = store
    .statement('SELECT * FROM marketing_cards WHERE accessway = ? AND appid = ? ORDER BY createtime, card_id')
    .all(channel, appid) as MarketingCardTable[]
  return rows.map((row) => ({
    ...forSending(row),
    status: row.status,
    reject_reason: row.reject_reason,
    createtime: new Date(row.createtime).toISOString(),
  }))
}

/** Adds a card or changes one, also into one of the other type; either way Douyin reviews it again. */
export function saveMessageCard(desk: Desk, { appid, card_id, card_type, content }: SavedMessageCard): void {
  const { store, clock } = desk
  const { query } = store
  store.write(() => {
    const cards = messageCards(store, appid)
    // Used for adding and for changing, so both put the status back to pending and clear an
    // earlier reason.
    const row = {
      card_type,
      title: content.title,
      content: JSON.stringify(content),
      status: cardReview.pending,
      reject_reason: '',
    }
    if (!card_id) {
      // Only a new card counts against the limit; with a full list the existing ones can still be
      // changed.
      if (cards.length >= MESSAGE_CARDS) throw new ServiceError('limit_error')
      const created = { accessway: channel, appid, card_id: randomUUID(), createtime: clock.now().getTime() }
      store.run(query.insertInto('marketing_cards').values({ ...created, ...row }))
    } else {
      // The card is found without its card_type, because that may be what changes. Its createtime
      // is not set, so it keeps its place in the list.
      const { changes } = store.run(
        query
          .updateTable('marketing_cards')
          .set(row)
          .where('accessway', '=', channel)
          .where('appid', '=', appid)
          .where('card_id', '=', card_id),
      )
      // No row has this id in this account.
      if (!changes) throw new ServiceError('data_error')
    }
    tellOthers(desk, appid)
  })
}

/** Douyin approves a card that waits for it, or rejects it with a reason. */
export function reviewMessageCard(office: Office, appid: string, card_id: string, reject_reason = ''): void {
  const { store, hub } = office
  store.write(() => {
    // Only a pending card matches, so a second review of the same card changes nothing and is
    // refused.
    const { changes } = store
      .statement(
        `UPDATE marketing_cards SET status = ?, reject_reason = ?
         WHERE accessway = ? AND appid = ? AND card_id = ? AND status = ?`,
      )
      .run(
        reject_reason ? cardReview.rejected : cardReview.approved,
        reject_reason,
        channel,
        appid,
        card_id,
        cardReview.pending,
      )
    if (!changes) throw new ServiceError('data_error')
    // A review is no agent's act, so nobody is left out of the notice.
    hub.toEveryone('JSChannels.materialsChanged', appid)
  })
}
