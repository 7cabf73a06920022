import type { FileProblem } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import type { ReadSheet } from '../workbooks/readWorkbook'
import { allSheetTexts } from './texts'

/** How many titles may stand above the table itself. */
const MOST_ABOVE = 5

export const refuse = (reason: FileProblem) => new ServiceError('format_error', { reason })

export const isFilled = (row: readonly string[]): boolean => row.some((cell) => cell.trim())

/** The sheet that somebody filled in; the examples of a template don't count. Of several nobody knows which is meant. */
export function filledSheet(sheets: readonly ReadSheet[]): readonly string[][] {
  const own = sheets.filter(({ name }) => !allSheetTexts.some(({ examples }) => examples === name))
  const filled = own.filter(({ rows }) => rows.filter(isFilled).length > 1)
  if (filled.length > 1) throw refuse('sheets')
  return (filled[0] ?? own[0] ?? sheets[0])?.rows ?? []
}

/** Where the table begins below what only names it: the first row with several cells, if there is one. */
export function headOf(rows: readonly (readonly string[])[]): number {
  const width = (row: readonly string[]) => row.filter((cell) => cell.trim()).length
  const head = rows.slice(0, MOST_ABOVE + 1).findIndex((row) => width(row) > 1)
  return head < 0 ? rows.findIndex(isFilled) : head
}
