import type { Example } from './examples'

/** Each is learnt: an entry may be found by its question and its answer, or by one of them alone. */
export const BY_BOTH = 0
const BY_QUESTION = 1
const BY_ANSWER = 2

/** The signs of many texts in one row, so that nothing is made for each text. */
export class Texts {
  readonly signs: number[] = []
  readonly ends: number[] = []

  add(signs: number[], isKept?: () => boolean): void {
    const before = this.signs.length
    if (isKept) for (const sign of signs) if (isKept()) this.signs.push(sign)
    if (this.signs.length === before) for (const sign of signs) this.signs.push(sign)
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
  /** For each that is asked: the place of its entry, or the number of entries where none answers it. */
  right: number[]
}

function show(
  { entries, asked, translated }: Example,
  kept: number[],
  mode: number,
  chance?: () => number,
  drop = 0,
): Shown {
  const isKept = chance && (() => chance() >= drop)
  const isKeptOfEntry = chance && (() => chance() >= drop / 2)
  // Without signs a text has no direction, and its slopes would be endless.
  const all = chance ? [...asked, ...translated].filter(({ signs }) => signs.length) : asked
  const shown: Shown = {
    mode,
    asked: new Texts(),
    questions: new Texts(),
    answers: new Texts(),
    rare: new Float32Array(all.length * kept.length),
    right: [],
  }
  const places = new Map(kept.map((entry, place) => [entry, place]))
  let at = 0
  for (const { signs, rare, entry } of all) {
    shown.asked.add(signs, isKept)
    shown.right.push(places.get(entry) ?? kept.length)
    for (const place of kept) shown.rare[at++] = rare[place]!
  }
  for (const place of kept) {
    const { questions, answer } = entries[place]!
    shown.questions.add(questions[chance && chance() < 0.3 ? 1 : 0], isKeptOfEntry)
    shown.answers.add(answer, isKeptOfEntry)
  }
  return shown
}

export const showWhole = (example: Example): Shown => show(example, [...example.entries.keys()], BY_BOTH)

export interface Leaving {
  /** The share of signs that are left out, so that no single one decides. */
  drop: number
  /** The share of entries that are left out, so that it learns when to say nothing. */
  sub: number
  /** The share of companies whose entries are found by their question alone, and by their answer alone. */
  single: number
}

export function showPart(example: Example, { drop, sub, single }: Leaving, chance: () => number): Shown {
  const gone = sub * 2 * chance()
  const kept = [...example.entries.keys()].filter(() => chance() >= gone)
  const drawn = chance()
  const mode = drawn < single ? BY_QUESTION : drawn < 2 * single ? BY_ANSWER : BY_BOTH
  return show(example, kept.length ? kept : [0], mode, chance, drop)
}
