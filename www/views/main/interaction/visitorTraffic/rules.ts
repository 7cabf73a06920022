import { comparisons } from '@/contract/rules/campaignRules'
import { fits, type Compared } from '@/contract/rules/conditions'
import type { VisitorRow } from './rows'

/** What a row has to fulfil: the field, the operator's code and what it is compared with. */
export interface Rule {
  field: keyof VisitorRow | 'returningcus'
  op: number
  value: string | number
  /** The codes of chosen channels, whose names may stand in one another. */
  codes?: readonly string[]
}

const CONTAINS = 3
const BETWEEN = 11

/** Names of agents and channels are joined by commas, and a name may hold one itself. */
const isAmong = (name: string, names: string) => `,${names},`.includes(`,${name},`)

export function passes(row: VisitorRow, { field, op, value, codes }: Rule): boolean {
  if (codes) return codes.includes(String(row.accessway)) === (op === CONTAINS)
  if (field === 'returningcus') return row.visittimes > 1 === (op === CONTAINS)
  if (field === 'currop') return isAmong(row.currop, String(value)) === (op === CONTAINS)
  const texts = [String(row[field] ?? '')]
  if (op === BETWEEN) {
    const [from = NaN, to = NaN] = String(value).split(',').map(parseFloat).map(Math.trunc)
    return (
      fits(texts, { is: 'above', values: [`${from}`] }) && fits(texts, { is: 'below', values: [`${to}`] })
    )
  }
  return fits(texts, { is: comparisons[op], values: [String(value)] } as Compared)
}
