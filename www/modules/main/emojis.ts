import type { CompactEmoji } from 'emojibase'

export interface Emoji {
  /** Code points, such as "1F44D"; recent emojis are stored by it. */
  hexcode: string
  /** The emoji itself. */
  unicode: string
  label: string
  group: number
}

const files: Record<string, () => Promise<{ default: CompactEmoji[] }>> = {
  cn: () => import('emojibase-data/zh/compact.json'),
  big5: () => import('emojibase-data/zh-hant/compact.json'),
  en: () => import('emojibase-data/en/compact.json'),
  kr: () => import('emojibase-data/ko/compact.json'),
  th: () => import('emojibase-data/th/compact.json'),
  vi: () => import('emojibase-data/vi/compact.json'),
}

/** The emojis in the order of the pickers, named in the language, or in English where it has no names. */
export async function loadEmojis(lng: string): Promise<Emoji[]> {
  const { default: entries } = await (files[lng] ?? files.en!)()
  return entries.flatMap(({ hexcode, unicode, label, group }) =>
    // Only parts of emojis, such as the letters of flags, stand in no group.
    group === undefined ? [] : [{ hexcode, unicode, label, group }],
  )
}
