import type { FaqAnswer } from '@/contract/knowledge'
import type { Store } from '@/cloud/ground/store/store'
import { hasPrice } from './priceLines'

export interface FaqEntry {
  id: number
  question: string
  similars: string[]
  answer: FaqAnswer[]
}

/** A piece of a document (1) or a row of a table (2). */
export interface Passage {
  id: number
  btype: 1 | 2
  /** The name of the document or table. */
  title: string
  /** Of a row, each cell stands under the title of its column. */
  text: string
}

/** Whether a passage is like others but for some words, as a row of a table is, or a line of a price list. */
export const isRow = ({ btype, text }: Passage): boolean => btype === 2 || hasPrice(text)

/** What an AI employee may answer from: all that is learnt and in use in these knowledge bases. */
export function entriesOf(
  store: Store,
  baseIds: readonly number[],
): { faqs: FaqEntry[]; passages: Passage[] } {
  const { query } = store
  const faqs = store
    .all(
      query
        .selectFrom('faqs')
        .select(['id', 'question', 'similars', 'answer'])
        .where('rbid', 'in', baseIds)
        .where('state', '=', 0)
        .where('status', '=', 1)
        .orderBy('id'),
    )
    .map(({ id, question, similars, answer }) => ({
      id,
      question,
      similars: JSON.parse(similars) as string[],
      answer: JSON.parse(answer) as FaqAnswer[],
    }))
  const pieces = store.all(
    query
      .selectFrom('document_chunks as piece')
      .innerJoin('knowledge_documents as file', 'file.id', 'piece.rdocid')
      .select(['piece.id', 'file.displayname as title', 'piece.content as text'])
      .where('file.rbid', 'in', baseIds)
      .where('file.state', '=', 0)
      .where('file.status', '=', 1)
      .orderBy('piece.id'),
  )
  const rows = store.all(
    query
      .selectFrom('table_rows as row')
      .innerJoin('knowledge_tables as file', 'file.id', 'row.rtid')
      .select(['row.id', 'file.displayname as title', 'file.headers', 'row.rowdata'])
      .where('file.rbid', 'in', baseIds)
      .where('file.state', '=', 0)
      .where('file.status', '=', 1)
      .orderBy('row.id'),
  )
  return {
    faqs,
    passages: [
      ...pieces.map((piece) => ({ ...piece, btype: 1 as const })),
      ...rows.map(({ id, title, headers, rowdata }) => ({
        id,
        btype: 2 as const,
        title,
        text: rowText(JSON.parse(headers) as string[], JSON.parse(rowdata) as string[]),
      })),
    ],
  }
}

const rowText = (headers: readonly string[], cells: readonly string[]) =>
  headers.flatMap((title, column) => (cells[column] ? [`${title}: ${cells[column]}`] : [])).join('\n')

/** Changes whenever `entriesOf` would give something else, and costs little to ask. */
export const revisionOf = (store: Store, baseIds: readonly number[]): string =>
  store
    .all(
      store.query
        .selectFrom('knowledge_bases')
        .select(['id', 'revision'])
        .where('id', 'in', baseIds)
        .orderBy('id'),
    )
    .map(({ id, revision }) => `${id}:${revision}`)
    .join()
