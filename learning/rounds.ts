import { chanceFrom, shuffled, someOf } from './chance'
import type { Company } from './companies'
import { exampleOf, frequentSigns, type Example } from './examples'
import { Model } from './model'
import { showPart, showWhole } from './showing'

const SIGNS = 36_000
const SIZE = 256
const HIDDEN = 64
/** So much each company hears of what customers say who want nothing of it, and of what others couldn't answer. */
const SMALL_TALK = 40
const ELSEWHERE = 10
/** So many companies are shown before what was learnt moves. */
const TOGETHER = 4
const LEFT_OUT = { drop: 0.3, sub: 0.1, single: 0.15 }

export interface Learning {
  model: Model
  signs: string[]
  /** Shows every company once. Returns the loss for each question. */
  round: (pace: number) => number
  exampleOf: (company: Company) => Example
}

export function startLearning(companies: Company[], smallTalk: string[] = []): Learning {
  const chance = chanceFrom(1)
  const frequent = frequentSigns(companies, SIGNS)
  const signs = frequent.map(([sign]) => sign)
  const rows = new Map(signs.map((sign, row) => [sign, row]))
  const elsewhere = companies.flatMap(({ unanswered }) => unanswered)
  const examples = companies.map((company) => {
    const besides = [...someOf(smallTalk, SMALL_TALK, chance), ...someOf(elsewhere, ELSEWHERE, chance)]
    return exampleOf({ ...company, unanswered: [...company.unanswered, ...besides] }, rows)
  })
  const counts = frequent.map(([, count]) => count)
  const model = new Model(counts, SIZE, HIDDEN, chance)
  const round = (pace: number) => {
    const inTurn = shuffled(examples, chance)
    let loss = 0
    let questions = 0
    for (let at = 0; at < inTurn.length; at += TOGETHER) {
      let together = 0
      for (const example of inTurn.slice(at, at + TOGETHER)) {
        const shown = showPart(example, LEFT_OUT, chance)
        loss += model.learnFrom(shown)
        together += shown.right.length
      }
      model.step(together, pace)
      questions += together
    }
    return loss / questions
  }
  return { model, signs, round, exampleOf: (company) => exampleOf(company, rows) }
}

/** The share of questions that find their entry first, and among the first three. */
export function foundBy(model: Model, examples: Example[]): { first: number; amongThree: number } {
  let [asked, first, amongThree] = [0, 0, 0]
  for (const example of examples) {
    const shown = showWhole(example)
    const scores = model.scores(shown)
    const entries = example.entries.length
    for (const [row, right] of shown.right.entries()) {
      if (right === entries) continue
      const own = scores.subarray(row * entries, (row + 1) * entries)
      const better = own.reduce((count, score) => count + (score > own[right]! ? 1 : 0), 0)
      asked++
      if (better < 1) first++
      if (better < 3) amongThree++
    }
  }
  return { first: first / asked, amongThree: amongThree / asked }
}
