import { places } from '@/cloud/ground/store/conditions'
import type { Condition } from './conditions'

/** The conversations that fulfil all conditions: `SELECT ${id} ${from} ORDER BY ${id} DESC`. */
export interface Query {
  id: string
  from: string
  values: unknown[]
}

/** Stands for the column that holds the id, whichever tables are read. */
const ID = '$id'

/**
 * A mark and the search in the texts each give their conversations in the order of time by themselves: they are joined,
 * and rows are read only where something is asked of them.
 */
export function queryFor(conditions: readonly Condition[]): Query {
  const tables: { name: string; id: string }[] = []
  const asked: string[] = []
  const values: unknown[] = []
  const ask = (sql: string, ...given: unknown[]) => {
    asked.push(sql)
    values.push(...given)
  }

  const matches = conditions.flatMap((condition) => ('match' in condition ? [condition.match] : []))
  if (matches.includes(undefined)) ask('0')
  else if (matches.length) {
    tables.push({ name: 'history_search f', id: 'f.rowid' })
    ask('f.history_search MATCH ?', matches.map((match) => `(${match})`).join(' AND '))
  }

  for (const condition of conditions) {
    if ('from' in condition) ask(`${ID} >= ?`, condition.from)
    else if ('before' in condition) ask(`${ID} < ?`, condition.before)
    else if ('row' in condition) ask(condition.row, ...condition.values)
    else if ('marks' in condition) {
      const { marks } = condition
      const alias = `m${tables.length}`
      if (marks.length === 1) {
        tables.push({ name: `history_marks ${alias}`, id: `${alias}.id` })
        ask(`${alias}.mark = ?`, marks[0])
      } else {
        ask(`${ID} IN (SELECT id FROM history_marks WHERE mark IN (${places(marks)}))`, ...marks)
      }
    }
  }

  if (!tables.length || conditions.some((condition) => 'row' in condition))
    tables.push({ name: 'history h', id: 'h.id' })
  const [first, ...others] = tables as [(typeof tables)[number], ...typeof tables]
  // The search in the texts is done once, not again for each row of another table.
  const join = matches.length ? 'CROSS JOIN' : 'JOIN'
  const joined = others.map(({ name, id }) => ` ${join} ${name} ON ${id} = ${first.id}`).join('')
  const where = asked.length ? ` WHERE ${asked.join(' AND ').replaceAll(ID, first.id)}` : ''
  return { id: first.id, from: `FROM ${first.name}${joined}${where}`, values }
}
