import { signsIn } from '../cloud/language/words/meaning/signs'
import type { Company } from './companies'
import type { Talk } from './talks'

/** Three letters that two words share say less than a word that they share. */
const OF_LETTERS = 0.2

/** The signs of a text that are learnt, by their rows. */
type Signs = number[]

export interface Question {
  signs: Signs
  /** How much of it stands in each entry in signs too rare to be learnt. */
  rare: number[]
  /** The place of the entry that answers it, -1, or what else is wanted in a talk. */
  entry: number
  /** What was said before in a talk, and the place of the entry that was told last, or -1. */
  before?: Signs
  told?: number
}

export interface Example {
  entries: { questions: [Signs, Signs]; answer: Signs }[]
  asked: Question[]
  /** The entries' questions in the language that the company's entries aren't in. */
  translated: Question[]
  /** What is said in its talks. */
  said: Question[]
}

/** There are few talks, and "Hi" and "Cheers" stand in nothing else. */
const OF_TALKS = 8

/** The signs that most texts of these companies have, the most frequent first, with the number of their texts. */
export function frequentSigns(
  companies: Company[],
  limit: number,
  talks: readonly Talk[] = [],
): [string, number][] {
  const counts = new Map<string, number>()
  const count = (text: string, times = 1) => {
    for (const sign of new Set(signsIn(text))) counts.set(sign, (counts.get(sign) ?? 0) + times)
  }
  for (const { entries } of companies)
    for (const { questions, answer, asked } of entries)
      for (const text of [...questions, answer, ...asked]) count(text)
  for (const { text } of talks.flat()) count(text, OF_TALKS)
  return [...counts].sort((one, other) => other[1] - one[1]).slice(0, limit)
}

export function exampleOf(company: Company, rows: Map<string, number>, talks: readonly Talk[] = []): Example {
  const size = company.entries.length
  const places = new Map<string, number[]>()
  for (const [place, { questions, answer }] of company.entries.entries())
    for (const sign of new Set([...signsIn(questions[0]), ...signsIn(answer)])) {
      const known = places.get(sign)
      if (known) known.push(place)
      else places.set(sign, [place])
    }
  const learnt = (signs: string[]) => signs.flatMap((sign) => rows.get(sign) ?? [])
  const question = (text: string, entry: number): Question => {
    const signs = signsIn(text)
    const rare = Array.from({ length: size }, () => 0)
    let all = 0
    for (const sign of new Set(signs)) {
      const found = places.get(sign) ?? []
      const value = Math.log((size + 1) / (found.length + 0.5)) * (sign.startsWith('~') ? OF_LETTERS : 1)
      all += value
      if (!rows.has(sign)) for (const place of found) rare[place]! += value
    }
    return { signs: learnt(signs), rare: all ? rare.map((value) => value / all) : rare, entry }
  }
  return {
    entries: company.entries.map(({ questions, answer }) => ({
      questions: [learnt(signsIn(questions[0])), learnt(signsIn(questions[1]))],
      answer: learnt(signsIn(answer)),
    })),
    asked: [
      ...company.entries.flatMap(({ asked }, entry) => asked.map((text) => question(text, entry))),
      ...company.unanswered.map((text) => question(text, -1)),
    ],
    translated: company.entries.map(({ questions }, entry) => question(questions[1], entry)),
    said: talks.flatMap((talk) =>
      talk.map(({ text, entry }, at) => ({
        ...question(text, entry),
        before: learnt(signsIn(talk[at - 1]?.text ?? '')),
        told: talk.slice(0, at).findLast((said) => said.entry >= 0)?.entry ?? -1,
      })),
    ),
  }
}
