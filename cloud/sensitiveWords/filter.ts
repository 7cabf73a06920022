import { readSetting } from '../settings/records'
import type { Store } from '../store/store'
import type { SensitiveRuleTable } from './schema'

/** Whose messages: the kind of the rules, and the setting that switches them on. */
const sides = {
  visitor: { kind: 0, setting: 'sensvenable' },
  agent: { kind: 1, setting: 'sensoenable' },
} as const

const privateWords: Record<string, RegExp> = {
  phone: /(?<!\d)1[3-9]\d{9}(?!\d)/g,
  email: /[a-z\d][\w.-]*@[\w-]+(?:\.[\w-]{2,9}){1,2}/gi,
}

/** Puts stars in the place of the sensitive words that are forbidden on the channel. */
export function maskWords(store: Store, side: keyof typeof sides, channel: number, text: string): string {
  return patterns(store, side, channel).reduce(
    (masked, pattern) => masked.replace(pattern, (word) => '*'.repeat([...word].length)),
    text,
  )
}

function patterns(store: Store, side: keyof typeof sides, channel: number): RegExp[] {
  const { kind, setting } = sides[side]
  if (!readSetting(store, setting)) return []
  const rules = store.statement('SELECT * FROM sensitive_rules WHERE kind = ?').all(kind)
  return (rules as SensitiveRuleTable[]).flatMap(({ ruletype, word, accessway }) => {
    const channels = JSON.parse(accessway) as string[]
    if (channels.length && !channels.includes(String(channel))) return []
    const words = JSON.parse(word) as string[]
    return words.map((entry) => (ruletype === 1 ? privateWords[entry]! : exactly(entry)))
  })
}

const exactly = (word: string) => new RegExp(word.replace(/[\\^$*+?.()|[\]{}/-]/g, '\\$&'), 'gi')
