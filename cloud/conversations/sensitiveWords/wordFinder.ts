import { withoutAccents } from '@/contract/text/accents'

/** Signs that nobody sees, whatever they cut apart: soft hyphens, joiners, marks of direction and their like. */
const unseen = /\p{Default_Ignorable_Code_Point}+/gu
export const withoutUnseen = (text: string): string => text.replace(unseen, '')

const BLANK = /[\s\u2800]/

/** A letter with the marks that belong to it. */
const SIGN = /\P{M}\p{M}*|\p{M}+/gu
/** Of these there are wide, bold and other forms, which say the same. */
const LETTER = /[\p{Alphabetic}\p{Nd}]/u

/** What a reader takes a text for, without blanks, and where the signs of that stand in it. Upper and lower case count as one. */
function read(text: string): { signs: string; places: [from: number, to: number][] } {
  let signs = ''
  const places: [from: number, to: number][] = []
  for (const { 0: written, index } of text.matchAll(SIGN)) {
    if (BLANK.test(written)) continue
    const sign = withoutUnseen(written.normalize(LETTER.test(written) ? 'NFKC' : 'NFC')).toLowerCase()
    signs += sign
    while (places.length < signs.length) places.push([index, index + written.length])
  }
  return { signs, places }
}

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
  return !!before && !!behind && VIETNAMESE_SYLLABLE.test(withoutAccents(before + behind).toLowerCase())
}

/** Finds all of many words in one pass: what it costs depends on the text, hardly on the number of words. */
export class WordFinder {
  private readonly words = new Set<string>()
  /** How long the words are that begin with a sign. */
  private readonly lengths = new Map<string, Set<number>>()

  constructor(words: Iterable<string>) {
    for (const word of words) {
      const { signs } = read(word)
      if (!signs) continue
      this.words.add(signs)
      const known = this.lengths.get(signs[0]!)
      if (known) known.add(signs.length)
      else this.lengths.set(signs[0]!, new Set([signs.length]))
    }
  }

  /**
   * Where a word begins and ends, for each one in the text; they may overlap. Blanks may stand in it, as long as it
   * isn't made of parts of other words: "this hit" holds nothing.
   */
  *find(text: string): Iterable<[from: number, to: number]> {
    const { signs, places } = read(text)
    for (let first = 0; first < signs.length; first++) {
      for (const length of this.lengths.get(signs[first]!) ?? []) {
        if (!this.words.has(signs.slice(first, first + length))) continue
        const [from] = places[first]!
        const [, to] = places[first + length - 1]!
        if (isWithinSyllable(text, from) || isWithinSyllable(text, to)) continue
        const isWhole = !BLANK.test(text.slice(from, to))
        if (isWhole || (isBetweenWords(text, from) && isBetweenWords(text, to))) yield [from, to]
      }
    }
  }
}
