import type { Example, Question } from './examples'

/** Each is learnt: an entry may be found by its question and its answer, or by one of them alone. */
export const BY_BOTH = 0
const BY_QUESTION = 1
const BY_ANSWER = 2

/** The signs of many texts in one row, so that nothing is made for each text. */
export class Texts {
  readonly signs: number[] = []
  /** Behind a text stands what was said before it. */
  readonly own: number[] = []
  readonly ends: number[] = []

  add(signs: number[], isKept?: () => boolean, before: number[] = []): void {
    const from = this.signs.length
    if (isKept) for (const sign of signs) if (isKept()) this.signs.push(sign)
    if (this.signs.length === from) for (const sign of signs) this.signs.push(sign)
    this.own.push(this.signs.length)
    for (const sign of before) if (!isKept || isKept()) this.signs.push(sign)
    this.ends.push(this.signs.length)
  }
}

/** A company as it is shown once. */
export interface Shown {
  mode: number
  asked: Texts
  questions: Texts
  answers: Texts
  /** For each that is asked: how much of it stands in each entry in rare signs. */
  rare: Float32Array
  /** For each that is asked: the place of its entry, or the number of entries where none answers it; the wants stand behind. */
  right: number[]
  /** In a talk, for each that is asked: the place of the entry that was told last, or -1. */
  told?: number[]
}

function show(
  { entries }: Example,
  asked: readonly Question[],
  kept: number[],
  mode: number,
  chance?: () => number,
  drop = 0,
): Shown {
  const isKept = chance && (() => chance() >= drop)
  const isKeptOfEntry = chance && (() => chance() >= drop / 2)
  const shown: Shown = {
    mode,
    asked: new Texts(),
    questions: new Texts(),
    answers: new Texts(),
    rare: new Float32Array(asked.length * kept.length),
    right: [],
  }
  const places = new Map(kept.map((entry, place) => [entry, place]))
  let at = 0
  for (const { signs, rare, entry, before, told } of asked) {
    shown.asked.add(signs, isKept, before)
    shown.right.push(entry < 0 ? kept.length - 1 - entry : (places.get(entry) ?? kept.length))
    if (told !== undefined) (shown.told ??= []).push(places.get(told) ?? -1)
    for (const place of kept) shown.rare[at++] = rare[place]!
  }
  for (const place of kept) {
    const { questions, answer } = entries[place]!
    shown.questions.add(questions[chance && chance() < 0.3 ? 1 : 0], isKeptOfEntry)
    shown.answers.add(answer, isKeptOfEntry)
  }
  return shown
}

export const showWhole = (example: Example, asked = example.asked): Shown =>
  show(example, asked, [...example.entries.keys()], BY_BOTH)

export interface Leaving {
  /** The share of signs that are left out, so that no single one decides. */
  drop: number
  /** The share of entries that are left out, so that it learns when to say nothing. */
  sub: number
  /** The share of companies whose entries are found by their question alone, and by their answer alone. */
  single: number
}

export function showPart(
  example: Example,
  asked: readonly Question[],
  { drop, sub, single }: Leaving,
  chance: () => number,
): Shown {
  const gone = sub * 2 * chance()
  const kept = [...example.entries.keys()].filter(() => chance() >= gone)
  const drawn = chance()
  const mode = drawn < single ? BY_QUESTION : drawn < 2 * single ? BY_ANSWER : BY_BOTH
  // Without signs a text has no direction, and its slopes would be endless.
  const known = asked.filter(({ signs }) => signs.length)
  return show(example, known, kept.length ? kept : [0], mode, chance, drop)
}
