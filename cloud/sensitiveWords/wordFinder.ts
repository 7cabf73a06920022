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

/** Finds all of many words in one pass: what it costs depends on the text, hardly on the number of words. */
export class WordFinder {
  private readonly words = new Set<string>()
  /** How long the words are that begin with a sign. */
  private readonly lengths = new Map<string, Set<number>>()

  constructor(words: Iterable<string>) {
    for (const word of words) {
      const folded = fold(word).replace(/\s+/g, '')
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
    const places = Array.from(folded.matchAll(/\S/g), ({ index }) => index)
    const joined = folded.replace(/\s+/g, '')
    for (let first = 0; first < joined.length; first++) {
      for (const length of this.lengths.get(joined[first]!) ?? []) {
        if (!this.words.has(joined.slice(first, first + length))) continue
        const from = places[first]!
        const to = places[first + length - 1]! + 1
        const isWhole = to - from === length
        if (isWhole || (isBetweenWords(folded, from) && isBetweenWords(folded, to))) yield [from, to]
      }
    }
  }
}
