import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import type { Operator } from '@/www/shared/conditions/condition'

const { getLngStr } = Interaction_MultiLang

/** One of the pages that visitors open one after the other. */
export interface PageStep {
  option: number
  value: string
}
export interface Variable {
  field: string
  option: number
  value: string
}

/** Operators that compare with nothing. */
export const isBare = (option: number) => option === 5 || option === 6

/** "Equals" to "between", by their codes. */
export const operators = (last = 11): Operator[] =>
  Array.from({ length: last }, (_, index) => ({
    id: index + 1,
    name: Interaction_MultiLang.lookUp(`index_${index + 5}`),
  }))

export const stepMatches = () => [
  { id: 3, name: getLngStr('marketActive_98') },
  { id: 1, name: getLngStr('marketActive_99') },
  { id: 4, name: getLngStr('marketActive_100') },
]

export const newStep = (): PageStep => ({ option: 3, value: '' })
