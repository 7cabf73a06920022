import { offeredChannels } from '@/contract/channelRules'
import { begunContacts, nearlyContactsIn } from '@/contract/contacts'
import { linesOf } from '@/contract/text/markupWords'
import { readableBody } from '@/cloud/ground/readableBody'
import { isPersonal, mobilesAtHome } from '@/cloud/language/words/mobiles'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { withoutHidden } from './hiddenWords'
import type { SensitiveRuleTable } from './schema'
import { WordFinder, withoutUnseen } from './wordFinder'

/** Whose messages: the kind of the rules, and the setting that switches them on. */
const sides = {
  visitor: { kind: 0, setting: 'sensvenable' },
  agent: { kind: 1, setting: 'sensoenable' },
} as const

interface Filter {
  finder: WordFinder
  /** The kinds of private data: "phone" for mobile numbers, "email". */
  kinds: string[]
}

/** What holds on each channel, by kind and channel; whoever changes the rules forgets it. */
const known = new WeakMap<Store, Map<string, Filter>>()
export const forgetRules = (store: Store): boolean => known.delete(store)

/**
 * Puts stars in the place of the sensitive words that are forbidden on the channel. While somebody is typing, a number is as private
 * before its last digit.
 */
export function maskWords(
  store: Store,
  side: keyof typeof sides,
  channel: number,
  text: string,
  isTyping = false,
): string {
  const { kind, setting } = sides[side]
  if (!readSetting(store, setting)) return text
  const { finder, kinds } = filterFor(store, kind, channel)
  const contacts = kinds.length
    ? [
        ...nearlyContactsIn(text).filter((one) => one.kind !== 'phone' || isPersonal(one.value)),
        ...mobilesAtHome(store, text, isTyping),
        ...(isTyping ? begunContacts(text) : []),
      ]
    : []
  const found = [
    ...finder.find(text),
    ...contacts.filter((contact) => kinds.includes(contact.kind)).map(({ from, to }) => [from, to] as const),
  ]
  return found.length ? masked(text, found) : text
}

/** What stands behind this mark is drawn from right to left. */
const asDrawn = (text: string): string =>
  text.replace(/\u202e([^\u202c]*)/g, (_, signs: string) => [...signs].reverse().join(''))

/**
 * Whether something forbidden keeps an agent's text from going out. Looks, comments, words and signs that nobody sees may cut it
 * apart: "re<b>fund</b>".
 */
export function isForbidden(store: Store, channel: number, markup: string): boolean {
  const readings = [markup, linesOf(markup), linesOf(withoutHidden(readableBody(markup)))]
  const drawn = readings.map((text) => withoutUnseen(asDrawn(text)))
  return [...new Set(drawn)].some((text) => maskWords(store, 'agent', channel, text) !== text)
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
    kinds: wordsOf(1),
  }
}
