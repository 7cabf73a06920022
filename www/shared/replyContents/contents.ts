import type { Component } from 'vue'
import { webLink } from '@/contract/replyLinks'
import { wholeAddress } from '@/contract/text/links'
import { Main_MultiLang } from '@/www/i18n/main'
import { cleanMarkup } from '@/www/common/markup/cleanMarkup'
import { htmlToPlain } from '@/www/common/util/plainText'
import type { CardLook } from '@/www/shared/marketingCards/cardLook'

/** What a reply can be made of; marketing cards are `tool0`, `tool1` … in the order in which a channel offers them. */
export type ContentKind = 'text' | 'picture' | 'article' | 'audio' | 'video' | 'card' | `tool${number}`

/** A record as it was chosen or uploaded. It is stored whole. */
export type Material = Readonly<Record<string, unknown>>

/** One content of a reply while it is written. */
export interface ReplyContent {
  /** Tells it from others while it is moved about. */
  key: number
  kind: ContentKind
  /** Of a text: its markup, or the text itself where the kind is offered as `plain`. */
  text: string
  /** Of every other kind, once it was chosen. */
  material?: Material
}

/** A link to the web as it is typed: people leave "https://" out. */
export const typedWebLink = (text: string, address: string): string =>
  webLink(text, wholeAddress(address.trim()))

/** A kind that a screen offers, with the words and the ways that it has for it. */
export interface OfferedKind {
  kind: ContentKind
  name: string
  /** Told where the kind is needed and nothing was written or chosen. */
  missing: string
  /** For texts without links. */
  plain?: boolean
  placeholder?: string
  links?: readonly LinkTool[]
  /** Words that a text can hold for the service to fill in, such as "[User information]". */
  marks?: readonly string[]
  /** What they are for. */
  marksTip?: string
  /** Lets the agent choose; nothing when they don't. */
  choose?: (before?: Material) => Promise<Material | undefined>
  /** The texts of the button that chooses, at first and again. */
  pick?: string
  again?: string
  /** What stands there for an article without a title, and below the card of a mini program. */
  untitled?: string
  mark?: string
  /** What a marketing card looks like. */
  look?: (material: Material) => CardLook | undefined
}

/** A kind of link, put into a text by a dialog of its own. */
export interface LinkTool {
  name: string
  icon: Component
  title: string
  fields: readonly { label: string; placeholder: string; most?: number; missing: string }[]
  /** What stands in its fields; it stays for the next link. */
  typed: string[]
  link(...typed: string[]): string
}

let lastKey = 0

export const newContent = (
  kind: ContentKind,
  filled: Partial<Pick<ReplyContent, 'text' | 'material'>> = {},
): ReplyContent => ({ key: ++lastKey, kind, text: '', ...filled })

/** The member without which a material counts as not chosen. */
const keyFields: Partial<Record<ContentKind, string>> = {
  picture: 'url',
  article: 'imgurl',
  audio: 'title',
  video: 'title',
  card: 'title',
}

export function isFilled({ kind, text, material }: ReplyContent, plain = false): boolean {
  if (kind === 'text') return plain ? text !== '' : htmlToPlain(text) !== ''
  return Boolean(material?.[keyFields[kind] ?? 'cont'] || material?.url)
}

/** What WeChat's channels store of a content. */
interface StoredContent {
  contenttype: number | string
  cont: string
}

/**
 * Reads and writes contents as WeChat's channels store them, each with codes of its own:
 * `const codes = storedContents({ text: 0, picture: 1 })`, then `codes.read(rule.content)`, `codes.write(content)`.
 */
export function storedContents(codes: Partial<Record<ContentKind, number>>) {
  const kinds = new Map(Object.entries(codes).map(([kind, code]) => [code, kind as ContentKind]))

  return {
    /** The contents in a stored text, be it one or a list; those of unknown kinds are left out. */
    read: (text: string): ReplyContent[] =>
      recordsIn<StoredContent>(text).flatMap(({ contenttype, cont }) => {
        const kind = kinds.get(Number(contenttype))
        if (!kind) return []
        if (kind === 'text') return newContent(kind, { text: cleanMarkup(cont, 'reply') })
        const [material] = recordsIn<Material>(cont)
        return newContent(kind, { material })
      }),

    write: ({ kind, text, material }: ReplyContent) => ({
      contenttype: codes[kind]!,
      cont: kind === 'text' ? cleanMarkup(text, 'reply') : JSON.stringify(material ?? ''),
    }),
  }
}

/** The records of a stored text; nothing where it holds none. */
export function recordsIn<Record>(text: string): Record[] {
  try {
    const stored = JSON.parse(text) as unknown
    return (Array.isArray(stored) ? stored : [stored]).filter(
      (one): one is Record => typeof one === 'object' && one !== null,
    )
  } catch {
    return []
  }
}

/** How many contents there are of each kind: [['text', 2], ['picture', 1]] in the order of `kinds`, or that of the contents. */
export function countKinds(
  contents: readonly ReplyContent[],
  kinds: readonly ContentKind[] = [...new Set(contents.map(({ kind }) => kind))],
): [ContentKind, number][] {
  return kinds
    .map((kind): [ContentKind, number] => [kind, contents.filter((content) => content.kind === kind).length])
    .filter(([, count]) => count)
}

/** Such counts as a text: "2文本,1图片" or "2 text, 1 image". */
export const countsText = (
  counts: readonly [ContentKind, number][],
  offers: readonly OfferedKind[],
  comma = Main_MultiLang.getLngStr('brace').replace('，', ','),
): string =>
  counts
    .map(([kind, count]) => {
      const { name } = offers.find((offer) => offer.kind === kind)!
      return Main_MultiLang.getLngStr('counted', count, name.toLowerCase())
    })
    .join(comma)
