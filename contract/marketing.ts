import { accessway } from './enums'
import type { MarketingCard } from './message'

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

/** What a request for cards of automations is about. */
export const toolType = { douyin: 1, xiaohongshu: 2, notes: 3, kuaishou: 4 } as const

/** Only the list that was asked for; each card has its `id`. */
export type OfferedTools = Partial<XiaohongshuCards> & {
  /** Cards of Douyin. */
  lz?: CardFields[]
}

/** Cards that their owner writes on the platform. Each request knows the kinds by numbers of its own. */
interface PlatformCardKind {
  /** With which it is stored, and sent in conversations. */
  card_type: number
  /** With which it is deleted. */
  deleted: string
  /** With which it is copied from the platform. */
  copied: string
  /** What it has besides its title. */
  fields: readonly string[]
}

export interface XiaohongshuKind extends PlatformCardKind {
  /** The name of its id, and that of its list in answers. */
  id: string
  list: keyof XiaohongshuCards & ('list' | 'pages' | 'depositcard' | 'namecard' | 'trade')
}

export const kuaishouKinds = [
  { card_type: 0, deleted: '0', copied: '1', fields: [] },
  { card_type: 1, deleted: '1', copied: '7', fields: [] },
  { card_type: 2, deleted: '2', copied: '11', fields: [] },
  { card_type: 3, deleted: '3', copied: '8', fields: [] },
] as const satisfies PlatformCardKind[]

/** In the order of menus; automations number them by it. */
export const xiaohongshuKinds = [
  {
    card_type: 0,
    deleted: '1001',
    copied: '2',
    id: 'note_id',
    list: 'list',
    fields: ['cover', 'header_image', 'nickname'],
  },
  {
    card_type: 1,
    deleted: '1002',
    copied: '1',
    id: 'page_id',
    list: 'pages',
    fields: ['cover', 'page_desc'],
  },
  { card_type: 3, deleted: '1003', copied: '4', id: 'card_id', list: 'depositcard', fields: ['image'] },
  {
    card_type: 2,
    deleted: '1004',
    copied: '3',
    id: 'name_card_id',
    list: 'namecard',
    fields: ['image', 'card_type'],
  },
  {
    card_type: 4,
    deleted: '1005',
    copied: '5',
    id: 'card_id',
    list: 'trade',
    fields: ['image', 'sub_title', 'link_platform'],
  },
] as const satisfies XiaohongshuKind[]

/** A card of Xiaohongshu as conversations carry it; `id` names the field that holds its id. */
export function sentXiaohongshuCard(
  { card_type, fields, id: ownId }: XiaohongshuKind,
  record: CardFields,
  id = ownId,
): MarketingCard {
  const [picture, ...others] = fields
  const sent = [picture!, 'title', ...others].map((name) => [name, record[name]])
  return { card_type, card_id: String(record[id]), content: JSON.stringify(Object.fromEntries(sent)) }
}

/** A card as automations keep it. */
export interface KeptTool {
  /** Its type; for Xiaohongshu the place in `xiaohongshuKinds`. */
  kind: string
  /** The record of `gettools` as JSON text. */
  cont: string
}

/** The card as conversations carry it; nothing for one that can't be read. */
export function sentTool(channel: number, content: string): MarketingCard | undefined {
  try {
    const { kind, cont } = JSON.parse(content) as KeptTool
    const record = JSON.parse(cont) as CardFields
    if (channel === accessway.xiaohongshu) {
      const known: XiaohongshuKind | undefined = xiaohongshuKinds[Number(kind)]
      return known && sentXiaohongshuCard(known, record, 'id')
    }
    return {
      card_type: Number(record.card_type),
      card_id: String(record.id),
      content: String(record.content),
    }
  } catch {
    return undefined
  }
}

/** The channels whose cards are written on the platform. */
export const platformCardKinds = new Map<number, readonly PlatformCardKind[]>([
  [accessway.kuaishou, kuaishouKinds],
  [accessway.xiaohongshu, xiaohongshuKinds],
])

/** How many message cards a Douyin account can have. */
export const MESSAGE_CARDS = 3

export const cardReview = { pending: 0, approved: 1, rejected: 2 } as const

/** A card of Douyin as its page lists it. */
export interface MessageCard extends MarketingCard {
  /** One of `cardReview`. */
  status: number
  reject_reason: string
  createtime: string
}
