import type { Generated } from 'kysely'
import type { Store } from './store/store'
import type { Tables } from '../tables'

/** How far apart places lie, so that most moves change one row alone. */
const SPACE = 100_000

/**
 * Columns of tables whose rows people arrange: `seq REAL NOT NULL, moved INTEGER NOT NULL DEFAULT 0`. Pages draw a
 * dragged row between two others and send the number in the middle, rounded up; so it may equal that of the next
 * row, and then the row that moved last comes first.
 */
export interface OrderedColumns {
  seq: number
  moved: Generated<number>
}

type OrderedTable = {
  [Name in keyof Tables]: Tables[Name] extends Record<keyof OrderedColumns, unknown> ? Name : never
}[keyof Tables]

interface Ordered {
  id: number
  seq: number
  moved: number
}

const byPlace = (a: Ordered, b: Ordered) => a.seq - b.seq || b.moved - a.moved || a.id - b.id

/** The rows of one list in their order, without the column that only the service needs. */
export const inOrder = <Row extends Ordered>(rows: readonly Row[]): Omit<Row, 'moved'>[] =>
  rows.toSorted(byPlace).map(({ moved: _moved, ...row }) => row)

/**
 * The same for a page that arranges them: where two places leave no room for a third, the rows get new numbers first.
 */
export function forArranging<Row extends Ordered>(
  store: Store,
  table: OrderedTable,
  rows: readonly Row[],
): Omit<Row, 'moved'>[] {
  const sorted = inOrder(rows)
  if (sorted.every(({ seq }, index) => !index || seq - sorted[index - 1]!.seq > 1)) return sorted
  const spread = sorted.map((row, index) => ({ ...row, seq: (index + 1) * SPACE }))
  const update = store.statement(`UPDATE ${table} SET seq = ? WHERE id = ?`)
  store.write(() => spread.forEach(({ id, seq }) => update.run(seq, id)))
  return spread
}

/** The place of a new row, behind those that are there. */
export const lastPlace = (rows: readonly Pick<Ordered, 'seq'>[]): number =>
  Math.max(0, ...rows.map(({ seq }) => seq)) + SPACE

export function moveTo(store: Store, table: OrderedTable, id: number, seq: number): void {
  store
    .statement(`UPDATE ${table} SET seq = ?, moved = (SELECT max(moved) + 1 FROM ${table}) WHERE id = ?`)
    .run(seq, id)
}
