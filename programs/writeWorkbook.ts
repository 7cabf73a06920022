import { once } from 'node:events'
import { createWriteStream } from 'node:fs'
import { PassThrough, type Writable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { setImmediate } from 'node:timers/promises'
import type { CellValue } from 'exceljs'

/** A cell takes 32,767 units, and a character up to two of them. */
const LONGEST_CELL = 16_000

/** A moment with which spreadsheets can reckon; it shows as it is read here. */
interface Moment {
  /** Workbooks know no zones: in UTC this is what a clock on the wall shows. */
  shown: Date
  format: string
  /** What stands there, where that is no time of the usual form. */
  name?: string
}

export type Cell = string | number | Moment | null

/** A time in milliseconds, to the second or the minute; none for 0. */
export function timeCell(time: number, toMinute = false): Cell {
  if (!time) return ''
  const unit = toMinute ? 60_000 : 1_000
  const shown = new Date(Math.floor(time / unit) * unit - new Date(time).getTimezoneOffset() * 60_000)
  return { shown, format: `yyyy-mm-dd hh:mm${toMinute ? '' : ':ss'}` }
}

/** A day, "YYYY-MM-DD", under a name that begins with its month and day: "12-27 Sun". */
export const dayCell = (day: string, name: string): Cell => ({
  shown: new Date(day),
  format: `mm-dd"${name.slice('MM-DD'.length)}"`,
  name,
})

const isMoment = (cell: Cell): cell is Moment => typeof cell === 'object' && cell !== null

/** The same as a spreadsheet shows, for who reads it elsewhere. */
export function cellText(cell: Cell): string {
  if (!isMoment(cell)) return String(cell ?? '')
  const { shown, format, name } = cell
  return name ?? shown.toISOString().replace('T', ' ').slice(0, format.length)
}

function formatOf(cell: Cell): string | undefined {
  if (typeof cell === 'number') return 'General'
  return isMoment(cell) ? cell.format : undefined
}

export interface Sheet {
  name: string
  /** The first row is the head. They are written as they are read, so that a long list is never held whole. */
  rows: Iterable<readonly Cell[]>
  /** Widths of the columns in characters. */
  widths: readonly number[]
  /** How many columns stay in sight. */
  fixed?: number
  /** Offers to filter by each column. */
  filtered?: boolean
}

/**
 * A workbook in which every text is one: what customers wrote can't become a formula. A last text that is longer than a
 * cell may be goes on in the next ones.
 */
export async function writeWorkbook(sheets: readonly Sheet[]): Promise<Buffer> {
  const output = new PassThrough()
  const [bytes] = await Promise.all([buffer(output), writeTo(output, sheets)])
  return bytes
}

/** The same for long lists, which go straight into a file. */
export async function writeWorkbookFile(path: string, sheets: readonly Sheet[]): Promise<void> {
  const file = createWriteStream(path)
  await Promise.all([once(file, 'close'), writeTo(file, sheets)])
}

/** After so many rows it lets them be packed, which else would all wait for the end. */
const AT_ONCE = 20

async function writeTo(output: Writable, sheets: readonly Sheet[]): Promise<void> {
  // Read only when it is needed: it would hold up a start.
  const { default: exceljs } = await import('exceljs')
  const workbook = new exceljs.stream.xlsx.WorkbookWriter({ stream: output, useStyles: true })
  for (const { name, rows, widths, fixed = 0, filtered } of sheets) {
    const sheet = workbook.addWorksheet(name, { views: [{ state: 'frozen', xSplit: fixed, ySplit: 1 }] })
    const style = { numFmt: '@', alignment: { vertical: 'top', wrapText: true } } as const
    sheet.columns = widths.map((width) => ({ width, style }))
    if (filtered) sheet.autoFilter = { from: { row: 1, column: 1 }, to: { row: 1, column: widths.length } }
    let isHead = true
    for (const cells of rows) {
      const row = sheet.addRow(withoutLongEnd(cells).map(valueOf))
      for (const [index, cell] of cells.entries()) {
        const format = formatOf(cell)
        if (format) row.getCell(index + 1).numFmt = format
      }
      if (isHead) row.font = { bold: true }
      isHead = false
      row.commit()
      if (row.number % AT_ONCE === 0) await setImmediate()
      if (output.writableNeedDrain) await once(output, 'drain')
    }
    sheet.commit()
  }
  await workbook.commit()
}

/**
 * Texts stand in their cells, as a table of them would be held until the end: as formatted ones, since readers decode plain ones twice,
 * so that "&lt;" would come back as "<". Some marks name characters there; one that stands in a text has to be told from them.
 */
function valueOf(cell: Cell): CellValue {
  if (isMoment(cell)) return cell.shown
  if (typeof cell !== 'string') return cell
  return cell ? { richText: [{ text: cell.replace(/_(?=x[\da-f]{4}_)/gi, '_x005F_') }] } : null
}

function withoutLongEnd(cells: readonly Cell[]): readonly Cell[] {
  const last = cells.at(-1)
  if (typeof last !== 'string' || last.length <= LONGEST_CELL) return cells
  return [...cells.slice(0, -1), ...last.match(new RegExp(`[^]{1,${LONGEST_CELL}}`, 'gu'))!]
}
