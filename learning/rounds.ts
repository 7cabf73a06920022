import { chanceFrom, shuffled, someOf } from './chance'
import type { Company } from './companies'
import { exampleOf, frequentSigns, type Example } from './examples'
import { Model } from './model'
import { showPart, showWhole } from './showing'
import { WANTS, type Talk } from './talks'

const SIGNS = 36_000
const SIZE = 256
const HIDDEN = 64
/** So much each company hears of what customers say who want nothing of it, and of what others couldn't answer. */
const SMALL_TALK = 40
const ELSEWHERE = 10
/** So many companies are shown before what was learnt moves. */
const TOGETHER = 4
const LEFT_OUT = { drop: 0.3, sub: 0.1, single: 0.15 }
/** So much faster is learnt what only talks teach, and so much slower what companies taught before. */
const OF_TALKS = 6
const OF_COMPANIES = 0.05
/** So much of what else its customers ask is shown beside each talk, so that it isn't forgotten. */
const BESIDE = 16

export interface Learning {
  model: Model
  signs: string[]
  /** Shows every company once. Returns the loss for each question. */
  round: (pace: number) => number
  /** Shows every talk once, when companies have been learnt. */
  talkRound: (pace: number) => number
  exampleOf: (company: Company, talks?: readonly Talk[]) => Example
}

export function startLearning(
  companies: Company[],
  smallTalk: string[] = [],
  talks: ReadonlyMap<string, readonly Talk[]> = new Map(),
): Learning {
  const chance = chanceFrom(1)
  const said = companies.flatMap(({ name }) => talks.get(name) ?? [])
  const frequent = frequentSigns(companies, SIGNS, said)
  const signs = frequent.map(([sign]) => sign)
  const rows = new Map(signs.map((sign, row) => [sign, row]))
  const elsewhere = companies.flatMap(({ unanswered }) => unanswered)
  const examples = companies.map((company) => {
    const besides = [...someOf(smallTalk, SMALL_TALK, chance), ...someOf(elsewhere, ELSEWHERE, chance)]
    const whole = { ...company, unanswered: [...company.unanswered, ...besides] }
    return exampleOf(whole, rows, talks.get(company.name))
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
        const shown = showPart(example, [...example.asked, ...example.translated], LEFT_OUT, chance)
        loss += model.learnFrom(shown)
        together += shown.right.length
      }
      model.step(together, pace)
      questions += together
    }
    return loss / questions
  }
  const talkRound = (pace: number) => {
    const inTurn = shuffled(
      examples.filter(({ said }) => said.length),
      chance,
    )
    let loss = 0
    let said = 0
    for (let at = 0; at < inTurn.length; at += TOGETHER) {
      let together = 0
      for (const example of inTurn.slice(at, at + TOGETHER)) {
        const parts = [example.said, someOf(example.asked, BESIDE, chance)]
        const [talk, beside] = parts.map((asked) =>
          showPart(example, asked, { ...LEFT_OUT, single: 0 }, chance),
        )
        loss += model.learnFrom(talk!)
        model.learnFrom(beside!)
        said += talk!.right.length
        together += talk!.right.length + beside!.right.length
      }
      model.step(together, OF_COMPANIES * pace, OF_TALKS * pace)
    }
    return loss / said
  }
  return { model, signs, round, talkRound, exampleOf: (company, own) => exampleOf(company, rows, own) }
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

/** For each mark in talks, how often that was understood, and what else. Of entries `=` is the right one, `#` another. */
export function heardIn(model: Model, examples: Example[]): Record<string, Record<string, number>> {
  const heard: Record<string, Record<string, number>> = {}
  for (const example of examples) {
    if (!example.said.length) continue
    const shown = showWhole(example, example.said)
    const entries = example.entries.length
    const markOf = (place: number) => `x${WANTS}`[place - entries]
    for (const [row, fits] of model.fits(shown).entries()) {
      const right = shown.right[row]!
      const best = fits.indexOf(Math.max(...fits))
      const counts = (heard[markOf(right) ?? '='] ??= {})
      const as = markOf(best) ?? (best === right ? '=' : '#')
      counts[as] = (counts[as] ?? 0) + 1
    }
  }
  return heard
}
