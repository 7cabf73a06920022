import { END, isHan, tokensOf } from './tokens'
import { guessed, meantAt, type Topic } from './topics'

/** One thing that a text says. */
export interface Unit {
  /** What it may mean, where the general table knows it. */
  means: readonly Topic[]
  /** The parts by which it is found as it was written, each with its share of the whole. */
  letters: ReadonlyMap<string, number>
  weight: number
}

const OF_ONE_LETTER = 0.5
const OF_NUMBERS = 0.3
/** Words that the table doesn't have say less for sure than those it knows. */
const OF_OTHERS = 0.75
/** Of what stands for itself: the pairs of Chinese characters, or the groups of three letters. */
const OF_PAIRS = 0.65
/** Parts of a word alone are never the word. */
const OF_GROUPS = 0.8

/** Groups of three letters: most of them survive a slip of the finger. */
export function groupsOf(word: string): string[] {
  const framed = `^${word}$`
  return Array.from({ length: Math.max(0, framed.length - 2) }, (_, at) => `~${framed.slice(at, at + 3)}`)
}

function hanLetters(letters: readonly string[]): Map<string, number> {
  const shares = new Map<string, number>()
  const add = (part: string, share: number) => shares.set(part, (shares.get(part) ?? 0) + share)
  const pairs = letters.length - 1
  for (const letter of letters) add(letter, (pairs ? 1 - OF_PAIRS : 1) / letters.length)
  for (let at = 0; at < pairs; at++) add(letters[at]! + letters[at + 1]!, OF_PAIRS / pairs)
  return shares
}

function wordLetters(words: readonly string[], isSure = false): Map<string, number> {
  const shares = new Map<string, number>()
  for (const word of words) {
    shares.set(word, 1 / words.length)
    if (word.length < 4 || isSure) continue
    const groups = groupsOf(word)
    for (const group of groups) shares.set(group, OF_GROUPS / groups.length / words.length)
  }
  return shares
}

const lettersOf = (tokens: readonly string[], isSure = false) =>
  isHan(tokens[0]!) ? hanLetters(tokens) : wordLetters(tokens, isSure)

/** A word or run of characters that the table doesn't have. */
function own(tokens: readonly string[]): Unit {
  const [first] = tokens as [string]
  const isNumber = /^\p{N}/u.test(first)
  const isShort = isHan(first) && tokens.length === 1
  return {
    means: isHan(first) ? [] : guessed(first),
    letters: lettersOf(tokens),
    weight: isNumber ? OF_NUMBERS : isShort ? OF_ONE_LETTER : OF_OTHERS,
  }
}

/** What a text says, without the words that say little. */
export function unitsOf(text: string): Unit[] {
  const tokens = tokensOf(text)
  const units: Unit[] = []
  const seen = new Set<string>()
  let run: string[] = []
  const add = (unit: Unit, name: string) => {
    if (!seen.has(name)) units.push(unit)
    seen.add(name)
  }
  const close = () => {
    if (run.length) add(own(run), run.join(''))
    run = []
  }
  for (let at = 0; at < tokens.length;) {
    const token = tokens[at]!
    const known = meantAt(tokens, at)
    if (!known && token !== END && isHan(token)) {
      run.push(token)
      at++
      continue
    }
    close()
    if (known?.means.length) {
      const words = tokens.slice(at, at + known.length)
      const { means } = known
      add(
        {
          means,
          letters: lettersOf(words, true),
          weight: means[0]!.weight,
        },
        means.map(({ name }) => name).join(''),
      )
    } else if (!known && token !== END) add(own([token]), token)
    at += known?.length ?? 1
  }
  close()
  return units.length ? units : chatter(tokens.filter((token) => token !== END))
}

/** Where a text has only words that say little, it is like no other text than those. */
function chatter(said: readonly string[]): Unit[] {
  if (!said.length) return []
  const letters = new Map(Array.from(lettersOf(said), ([part, share]) => [`=${part}`, share]))
  return [{ means: [], letters, weight: 1 }]
}
