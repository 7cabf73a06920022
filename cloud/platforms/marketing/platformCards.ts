/*
 * Holds what account owners write on the platform itself, and copies it into the company's
 * marketing cards when asked. Writing and deleting here touch only platform_cards. An ordered copy
 * then replaces one kind of an account's cards in a background job and announces the change to
 * everyone.
 */
import { randomUUID } from 'node:crypto'
import { platformCardKinds, type CardFields } from '@/contract/marketing'
import { type PlatformCard, type WrittenCard } from '@/contract/marketingRequests'
import { ServiceError } from '@/contract/serviceError'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { job } from '@/cloud/ground/jobs/job'
import { requireAccount } from '@/cloud/channels/materials/library'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import type { MarketingTables } from './schema'

/** What the owner of an account wrote on the platform, the newest first. */
export const platformCards = (store: Store, channel: number, appid: string): PlatformCard[] =>
  store
    .all(
      store.query
        .selectFrom('platform_cards')
        .selectAll()
        .where('accessway', '=', channel)
        .where('appid', '=', appid)
        .orderBy('createtime', 'desc')
        .orderBy('card_id'),
    )
    .map(({ card_type, card_id, title, content, createtime }) => ({
      card_type,
      card_id,
      title,
      createtime,
      fields: JSON.parse(content) as CardFields,
    }))

/** The owner writes a card on the platform; the company gets it by copying that kind. */
export function writePlatformCard(
  { store, clock }: Office,
  channel: number,
  appid: string,
  { card_type, title, fields }: WrittenCard,
): string {
  // A channel without kinds ends in the same refusal as an unknown card_type.
  const kind = platformCardKinds.get(channel)?.find((one) => one.card_type === card_type)
  if (!kind) throw new ServiceError('param_error')
  // The content takes just the fields that the kind lists: others are dropped, and missing ones
  // become empty text.
  const card: MarketingTables['platform_cards'] = {
    accessway: channel,
    appid,
    card_type,
    card_id: randomUUID(),
    title,
    content: JSON.stringify({
      title,
      ...Object.fromEntries(kind.fields.map((name) => [name, fields[name] ?? ''])),
    }),
    createtime: clock.now().getTime(),
  }
  store.run(store.query.insertInto('platform_cards').values(card))
  return card.card_id
}

/**
 * An unknown id deletes nothing and raises no error. A copy already made stays in marketing_cards
 * until that kind is copied again.
 */
export const deletePlatformCard = (store: Store, channel: number, appid: string, card_id: string): void =>
  void store
    .statement('DELETE FROM platform_cards WHERE accessway = ? AND appid = ? AND card_id = ?')
    .run(channel, appid, card_id)

interface Copying {
  channel: number
  appid: string
  card_type: number
}

/** Makes the cards of one kind those that the platform has. */
export const copyCards = job<Copying>({
  name: 'copyMarketingCards',
  change({ store, hub }, { channel, appid, card_type }) {
    // Unbound meanwhile.
    if (!accountOf(store, channel, appid)) return
    // In the order of the three placeholders in ofKind, which both statements use.
    const kind = [channel, appid, card_type]
    const ofKind = 'WHERE accessway = ? AND appid = ? AND card_type = ?'
    // Without status and reject_reason, which platform_cards lacks. The table's defaults fill them
    // in, so a copied card starts with status 1, approved.
    const columns = 'accessway, appid, card_type, card_id, title, content, createtime'
    // Has to come before the insertion: copied cards keep their card_id, so rows left from the
    // last copy would clash with the primary key. It also drops the cards that the platform no
    // longer has.
    store.statement(`DELETE FROM marketing_cards ${ofKind}`).run(...kind)
    store
      .statement(`INSERT INTO marketing_cards (${columns}) SELECT ${columns} FROM platform_cards ${ofKind}`)
      .run(...kind)
    hub.toEveryone('JSChannels.materialsChanged', appid)
  },
})

/** Orders a copy; an account has one at a time. */
export function orderCopy({ store, jobs }: Desk, { channel, appid, card_type }: Copying): void {
  // The job looks for the account again, since it can be unbound between the order and the run.
  requireAccount(store, { channel, appid })
  // Leaves out the card_type, so an open copy of one kind also holds back the other kinds of that
  // account.
  const about = `${channel} ${appid}`
  if (jobs.isOpen(copyCards, about)) throw new ServiceError('error', { description: 'job exist' })
  jobs.add(copyCards, { channel, appid, card_type }, { about })
}
