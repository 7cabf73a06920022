import type { CompactEmoji } from 'emojibase'
import { shallowReactive } from 'vue'
import { identity } from '@/www/shared/config/identity'
import { storage } from '@/www/shared/config/storage'

const KEY = 'recentEmojis'
const MOST_RECENT = 20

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

/** The emojis in the order of the pickers, named in the window's language, or in English where it has no names. */
async function loadData(): Promise<Emoji[]> {
  const { default: entries } = await (files[identity.lng] ?? files.en!)()
  return entries.flatMap(({ hexcode, unicode, label, group }) =>
    // Only parts of emojis, such as the letters of flags, stand in no group.
    group === undefined ? [] : [{ hexcode, unicode, label, group }],
  )
}

const usual: readonly string[] = [
  '1F44D',
  '1F603',
  '1F618',
  '1F60D',
  '1F606',
  '1F61C',
  '1F605',
  '1F602',
  '1F631',
]

/** The emojis for every picker. */
export const emojis = shallowReactive({
  data: undefined as Emoji[] | undefined,

  /** Calls back with the list, at once when it is there; without a callback, `data` tells of its arrival. */
  async load(callback?: (list: Emoji[]) => void): Promise<void> {
    if (!emojis.data) {
      const loaded = await loadData()
      emojis.data ??= loaded
    }
    callback?.(emojis.data)
  },

  /** Codes of the emojis used last, the newest first. */
  recent(): readonly string[] {
    const stored = storage.get<string[]>(KEY)
    return Array.isArray(stored) && stored.length ? stored : usual
  },

  addToRecent(hexcode: string): void {
    const others = emojis.recent().filter((code) => code !== hexcode)
    storage.set(KEY, [hexcode, ...others].slice(0, MOST_RECENT))
  },
})
