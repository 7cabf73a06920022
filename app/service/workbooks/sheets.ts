import type { Cell, CellValue } from 'exceljs'
import { ServiceError } from '@/contract/serviceError'
import { asShown, momentText } from './shownNumbers'
import { unzipWithin } from './unzip'
import { readXls } from './xls'

const MEGABYTE = 1024 * 1024
const MOST_BYTES = 20 * MEGABYTE
const MOST_UNPACKED = 60 * MEGABYTE
const MOST_ROWS = 10_000
const MOST_COLUMNS = 50

/** No sheet has more. Its reader would fill all rows and columns up to a number, however few are there. */
const mostNumbered = { row: 1_048_576, col: 16_384 }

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
  if (value instanceof Date) return momentText(value)
  if (typeof value !== 'object') return String(value ?? '')
  if (value === null) return ''
  if ('richText' in value) return value.richText.map(({ text }) => text).join('')
  if ('result' in value) return textOf(value.result)
  return 'text' in value ? textOf(value.text) : ''
}

export interface ReadSheet {
  name: string
  /** `rows[4][0]` is cell A5. */
  rows: string[][]
}

const shown = ({ value, numFmt }: Cell): string => {
  const number = value && typeof value === 'object' && 'result' in value ? value.result : value
  return typeof number === 'number' ? asShown(number, numFmt) : textOf(value)
}

function requireUsualNumbers(part: Buffer): void {
  for (const [, kind, attributes] of part.toString('latin1').matchAll(/<(row|col)\s([^<>]{0,500})/g)) {
    const number = /(?:^|\s)(?:r|max)\s*=\s*["']([^"']*)/.exec(attributes!)?.[1]
    if (number !== undefined && !(Number(number) <= mostNumbered[kind as 'row' | 'col']))
      throw new RangeError('The sheet has numbers that no sheet has')
  }
}

async function readXlsx(file: Buffer): Promise<ReadSheet[]> {
  for (const part of unzipWithin(file, MOST_UNPACKED)) requireUsualNumbers(part)
  const { default: exceljs } = await import('exceljs')
  const workbook = new exceljs.Workbook()
  await workbook.xlsx.load(file as never, { ignoreNodes })
  return workbook.worksheets.map((sheet) => {
    const rows: string[][] = []
    sheet.eachRow((row, number) => {
      const cells: string[] = []
      row.eachCell((cell, column) => (cells[column - 1] = shown(cell)))
      rows[number - 1] = cells
    })
    return { name: sheet.name, rows }
  })
}

const readers: [start: string, read: (file: Buffer) => ReadSheet[] | Promise<ReadSheet[]>][] = [
  ['504b0304', readXlsx],
  ['d0cf11e0', readXls],
]

/**
 * The texts of a workbook, sheet by sheet. What a file is, its content tells, not its name; one that can't be read fails
 * with `format_error`, one with too much in it with `limit_error`.
 */
export async function sheetsOf(file: Buffer): Promise<ReadSheet[]> {
  const read = readers.find(([start]) => file.toString('hex', 0, 4) === start)?.[1]
  if (!read) throw new ServiceError('format_error')
  if (file.length > MOST_BYTES) throw new ServiceError('limit_error')
  let sheets: ReadSheet[]
  try {
    sheets = await read(file)
  } catch {
    throw new ServiceError('format_error')
  }
  if (sheets.some(({ rows }) => rows.length > MOST_ROWS)) throw new ServiceError('limit_error')
  return sheets.map(({ name, rows }) => ({
    name,
    rows: Array.from(rows, (row = []) => Array.from(row.slice(0, MOST_COLUMNS), (text = '') => text)),
  }))
}
