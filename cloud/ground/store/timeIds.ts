import type { Store } from './store'

/**
 * The id that begins a time: a number below a thousand tells apart what began in the same millisecond. Rows with such
 * ids are in the order of time in every index of their table.
 */
export const idAt = (time: number): number => time * 1_000

/** The id of a new row from that time. */
export function newIdAt(store: Store, table: string, time: number): number {
  const first = idAt(time)
  const { id } = store
    .statement(`SELECT max(id) AS id FROM ${table} WHERE id BETWEEN ? AND ?`)
    .get(first, first + 999) as { id: number | null }
  return id === null ? first : id + 1
}
