import type { CellValue } from 'exceljs'
import { ServiceError } from '@/contract/serviceError'
import { requireZipWithin } from './zipSize'
import { readXls } from './xls'

const MEGABYTE = 1024 * 1024
const MOST_BYTES = 20 * MEGABYTE
const MOST_UNPACKED = 60 * MEGABYTE
const MOST_ROWS = 10_000
const MOST_COLUMNS = 50

/** Parts of a sheet that an import needs none of; merged cells alone could keep the reader busy for hours. */
const ignoreNodes = [
  'mergeCells',
  'dataValidations',
  'conditionalFormatting',
  'drawing',
  'tableParts',
  'hyperlinks',
]

/** What a cell shows; nothing where a formula failed. */
function textOf(value: CellValue | undefined): string {
  if (value instanceof Date)
    return value.toISOString().slice(0, 19).replace('T', ' ').replace(' 00:00:00', '')
  if (typeof value !== 'object') return String(value ?? '')
  if (value === null) return ''
  if ('richText' in value) return value.richText.map(({ text }) => text).join('')
  if ('result' in value) return textOf(value.result)
  return 'text' in value ? textOf(value.text) : ''
}

async function readXlsx(file: Buffer): Promise<string[][]> {
  requireZipWithin(file, MOST_UNPACKED)
  const { default: exceljs } = await import('exceljs')
  const workbook = new exceljs.Workbook()
  await workbook.xlsx.load(file as never, { ignoreNodes })
  const rows: string[][] = []
  workbook.worksheets[0]?.eachRow((row, number) => {
    const cells: string[] = []
    row.eachCell((cell, column) => (cells[column - 1] = textOf(cell.value)))
    rows[number - 1] = cells
  })
  return rows
}

const readers: [start: string, read: (file: Buffer) => string[][] | Promise<string[][]>][] = [
  ['504b0304', readXlsx],
  ['d0cf11e0', readXls],
]

/**
 * The texts of a workbook's first sheet, `rows[4][0]` being cell A5. What a file is, its content tells, not its name;
 * one that can't be read fails with `format_error`, one with too much in it with `limit_error`.
 */
export async function readWorkbook(file: Buffer): Promise<string[][]> {
  const read = readers.find(([start]) => file.toString('hex', 0, 4) === start)?.[1]
  if (!read) throw new ServiceError('format_error')
  if (file.length > MOST_BYTES) throw new ServiceError('limit_error')
  let rows: string[][]
  try {
    rows = await read(file)
  } catch {
    throw new ServiceError('format_error')
  }
  if (rows.length > MOST_ROWS) throw new ServiceError('limit_error')
  return Array.from(rows, (row = []) => Array.from(row.slice(0, MOST_COLUMNS), (text = '') => text))
}
