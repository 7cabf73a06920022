/*
 * Builds the operations that questions, documents and tables share, from a table, the columns to
 * show and the one to search. Reading goes straight to the store. Changes first find the bases of
 * the entries through `basesOf` and then run inside `changing` for those bases.
 */
import type { z } from 'zod'
import type { Learnt, ListPage, listRequest, someIds, someStates } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import { places } from '@/cloud/ground/store/conditions'
import type { Desk, Office } from '../../office'
import { changing } from './bases'

type EntryTable = 'faqs' | 'knowledge_documents' | 'knowledge_tables'

/**
 * These names become part of the SQL text, where no value can be bound, so they must be constants
 * of the code and never words from a request.
 */
interface Listed {
  table: EntryTable
  /** What the list shows of an entry. */
  columns: readonly string[]
  /** What it is searched by. */
  named: string
}

/** What the lists of all kinds of entries do alike. */
export function entryList<Row extends Learnt>({ table, columns, named }: Listed) {
  // Ids that don't exist are passed over, and it fails only if none is found. Three entries in
  // bases 1, 1 and 2 give two bases.
  const basesOf = (desk: Desk, ids: readonly number[]): number[] => {
    const found = desk.store
      .statement(`SELECT DISTINCT rbid FROM ${table} WHERE id IN (${places(ids)})`)
      .all(...ids) as { rbid: number }[]
    if (!found.length) throw new ServiceError('data_error')
    return found.map(({ rbid }) => rbid)
  }

  return {
    /** The newest first. */
    page(
      { store }: Pick<Office, 'store'>,
      { rbid, state, page, size, id = 0 }: z.output<typeof listRequest> & { id?: number },
      word: string,
    ): ListPage<Row> {
      // A state of -1 or an id of 0 switches its condition off. `instr` takes % and _ in the word
      // literally, as LIKE would not.
      const where = `rbid = ? AND (? = -1 OR state = ?) AND instr(lower(${named}), lower(?)) > 0 AND (? = 0 OR id = ?)`
      // One value for each question mark above, in the same order; state and id are there twice.
      const found = [rbid, state, state, word, id, id] as const
      const { count } = store
        .statement(`SELECT count(*) AS count FROM ${table} WHERE ${where}`)
        .get(...found) as { count: number }
      const list = store
        .statement(
          `SELECT id, rbid, status, state, learntime, ${columns.join()} FROM ${table}
           WHERE ${where} ORDER BY id DESC LIMIT ? OFFSET ?`,
        )
        .all(...found, size, (page - 1) * size) as Row[]
      // Pages may stand in another zone.
      const placed = list.map((row) => ({
        ...row,
        learntime: row.learntime && new Date(row.learntime).toISOString(),
      }))
      return { list: placed, count, page, size }
    },

    setStates: (desk: Desk, { ids }: z.output<typeof someStates>): void =>
      changing(
        desk,
        basesOf(
          desk,
          ids.map(({ id }) => id),
        ),
        () => {
          const set = desk.store.statement(`UPDATE ${table} SET state = ? WHERE id = ?`)
          for (const { id, state } of ids) set.run(state, id)
        },
      ),

    // The bases must be found before the rows are deleted, as only the rows tell them.
    remove: (desk: Desk, { ids }: z.output<typeof someIds>): void =>
      changing(desk, basesOf(desk, ids), () => {
        const remove = desk.store.statement(`DELETE FROM ${table} WHERE id = ?`)
        for (const id of ids) remove.run(id)
      }),

    /** What is stored whole is learnt at once. */
    relearn: (desk: Desk, { id }: { id: number }): void =>
      changing(desk, basesOf(desk, [id]), () =>
        desk.store
          .statement(`UPDATE ${table} SET status = 1, learntime = ? WHERE id = ?`)
          .run(timeText(desk.clock.now()), id),
      ),
  }
}
