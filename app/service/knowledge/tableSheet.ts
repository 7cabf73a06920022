import { MOST_COLUMNS, MOST_ROWS } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import type { Sheet } from '@/programs/writeWorkbook'
import type { ReadSheet } from '../workbooks/readWorkbook'
import { filledSheet, headOf, isFilled, refuse } from './filledSheet'
import type { SheetTexts } from './texts'

/** The service takes no longer request. */
const MOST_BYTES = 6 * 1024 * 1024

interface Table {
  headers: string[]
  rows: string[][]
}

export const tableSheet = (name: string, { headers, rows }: Table): Sheet => ({
  name,
  widths: headers.map(() => 28),
  rows: [headers, ...rows],
})

/** A head to replace by one's own, and a sheet that shows a filled table. */
export function tableTemplate({ tables, examples, titles, example }: SheetTexts): Sheet[] {
  const row = titles.map((title, place) => (place === 1 ? '100' : `${title} 1`))
  return [
    tableSheet(tables, { headers: titles, rows: [] }),
    tableSheet(examples, { headers: titles, rows: [row.with(2, example.answer)] }),
  ]
}

/** A workbook whose first row, below titles of the whole, holds the titles of its columns. */
export function readTable(sheets: readonly ReadSheet[]): Table {
  const sheet = filledSheet(sheets)
  const [head = [], ...cells] = sheet.slice(Math.max(0, headOf(sheet)))
  const width = head.findLastIndex((title) => title.trim()) + 1
  const headers = head.slice(0, width).map((title) => title.trim())
  const rows = cells.filter(isFilled).map((row) => row.slice(0, width))
  if (!rows.length) throw refuse('empty')
  // What stands below no title would be lost.
  if (headers.includes('') || cells.some((row) => isFilled(row.slice(width)))) throw refuse('untitled')
  if (rows.length > MOST_ROWS || width > MOST_COLUMNS) throw new ServiceError('limit_error')
  if (Buffer.byteLength(JSON.stringify(rows)) > MOST_BYTES) throw new ServiceError('limit_error')
  return { headers, rows }
}
