import {
  faqAnswer,
  LONGEST_ANSWER,
  LONGEST_QUESTION,
  MOST_ANSWERS,
  MOST_SIMILARS,
  type FaqAnswer,
  type FaqContent,
  type FaqProblem,
  type FaqRow,
  type ImportedFaqs,
} from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { linesOf, withoutTags } from '@/contract/text/markupWords'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { changing, demandBase } from './bases'
import { addFaq, changeFaq } from './faqs'

/** An entry to which rows are added. */
interface Growing extends FaqContent {
  id?: number
  isGrown: boolean
  /** How many answers it had before. */
  had: number
  /** The numbers of the rows that were added whole. */
  rows: number[]
}

function stored({ store }: Desk, rbid: number, question: string): Growing {
  const { query } = store
  const found = store.first(
    query
      .selectFrom('faqs')
      .select(['id', 'similars', 'answer'])
      .where('rbid', '=', rbid)
      .where('question', '=', question),
  )
  const list = (text = '[]') => JSON.parse(text) as never[]
  const lists = { similars: list(found?.similars), answer: list(found?.answer) }
  return { id: found?.id, question, ...lists, isGrown: false, had: lists.answer.length, rows: [] }
}

/** The answer of a row, if it has one. */
function answerOf({ kind, content }: FaqRow): FaqAnswer[] {
  const written = content.trim()
  if (!written) return []
  if (kind === '2') return [{ contenttype: kind, url: written, thumburl: written }]
  if (kind === '1' && !linesOf(written, '[IMG]')) return []
  return [{ contenttype: kind ?? '0', content }]
}

/** How many characters somebody reads, as the editor counts them. */
const lengthOf = (markup: string): number => withoutTags(markup).replace(/&#?\w{1,31};/g, '-').length

const isLong = (one: FaqAnswer) => one.contenttype === '1' && lengthOf(one.content) > LONGEST_ANSWER

/** The rule that a row breaks; the same hold for typed entries. */
function problemOf(
  { question, similars, kind }: FaqRow,
  answer: readonly FaqAnswer[],
): FaqProblem | undefined {
  if (!question) return 'question'
  if (question.length > LONGEST_QUESTION) return 'long_question'
  if (similars.some((similar) => similar.length > LONGEST_QUESTION)) return 'long_similar'
  if (!kind) return 'kind'
  if (answer.some(isLong)) return 'long_answer'
  if (answer.every((one) => faqAnswer.safeParse(one).success)) return undefined
  return kind === '2' ? 'address' : 'long_answer'
}

/** A picture is the same whatever smaller one stands for it. */
const keyOf = (item: unknown) =>
  JSON.stringify(item, (name, value: unknown) => (name === 'thumburl' ? undefined : value))

/** Adds to a list what isn't there yet, as long as there is room; tells how many were new and how many stayed out. */
function grow<Item>(list: Item[], more: readonly Item[], most: number, besides: readonly Item[] = []) {
  const known = new Set([...besides, ...list].map(keyOf))
  const added = more.filter((item) => !known.has(keyOf(item)) && known.add(keyOf(item)))
  const room = Math.max(0, most - list.length)
  list.push(...added.slice(0, room))
  return { added: added.length, left: Math.max(0, added.length - room) }
}

/** Adds a row to the entry of its question; tells why, if not all of it was added. */
function addRow(
  entry: Growing,
  { row, similars }: FaqRow,
  answer: readonly FaqAnswer[],
): FaqProblem | undefined {
  if (!similars.length && !answer.length) return 'answer'
  const asked = grow(entry.similars, similars, MOST_SIMILARS, [entry.question])
  const told = grow(entry.answer, answer, MOST_ANSWERS)
  if (!asked.added && !told.added) return 'exists'
  entry.isGrown = true
  if (asked.left || told.left) return 'full'
  entry.rows.push(row)
  return undefined
}

/** Adds rows to the entries of their questions, or as new ones, and tells why it left out the others. */
function importRows(desk: Desk, rbid: number, rows: readonly FaqRow[]): ImportedFaqs {
  const entries = new Map<string, Growing>()
  const entryOf = (question: string) => {
    const entry = entries.get(question) ?? stored(desk, rbid, question)
    entries.set(question, entry)
    return entry
  }
  const refused = rows.flatMap((row) => {
    const answer = answerOf(row)
    const problem = problemOf(row, answer) ?? addRow(entryOf(row.question), row, answer)
    return problem ? [{ row: row.row, problem }] : []
  })
  let beside = 0
  for (const { id, rows: added, isGrown, had, ...entry } of entries.values()) {
    if (had && entry.answer.length > had) beside++
    // Similar questions alone make no entry.
    if (!entry.answer.length) refused.push(...added.map((row) => ({ row, problem: 'answer' as const })))
    else if (id === undefined) addFaq(desk, rbid, entry)
    else if (isGrown) changeFaq(desk, id, entry)
  }
  return {
    taken: rows.length - refused.length,
    beside,
    refused: refused.toSorted((a, b) => a.row - b.row),
  }
}

export const importOperations = answers('hostSelf', {
  importFaqs(desk, rbid, rows) {
    demandBase(desk, rbid, 0)
    let outcome: ImportedFaqs = { taken: 0, beside: 0, refused: [] }
    changing(desk, [rbid], () => {
      outcome = importRows(desk, rbid, rows)
      if (!outcome.taken) throw new ServiceError('data_error', { ...outcome })
    })
    return outcome
  },

  faqsToExport({ store }, ids) {
    const { query } = store
    return store
      .all(
        query
          .selectFrom('faqs')
          .select(['question', 'similars', 'answer'])
          .where('id', 'in', ids)
          .orderBy('id'),
      )
      .map(({ question, similars, answer }) => ({
        question,
        similars: JSON.parse(similars) as string[],
        answer: JSON.parse(answer) as FaqContent['answer'],
      }))
  },
})
