import { offeredChannels } from '@/contract/channelRules'
import { readSetting } from '../settings/records'
import type { Store } from '../store/store'
import type { SensitiveRuleTable } from './schema'
import { WordFinder } from './wordFinder'

/** Whose messages: the kind of the rules, and the setting that switches them on. */
const sides = {
  visitor: { kind: 0, setting: 'sensvenable' },
  agent: { kind: 1, setting: 'sensoenable' },
} as const

const privateData: Record<string, RegExp> = {
  phone: /(?<!\d)1[3-9]\d{9}(?!\d)/g,
  email: /[a-z\d][\w.-]*@[\w-]+(?:\.[\w-]{2,9}){1,2}/gi,
}

interface Filter {
  finder: WordFinder
  patterns: RegExp[]
}

/** What holds on each channel, by kind and channel; whoever changes the rules forgets it. */
const known = new WeakMap<Store, Map<string, Filter>>()
export const forgetRules = (store: Store): boolean => known.delete(store)

/** Puts stars in the place of the sensitive words that are forbidden on the channel. */
export function maskWords(store: Store, side: keyof typeof sides, channel: number, text: string): string {
  const { kind, setting } = sides[side]
  if (!readSetting(store, setting)) return text
  const { finder, patterns } = filterFor(store, kind, channel)
  const found = [
    ...finder.find(text),
    ...patterns.flatMap((pattern) =>
      [...text.matchAll(pattern)].map(({ index, 0: data }) => [index, index + data.length] as const),
    ),
  ]
  return found.length ? masked(text, found) : text
}

function masked(text: string, found: readonly (readonly [from: number, to: number])[]): string {
  const isHidden = new Uint8Array(text.length)
  for (const [from, to] of found) isHidden.fill(1, from, to)
  let place = 0
  return Array.from(text, (sign) => {
    const shown = isHidden[place] ? '*' : sign
    place += sign.length
    return shown
  }).join('')
}

function filterFor(store: Store, kind: number, channel: number): Filter {
  const filters = known.get(store) ?? new Map<string, Filter>()
  known.set(store, filters)
  const name = `${kind} ${channel}`
  const filter = filters.get(name) ?? readFilter(store, kind, channel)
  filters.set(name, filter)
  return filter
}

/** A rule for no channel, or for all that are offered, holds everywhere. */
function holdsOn(accessway: string, channel: number): boolean {
  const channels = JSON.parse(accessway) as string[]
  return (
    !channels.length ||
    channels.includes(String(channel)) ||
    offeredChannels.every((code) => channels.includes(String(code)))
  )
}

function readFilter(store: Store, kind: number, channel: number): Filter {
  const rules = store
    .statement('SELECT ruletype, word, accessway FROM sensitive_rules WHERE kind = ?')
    .all(kind) as Pick<SensitiveRuleTable, 'ruletype' | 'word' | 'accessway'>[]
  const wordsOf = (type: number) =>
    rules
      .filter(({ ruletype, accessway }) => ruletype === type && holdsOn(accessway, channel))
      .flatMap(({ word }) => JSON.parse(word) as string[])
  return {
    finder: new WordFinder(wordsOf(0)),
    patterns: [...new Set(wordsOf(1))].map((name) => privateData[name]!),
  }
}
