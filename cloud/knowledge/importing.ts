/*
 * Imports rows of questions and answers into a knowledge base, and reads entries out for export.
 * Each row is checked alone, then rows with the same question are grouped and merged with the
 * stored entry, so that an entry is written at most once per import. Refused rows are counted, not
 * reported one by one, and an import in which all rows are refused fails.
 */
import { z } from 'zod'
import {
  faqAnswer,
  faqContent,
  MOST_ANSWERS,
  MOST_SIMILARS,
  type FaqContent,
  type FaqRow,
  type ImportedFaqs,
} from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../area'
import type { Desk } from '../office'
import { changing, demandBase } from './bases'
import { addFaq, changeFaq } from './faqs'

/** What stands there already comes first; what is new follows as long as there is room. */
function merged<Item>(there: readonly Item[], more: readonly Item[], most: number): Item[] {
  // Items are compared by their JSON, so objects with the same fields in another order count as
  // different.
  const known = new Set(there.map((item) => JSON.stringify(item)))
  // `add` returns the set, which is truthy, so a new item is kept and its later repeats are
  // dropped.
  const added = more.filter((item) => !known.has(JSON.stringify(item)) && known.add(JSON.stringify(item)))
  // With room for 3, [a, b] and [b, c, c, d] give [a, b, c]. A stored list that is already longer
  // than `most` is never shortened.
  return [...there, ...added].slice(0, Math.max(most, there.length))
}

/**
 * Without an `id` the question isn't stored yet.
 */
interface StoredFaq extends FaqContent {
  id?: number
}

/**
 * An unknown question gives empty lists, so that new and stored entries can be merged alike.
 */
function stored({ store }: Desk, rbid: number, question: string): StoredFaq {
  const { query } = store
  const found = store.first(
    query
      .selectFrom('faqs')
      .select(['id', 'similars', 'answer'])
      .where('rbid', '=', rbid)
      .where('question', '=', question),
  )
  const list = (text = '[]') => JSON.parse(text) as never[]
  return { id: found?.id, question, similars: list(found?.similars), answer: list(found?.answer) }
}

/**
 * A row brings one answer at most, or none when it only adds similar questions.
 */
const rowForm = faqContent.extend({ answer: z.array(faqAnswer).max(1) })

/** A row as an entry of its own; nothing when it breaks a rule that holds for typed ones. */
function readRow({ question, similars, kind, content }: FaqRow): FaqContent | undefined {
  const written = content.trim()
  const given = kind === '2' ? { url: written, thumburl: written } : { content }
  // Blank content means no answer, not an empty one.
  const answer = written ? [{ contenttype: kind, ...given }] : []
  return rowForm.safeParse({ question, similars, answer }).data
}

/** Adds rows to the entries of their questions, or as new ones; tells how many break a rule. */
function importRows(desk: Desk, rbid: number, rows: readonly FaqRow[]): ImportedFaqs {
  const byQuestion = new Map<string, FaqContent[]>()
  let refused = 0
  for (const row of rows.map(readRow)) {
    // `push` returns the new length, never 0, so only a question without a group yet starts one.
    if (!row) refused++
    else if (!byQuestion.get(row.question)?.push(row)) byQuestion.set(row.question, [row])
  }
  for (const [question, group] of byQuestion) {
    // Taking `id` out leaves the same fields in the same order as in `after`, which the comparison
    // of their JSON below relies on.
    const { id, ...before } = stored(desk, rbid, question)
    const similars = group.flatMap((row) => row.similars.filter((similar) => similar !== question))
    const answer = group.flatMap((row) => row.answer)
    const after = {
      question,
      similars: merged(before.similars, similars, MOST_SIMILARS),
      answer: merged(before.answer, answer, MOST_ANSWERS),
    }
    // An entry needs an answer from the file or from the store. Two rows that only bring similar
    // questions for an unknown question are refused as 2.
    if (!after.answer.length) refused += group.length
    else if (id === undefined) addFaq(desk, rbid, after)
    else if (JSON.stringify(after) !== JSON.stringify(before)) changeFaq(desk, id, after)
  }
  return { refused }
}

export const importOperations = answers('hostSelf', {
  importFaqs(desk, rbid, rows) {
    demandBase(desk, rbid, 0)
    let outcome: ImportedFaqs = { refused: 0 }
    changing(desk, [rbid], () => {
      outcome = importRows(desk, rbid, rows)
      // Also true for an import without rows, as 0 equals 0. When all rows are refused,
      // `importRows` has added and changed nothing.
      if (outcome.refused === rows.length) throw new ServiceError('data_error')
    })
    return outcome
  },

  // Entries come in the order of their ids, not in that of the request, and ids that don't exist
  // are left out.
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
