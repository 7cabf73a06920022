import type { Store } from './store'

/** What is asked of a row, with a place for each value. */
export interface Condition {
  sql: string
  values: readonly unknown[]
}

export const where = (sql: string, ...values: unknown[]): Condition => ({ sql, values })

/** "?, ?, ?" */
export const places = (values: readonly unknown[]): string => values.map(() => '?').join(', ')

export const among = (column: string, values: readonly unknown[]): Condition =>
  where(`${column} IN (${places(values)})`, ...values)

export const not = ({ sql, values }: Condition): Condition => where(`NOT (${sql})`, ...values)

export const anyOf = (...conditions: Condition[]): Condition =>
  where(
    `(${conditions.map(({ sql }) => `(${sql})`).join(' OR ')})`,
    ...conditions.flatMap(({ values }) => values),
  )

/** The clause for rows that fulfil all of them. */
export const whereAll = (conditions: readonly Condition[]): Condition =>
  where(
    conditions.length ? `WHERE ${conditions.map(({ sql }) => sql).join(' AND ')}` : '',
    ...conditions.flatMap(({ values }) => values),
  )

/** Ids or a count: `numbersOf(store, 'id FROM customers', conditions, 'ORDER BY id LIMIT ?', 20)`. */
export function numbersOf(
  store: Store,
  what: string,
  conditions: readonly Condition[],
  end = '',
  ...values: unknown[]
): number[] {
  const asked = whereAll(conditions)
  return store
    .statement(`SELECT ${what} ${asked.sql} ${end}`)
    .pluck()
    .all(...asked.values, ...values) as number[]
}
