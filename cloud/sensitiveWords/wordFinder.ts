import { withoutAccents } from '@/contract/text/accents'

/** Upper and lower case count as one, and every sign keeps its place. */
function fold(text: string): string {
  const folded = text.toLowerCase()
  if (folded.length === text.length) return folded
  return Array.from({ length: text.length }, (_, place) => {
    const sign = text[place]!
    const small = sign.toLowerCase()
    return small.length === 1 ? small : sign
  }).join('')
}

/** Signs that nobody sees, whatever they cut apart: soft hyphens, joiners, marks of direction and their like. */
const UNSEEN =
  '\\xad\\u034f\\u061c\\u115f\\u1160\\u17b4\\u17b5\\u180b-\\u180f\\u200b-\\u200f\\u202a-\\u202e\\u2060-\\u206f\\u3164\\ufe00-\\ufe0f\\ufeff\\uffa0'
const unseen = new RegExp(`[${UNSEEN}]+`, 'g')
const blank = new RegExp(`[\\s${UNSEEN}]+`, 'g')
const seen = new RegExp(`[^\\s${UNSEEN}]`, 'g')

export const withoutUnseen = (text: string): string => text.replace(unseen, '')

/** The words of a language without blanks can't be told apart, so a run of its signs counts as one. */
function scriptOf(sign = ''): string {
  if (/\p{Script=Han}/u.test(sign)) return 'han'
  return /[\p{L}\p{M}\p{N}]/u.test(sign) ? 'letters' : ''
}

/** Whether a word ends before a place of a text, or begins there. */
function isBetweenWords(text: string, place: number): boolean {
  const script = scriptOf(text[place])
  return !script || script !== scriptOf(text[place - 1])
}

/** "nghiêng", whose marks may be signs of their own. */
const LONGEST_SYLLABLE = 10
const VIETNAMESE_SYLLABLE =
  /^(?:ngh?|[cknpt]h|gh?|gi|qu|tr|[bcdhklmnprstvx])?[aeiouy]{1,3}(?:[cn]h|ng|[cmnpt])?$/

/**
 * Whether a place lies within a Vietnamese syllable. They are written apart, so that what is only a part of one is no word:
 * "chó" in "nhanh chóng", "ngu" in "Nguyễn".
 */
function isWithinSyllable(text: string, place: number): boolean {
  const before = /[\p{L}\p{M}]*$/u.exec(text.slice(Math.max(0, place - LONGEST_SYLLABLE), place))![0]
  const behind = /^[\p{L}\p{M}]*/u.exec(text.slice(place, place + LONGEST_SYLLABLE))![0]
  return !!before && !!behind && VIETNAMESE_SYLLABLE.test(withoutAccents(before + behind))
}

/** Finds all of many words in one pass: what it costs depends on the text, hardly on the number of words. */
export class WordFinder {
  private readonly words = new Set<string>()
  /** How long the words are that begin with a sign. */
  private readonly lengths = new Map<string, Set<number>>()

  constructor(words: Iterable<string>) {
    for (const word of words) {
      const folded = fold(word).replace(blank, '')
      if (!folded) continue
      this.words.add(folded)
      const known = this.lengths.get(folded[0]!)
      if (known) known.add(folded.length)
      else this.lengths.set(folded[0]!, new Set([folded.length]))
    }
  }

  /**
   * Where a word begins and ends, for each one in the text; they may overlap. Blanks may stand in it, as long as it
   * isn't made of parts of other words: "this hit" holds nothing.
   */
  *find(text: string): Iterable<[from: number, to: number]> {
    const folded = fold(text)
    const places = Array.from(folded.matchAll(seen), ({ index }) => index)
    const joined = folded.replace(blank, '')
    for (let first = 0; first < joined.length; first++) {
      for (const length of this.lengths.get(joined[first]!) ?? []) {
        if (!this.words.has(joined.slice(first, first + length))) continue
        const from = places[first]!
        const to = places[first + length - 1]! + 1
        if (isWithinSyllable(folded, from) || isWithinSyllable(folded, to)) continue
        const isWhole = to - from === length || withoutUnseen(folded.slice(from, to)).length === length
        if (isWhole || (isBetweenWords(folded, from) && isBetweenWords(folded, to))) yield [from, to]
      }
    }
  }
}
