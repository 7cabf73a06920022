import { readFileSync } from 'node:fs'

/** How much it counts that a question is like an entry's, like its answer, or has rare words in common; and that it is like none. */
export interface Weights {
  question: number
  answer: number
  rare: number
  none: number
}

interface Learnt {
  /** Of how many numbers a meaning consists. */
  size: number
  /** The row of each sign whose meaning is known. */
  rows: ReadonlyMap<string, number>
  /** Each row is a meaning, in steps of its own width. */
  steps: Float32Array
  meanings: Int8Array
  /** What somebody seeks who says something: a layer on top of what it means. */
  hidden: number
  into: Float32Array
  intoBias: Float32Array
  out: Float32Array
  outBias: Float32Array
  /** For entries that have both, a question alone, or an answer alone. */
  weights: { both: Weights; question: Weights; answer: Weights }
  /** How much counts what was said before. */
  share: number
  /** What each tone means; what each sign tells of it, in steps of one loudness; and how likely it is in a talk. */
  tones: Float32Array
  signTones: Int8Array
  loudness: number
  shifts: readonly number[]
}

interface Head {
  size: number
  hidden: number
  signs: string
  weights: [number, number, number, number][]
  share: number
  shifts: number[]
  loudness: number
}

/** What customers want that no company writes down: a person, nothing more, a greeting, and only to be heard. */
export const WANTS = ['person', 'nothing', 'greeting', 'hearing'] as const
export type Want = (typeof WANTS)[number]

/** At last, that it is still about what was told before. */
const TONES = [...WANTS, 'same'] as const
type Tone = (typeof TONES)[number]

/** Reads what `npm run learn` has written. */
function read(): Learnt {
  const { buffer, byteOffset } = readFileSync(new URL('./learnt.bin', import.meta.url))
  const length = new DataView(buffer, byteOffset).getUint32(0, true)
  const head = JSON.parse(Buffer.from(buffer, byteOffset + 4, length).toString()) as Head
  const { size, hidden, share, shifts, loudness } = head
  const signs = head.signs.split('\n')
  let at = byteOffset + 4 + length
  const floats = (count: number) => {
    // Copied, since they may lie at any byte.
    const taken = new Float32Array(buffer.slice(at, at + 4 * count))
    at += 4 * count
    return taken
  }
  const [both, question, answer] = head.weights.map(([question, answer, rare, none]) => ({
    question,
    answer,
    rare,
    none,
  }))
  return {
    size,
    hidden,
    share,
    shifts,
    loudness,
    rows: new Map(signs.map((sign, row) => [sign, row])),
    steps: floats(signs.length),
    into: floats(hidden * size),
    intoBias: floats(hidden),
    out: floats(size * hidden),
    outBias: floats(size),
    tones: floats(TONES.length * size),
    meanings: new Int8Array(buffer, at, signs.length * size),
    signTones: new Int8Array(buffer, at + signs.length * size, signs.length * TONES.length),
    weights: { both: both!, question: question!, answer: answer! },
  }
}

let learnt: Learnt | undefined
const known = () => (learnt ??= read())

/** The place of a sign among those that are learnt. */
export const placeOf = (sign: string): number | undefined => known().rows.get(sign)

export const learntSigns = (): number => known().rows.size

export const isLearnt = (sign: string): boolean => placeOf(sign) !== undefined

/** How much a sign tells of what is meant; one that was never learnt is rare. */
export function weightOf(sign: string): number {
  const { size, rows, steps, meanings } = known()
  const row = rows.get(sign)
  if (row === undefined) return 1
  let sum = 0
  for (let at = row * size; at < (row + 1) * size; at++) sum += meanings[at]! ** 2
  return steps[row]! * Math.sqrt(sum)
}

export const weights = () => known().weights

/** Of length 1, so that the product of two tells how like they are; a text of which nothing is known means nothing. */
export type Meaning = Float32Array

export function likeness(one: Meaning, other: Meaning): number {
  let sum = 0
  for (let at = 0; at < one.length; at++) sum += one[at]! * other[at]!
  return sum
}

function ofLengthOne(meaning: Meaning): Meaning {
  const length = Math.sqrt(likeness(meaning, meaning))
  if (length) for (let at = 0; at < meaning.length; at++) meaning[at]! /= length
  return meaning
}

function add(meaning: Meaning, signs: readonly string[], share = 1): void {
  const { size, rows, steps, meanings } = known()
  for (const sign of signs) {
    const row = rows.get(sign)
    if (row === undefined) continue
    const step = share * steps[row]!
    const from = row * size
    for (let at = 0; at < size; at++) meaning[at]! += step * meanings[from + at]!
  }
}

export function meaningOf(signs: readonly string[]): Meaning {
  const meaning = new Float32Array(known().size)
  add(meaning, signs)
  return ofLengthOne(meaning)
}

/** What something means that is said after something else. */
export function meaningAfter(signs: readonly string[], before: readonly string[]): Meaning {
  const { size, share } = known()
  const meaning = new Float32Array(size)
  add(meaning, signs)
  add(meaning, before, share)
  return ofLengthOne(meaning)
}

const SHARPER = 4

/** What an entry should mean that answers somebody who says this. */
export function soughtBy(meaning: Meaning): Meaning {
  const { size, hidden, into, intoBias, out, outBias } = known()
  const sought = new Float32Array(size)
  // Where nothing of a text is known, only what it has in common with an entry can lead there.
  const isKnown = likeness(meaning, meaning) > 0
  if (!isKnown) return sought
  for (let at = 0; at < size; at++) sought[at] = meaning[at]! + outBias[at]!
  for (let unit = 0; unit < hidden; unit++) {
    let sum = intoBias[unit]!
    for (let at = 0; at < size; at++) sum += SHARPER * meaning[at]! * into[unit * size + at]!
    if (sum > 0) for (let at = 0; at < size; at++) sought[at]! += sum * out[at * hidden + unit]!
  }
  return ofLengthOne(sought)
}

/** How likely each tone is, as a logarithm like that of entries, and `none`: that something is sought which no entry tells. */
export function tonesOf(signs: readonly string[], sought: Meaning): Record<Tone | 'none', number> {
  const { size, rows, tones, signTones, loudness, shifts, weights } = known()
  const learnt = signs.flatMap((sign) => rows.get(sign) ?? [])
  const step = loudness / Math.sqrt(Math.max(learnt.length, 1))
  const heard = TONES.map((tone, at) => {
    const told = learnt.reduce((sum, row) => sum + signTones[row * TONES.length + at]!, 0)
    const meant = SHARPER * likeness(sought, tones.subarray(at * size, (at + 1) * size))
    return [tone, meant + step * told + shifts[at]! - (tone === 'same' ? 0 : weights.both.none)]
  })
  return { ...Object.fromEntries(heard), none: shifts[TONES.length] } as Record<Tone | 'none', number>
}
