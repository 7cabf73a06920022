/*
 * Turns the stored content of a welcome rule into a record that a form can edit, and back.
 * readWelcome and storedWelcome do this for the whole welcome, itemDraft and itemFrom for a single
 * menu item, whose form works on flat fields. Markup passes through cleanMarkup on the way in and
 * on the way out.
 */
import type { ReplyRule } from '@/contract/autoReplies'
import { wholeAddress } from '@/contract/text/links'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { cleanMarkup } from '@/www/common/markup/cleanMarkup'
import { recordsIn } from '@/www/shared/replyContents/contents'

const { getLngStr } = WechatCS_MultiLang

export const MOST_ITEMS = 10

type ItemType = 'click' | 'view' | 'miniprogram'

/** An item of a welcome menu. One that was of another type before keeps what it held then. */
export interface MenuItem {
  id: number
  type: ItemType
  click?: { id: number; content: string }
  view?: { url: string; content: string }
  miniprogram?: { appid: string; pagepath: string; content: string }
}

/** What customers are welcomed with: a text as markup, or a menu. */
export interface Welcome {
  type?: 'text' | 'menu'
  text: string
  head: string
  items: MenuItem[]
  tail: string
}

export const itemTypes = (): { id: ItemType; name: string }[] => [
  { id: 'click', name: getLngStr('autoreply_9') },
  { id: 'view', name: getLngStr('autoreply_20') },
  { id: 'miniprogram', name: getLngStr('autoreply_64') },
]

export const nameOf = (item: MenuItem): string => item[item.type]?.content ?? ''

export const emptyWelcome = (type?: Welcome['type']): Welcome => ({
  type,
  text: '',
  head: '',
  items: [],
  tail: '',
})

type Stored =
  | { contenttype: 1; cont: string }
  | { contenttype: 2; cont: { head_content: string; list: MenuItem[]; tail_content: string } }

/** Nothing can be read of a rule without content. */
export function readWelcome(rule?: Pick<ReplyRule, 'content'>): Welcome {
  const [stored] = recordsIn<Stored>(rule?.content ?? '')
  // The type stays undefined here, which sets a welcome not yet written apart from an empty text.
  if (!stored) return emptyWelcome()
  // Number() also accepts a code kept as text; whatever isn't 2 is read as a text.
  if (Number(stored.contenttype) !== 2)
    return { ...emptyWelcome('text'), text: cleanMarkup(String(stored.cont), 'reply') }
  const {
    head_content: head,
    list: items,
    tail_content: tail,
  } = stored.cont as Extract<Stored, { contenttype: 2 }>['cont']
  return { ...emptyWelcome('menu'), head, items, tail }
}

/**
 * Only the chosen form is stored: a menu loses its text, and a text loses head, items and tail. An
 * undefined type is stored as a text.
 */
export const storedWelcome = ({ type, text, head, items, tail }: Welcome): Stored =>
  type === 'menu'
    ? { contenttype: 2, cont: { head_content: head, list: items, tail_content: tail } }
    : { contenttype: 1, cont: cleanMarkup(text, 'reply') }

/** An item as it is typed. */
export interface ItemDraft {
  type: ItemType
  content: string
  url: string
  appid: string
  pagepath: string
}

/**
 * Address and mini program are read from their own parts whatever the type is, so values from an
 * earlier type show up again in the form.
 */
export const itemDraft = (item?: MenuItem): ItemDraft => ({
  type: item?.type ?? 'click',
  content: item ? nameOf(item) : '',
  url: item?.view?.url ?? '',
  appid: item?.miniprogram?.appid ?? '',
  pagepath: item?.miniprogram?.pagepath ?? '',
})

export function itemFrom({ type, content, url, appid, pagepath }: ItemDraft, before?: MenuItem): MenuItem {
  // An edited item gets a new id as well, and a click carries the same one in its part.
  const id = Date.now()
  const parts = {
    click: { click: { id, content } },
    view: { view: { url: wholeAddress(url.trim()), content } },
    miniprogram: { miniprogram: { appid, pagepath, content } },
  }
  // The order counts: `before` comes first, so that the new id, type and part win. A view changed
  // into a click ends up with the new click beside its old view.
  return { ...before, id, type, ...parts[type] }
}
