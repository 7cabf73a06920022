/*
 * Turns the card records of three platforms into one shape that a dialog can list and a message
 * can carry. Xiaohongshu records are plain fields, so the content to send is built from them here.
 * Kuaishou and Douyin cards already carry their content as a JSON string, which is parsed for
 * display only and sent on as it came.
 */
import type { CardFields, XiaohongshuCards } from '@/contract/marketing'
import type { MarketingCard } from '@/contract/message'

export type CardList =
  'note' | 'landing' | 'visiting' | 'trading' | 'leaving' | 'linking' | 'store' | 'wecom' | 'applet'

/** A card as the dialog offers it, and as it is sent. */
export interface Card {
  list: CardList
  title: string
  picture?: string
  text?: string
  /** Who wrote a note. */
  author?: { name: string; avatar: string }
  /** The key of the text that names the card's kind. */
  kind?: string
  /** The keys of the fields that the visitor fills in. */
  fields?: string[]
  sent: MarketingCard
}

/**
 * Null and undefined become an empty string, while 0 stays '0'.
 */
const text = (value: unknown) => String(value ?? '')

/** A card whose content holds the named fields of its record. */
function xiaohongshuCard(list: CardList, card_type: number, id: string, ...fields: string[]) {
  // The order of the field names is the order of the keys in content. A field that the record
  // lacks is undefined, so JSON.stringify leaves it out.
  return (record: CardFields): Card => ({
    list,
    title: text(record.title),
    picture: text(record.cover ?? record.image),
    text: text(record.page_desc ?? record.sub_title),
    sent: {
      card_type,
      card_id: text(record[id]),
      content: JSON.stringify(Object.fromEntries(fields.map((field) => [field, record[field]]))),
    },
  })
}

const note = xiaohongshuCard('note', 0, 'note_id', 'cover', 'title', 'header_image', 'nickname')
const landing = xiaohongshuCard('landing', 1, 'page_id', 'cover', 'title', 'page_desc')
const visiting = xiaohongshuCard('visiting', 2, 'name_card_id', 'image', 'title', 'card_type')
const leaving = xiaohongshuCard('leaving', 3, 'card_id', 'image', 'title')
const trading = xiaohongshuCard('trading', 4, 'card_id', 'image', 'title', 'sub_title', 'link_platform')

/**
 * The index is the record's card_type, so 3 gives 'phone_card'; a number past the end leaves kind
 * undefined.
 */
const nameCardKinds = ['', 'wechat_card', 'dingding_card', 'phone_card', 'wework_card']
const tradePlatforms: Record<string, string> = {
  wx_mini: 'wxopen',
  ctrip: 'c_xiechengapplet',
  meituan: 'c_meituanapplet',
}

/**
 * Also used alone when a single page of notes is loaded.
 */
export const noteCards = (notes: readonly CardFields[] = []): Card[] =>
  notes.map((record) => ({
    ...note(record),
    author: { name: text(record.nickname), avatar: text(record.header_image) },
  }))

export const xiaohongshuCards = (data: Partial<XiaohongshuCards>): Card[] => [
  ...noteCards(data.list),
  ...(data.pages ?? []).map(landing),
  ...(data.namecard ?? []).map((record) => ({
    ...visiting(record),
    kind: nameCardKinds[Number(record.card_type)],
  })),
  ...(data.trade ?? []).map((record) => ({
    ...trading(record),
    kind: tradePlatforms[text(record.link_platform)] ?? 'c_applet',
  })),
  ...(data.depositcard ?? []).map(leaving),
]

const kuaishouLists: CardList[] = ['leaving', 'linking', 'store', 'wecom']

export const kuaishouCards = (cards: readonly MarketingCard[] = []): Card[] =>
  cards.flatMap(({ card_type, card_id, content }) => {
    // The index is the card_type: 2 gives 'store', while 9 gives undefined and the card is
    // dropped.
    const list = kuaishouLists[card_type]
    const { title } = JSON.parse(content) as { title: string }
    return list ? [{ list, title, sent: { card_type, card_id, content } }] : []
  })

interface DouyinCard {
  src: string
  title: string
  components?: number[]
  content?: string
}

export const douyinCards = (cards: readonly MarketingCard[] = []): Card[] =>
  cards.map(({ card_type, card_id, content }) => {
    // Components may be missing, which gives a form without fields; [1,4] gives 'dymsgcard_tip1'
    // and 'dymsgcard_tip4'.
    const { src, title, components = [], content: subtitle } = JSON.parse(content) as DouyinCard
    const shown = { title, picture: src, sent: { card_type, card_id, content } }
    // CardFields are numbered from 1, as their texts are.
    return card_type === 0
      ? { ...shown, list: 'leaving', fields: components.map((field) => `dymsgcard_tip${field}`) }
      : { ...shown, list: 'applet', text: subtitle }
  })
