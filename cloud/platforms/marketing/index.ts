/*
 * Answers the card requests of chats, account pages and automations for Douyin, Kuaishou and
 * Xiaohongshu. The three groups of answers share the same readers, so a chat and an account page
 * see Kuaishou and Xiaohongshu cards in the same form. Requests name a kind by numbers of their
 * own, which are turned into the stored card_type before anything is deleted or copied. Copying is
 * only ordered here; the job registered with the area does it later.
 */
import { accessway } from '@/contract/enums'
import {
  kuaishouKinds,
  MESSAGE_CARDS,
  toolType,
  xiaohongshuKinds,
  type XiaohongshuCards,
  type XiaohongshuKind,
} from '@/contract/marketing'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { cardsOf, deleteCard, findNotes, forSending, withFields } from './cards'
import { messageCards, saveMessageCard } from './messageCards'
import { copyCards, orderCopy } from './platformCards'
import { marketingMigrations } from './schema'

const { douyin, kuaishou, xiaohongshu } = accessway

const kuaishouCards = (desk: Desk, { appid }: { appid: string }) => ({
  card: cardsOf(desk, kuaishou, appid).map(forSending),
})

const isOtherThanNote = (kind: XiaohongshuKind) => kind.list !== 'list'

function xiaohongshuCards(desk: Desk, { appid }: { appid: string }): XiaohongshuCards {
  // Read once for the account and then split by card_type in memory, so that the kinds don't need
  // a query each.
  const cards = cardsOf(desk, xiaohongshu, appid)
  const lists = xiaohongshuKinds
    .filter(isOtherThanNote)
    .map(({ card_type, id, list }) => [
      list,
      cards.filter((card) => card.card_type === card_type).map((card) => withFields(card, id)),
    ])
  // Only the first page, of up to 20 notes; getnotes brings the others.
  const notes = findNotes(desk, { appid, page: 1, size: 20, title: '' })
  // Spread after the notes, so a kind whose list is called 'list' would replace the notes just
  // found. That is why isOtherThanNote leaves it out above.
  return { ...notes, ...Object.fromEntries(lists) } as XiaohongshuCards
}

/** The cards that a conversation can be sent. */
const ofConversations = answers('hostChat', {
  'post_withauth DouYinSettings:getablemsgcard': (desk, { appid }) =>
    cardsOf(desk, douyin, appid).map(forSending),
  'post_withauth KuaiShouSettings:kscardinit': kuaishouCards,
  'post_withauth XiaoHongShuSettings:xhscardinit': xiaohongshuCards,
  'post_withauth XiaoHongShuSettings:getnotes': (desk, query) => findNotes(desk, query),
})

/** The type of the cards that a request names by a number of its own. */
function typeOf<Name extends 'deleted' | 'copied'>(
  kinds: readonly (Record<Name, string> & { card_type: number })[],
  name: Name,
  number: string,
): number {
  // The same kind has one number for deleting and another for copying, both compared as text.
  // Copying Kuaishou's '11', for example, gives card_type 2. An unknown number stops the request
  // before any card is touched.
  const kind = kinds.find((one) => one[name] === number)
  if (!kind) throw new ServiceError('param_error')
  return kind.card_type
}

/** Deleting and copying cards that are written on the platform. */
const keeping = (channel: number, kinds: typeof kuaishouKinds | typeof xiaohongshuKinds) => ({
  // The kind has to fit the card: an id sent with the number of another kind finds nothing to
  // delete.
  remove: (desk: Desk, { appid, kind, cardid }: { appid: string; kind: string; cardid: string }) =>
    deleteCard(desk, channel, { appid, card_type: typeOf(kinds, 'deleted', kind), card_id: cardid }),
  copy: (desk: Desk, { appid, kind }: { appid: string; kind: string }) =>
    orderCopy(desk, { channel, appid, card_type: typeOf(kinds, 'copied', kind) }),
})
const ofKuaishou = keeping(kuaishou, kuaishouKinds)
const ofXiaohongshu = keeping(xiaohongshu, xiaohongshuKinds)

/** The cards of an account, as its pages keep them. */
const ofAccounts = answers('hostChannels', {
  'post DouYinSettings:getmsgcard': ({ store }, { appid }) => ({
    cards: messageCards(store, appid),
    max: MESSAGE_CARDS,
  }),
  'post DouYinSettings:addorupdatemsgcard': (desk, { card }) => saveMessageCard(desk, card),
  'post DouYinSettings:delmsgcard': (desk, { appid, ctype, cardid }) =>
    deleteCard(desk, douyin, { appid, card_type: ctype, card_id: cardid }),

  'post KuaiShouSettings:kscardinit': kuaishouCards,
  'post KuaiShouSettings:delkstools': ofKuaishou.remove,
  'post KuaiShouSettings:addsynchtask': ofKuaishou.copy,

  'post XiaoHongShuSettings:xhscardinit': xiaohongshuCards,
  'post XiaoHongShuSettings:getnotes': (desk, query) => findNotes(desk, query),
  'post XiaoHongShuSettings:delxhstools': ofXiaohongshu.remove,
  'post XiaoHongShuSettings:addsynchtask': ofXiaohongshu.copy,
})

/** The cards that automations can send, each with its id under one name. */
const ofAutomations = answers('hostAutomation', {
  'post gettools'(desk, query) {
    const offered = (channel: number) =>
      cardsOf(desk, channel, query.appid).map(({ card_id, card_type, content }) => ({
        id: card_id,
        card_type,
        content,
      }))
    switch (query.type) {
      case toolType.douyin:
        return { lz: offered(douyin) }
      case toolType.kuaishou:
        return { list: offered(kuaishou) }
      case toolType.notes:
        return findNotes(desk, query, 'id')
      case toolType.xiaohongshu: {
        // Here sub_type is a position in xiaohongshuKinds, not a card_type, so the order of that
        // array matters: '2' brings cards of card_type 3, and '3' those of card_type 2.
        const { list, card_type } = xiaohongshuKinds[Number(query.sub_type)]!
        const cards = cardsOf(desk, xiaohongshu, query.appid).filter((card) => card.card_type === card_type)
        // The card_type made into text is the one among the card's own fields. A name card stored
        // under card_type 2 with the field card_type 3 goes out with '3'.
        return { [list]: cards.map((card) => textTyped(withFields(card, 'id'))) }
      }
    }
  },
})

/** Automations know the types of name cards as text. */
const textTyped = <Card extends object>(card: Card): Card =>
  'card_type' in card ? { ...card, card_type: String(card.card_type) } : card

export const marketing: Area = {
  migrations: marketingMigrations,
  answers: [ofConversations, ofAccounts, ofAutomations],
  jobs: [copyCards],
}
