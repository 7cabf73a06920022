import { findable } from '@/contract/text/accents'
import type { Store } from './store'

/** Stands behind every text, so that its last characters begin a triple too. */
const END = '\u0001\u0001'

/** Texts as the index takes them: it knows them by their triples of characters. */
export const indexed = (...texts: string[]): string =>
  texts
    .filter(Boolean)
    .flatMap(findable)
    .map((text) => text + END)
    .join('')

const quoted = (words: string) => `"${words.replaceAll('"', '""')}"`

/**
 * The search for words in one of an index's texts, in any case; nothing when no text holds them. One or two characters
 * are looked for by all triples that begin with them, which `<index>_terms` lists.
 */
export function matching(store: Store, index: string, text: string, words: string): string | undefined {
  if ([...words].length >= 3) return `${text} : ${quoted(words)}`
  const from = words.toLowerCase()
  const terms = store
    .statement(`SELECT term FROM ${index}_terms WHERE term >= ? AND term < ?`)
    .all(from, `${from}\u{10ffff}`) as { term: string }[]
  if (!terms.length) return undefined
  return `${text} : (${terms.map(({ term }) => quoted(term)).join(' OR ')})`
}
