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

/** Finds all of many words in one pass: what it costs depends on the text, hardly on the number of words. */
export class WordFinder {
  private readonly words = new Set<string>()
  /** How long the words are that begin with a sign. */
  private readonly lengths = new Map<string, Set<number>>()

  constructor(words: Iterable<string>) {
    for (const word of words) {
      const folded = fold(word)
      if (!folded) continue
      this.words.add(folded)
      const known = this.lengths.get(folded[0]!)
      if (known) known.add(folded.length)
      else this.lengths.set(folded[0]!, new Set([folded.length]))
    }
  }

  /** Where a word begins and ends, for each one in the text; they may overlap. */
  *find(text: string): Iterable<[from: number, to: number]> {
    const folded = fold(text)
    for (let from = 0; from < folded.length; from++) {
      for (const length of this.lengths.get(folded[from]!) ?? []) {
        if (this.words.has(folded.slice(from, from + length))) yield [from, from + length]
      }
    }
  }
}
