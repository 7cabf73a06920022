/*
 * Turns the binary stream of an old Excel workbook into rows of text. `readXls` first goes through
 * the records that concern the whole workbook and gathers sheet names with their offsets, styles,
 * formats and shared texts. Only then does `readSheet` walk the same stream from each offset, as
 * cells hold mere numbers of texts and styles.
 */
import { readStream } from './compoundFile'
import { asShown } from './shownNumbers'
import { SplitText } from './splitText'

/** The records that matter, by their numbers in the format BIFF8 of Excel 97 to 2003. */
const record = {
  formula: 0x0006,
  end: 0x000a,
  locked: 0x002f,
  continued: 0x003c,
  sheet: 0x0085,
  severalNumbers: 0x00bd,
  cellStyle: 0x00e0,
  sharedTexts: 0x00fc,
  sharedText: 0x00fd,
  number: 0x0203,
  text: 0x0204,
  truth: 0x0205,
  formulaText: 0x0207,
  shortNumber: 0x027e,
  format: 0x041e,
  begin: 0x0809,
} as const

const VERSION_8 = 0x0600

interface Part {
  kind: number
  data: Buffer
}

/**
 * A record is two bytes of kind, two of length, then its data. The data are views into the stream,
 * not copies, and the last may be shorter than its length says.
 */
function* recordsFrom(stream: Buffer, start: number): Generator<Part> {
  for (let at = start; at + 4 <= stream.length;) {
    const length = stream.readUInt16LE(at + 2)
    yield { kind: stream.readUInt16LE(at), data: stream.subarray(at + 4, at + 4 + length) }
    at += 4 + length
  }
}

/** Thirty bits of a number, whole or the upper part of a double, perhaps in hundredths. */
function shortNumber(bits: number): number {
  const double = Buffer.alloc(8)
  // The two lowest bits are flags and no part of the double. `&` gives a signed result, so `>>> 0`
  // is needed for negative numbers, which `writeUInt32LE` would refuse.
  double.writeUInt32LE((bits & 0xfffffffc) >>> 0, 4)
  // The shift keeps the sign. With bits 5003 both flags are set: 5003 >> 2 is 1250, and in
  // hundredths that is 12.5.
  const value = bits & 2 ? bits >> 2 : double.readDoubleLE()
  return bits & 1 ? value / 100 : value
}

function readSharedTexts(parts: readonly Buffer[]): string[] {
  // The first four bytes count the uses of texts, these the different texts.
  const count = parts[0]!.readUInt32LE(4)
  const source = new SplitText([parts[0]!.subarray(8), ...parts.slice(1)])
  const texts: string[] = []
  while (texts.length < count && !source.isEmpty) texts.push(source.text())
  return texts
}

/**
 * Both ends count: 9 to 10 gives two entries.
 */
const numbered = (from: number, to: number, format: string) =>
  Array.from({ length: to - from + 1 }, (_, place): [number, string] => [from + place, format])

/** Formats that the workbook doesn't name: percentages, and days and hours in several ways. */
const usualFormats: [number, string][] = [
  ...numbered(9, 10, '0%'),
  ...numbered(14, 22, 'd'),
  ...numbered(27, 36, 'd'),
  ...numbered(45, 47, 'h'),
  ...numbered(50, 58, 'd'),
]

/** What all sheets refer to: texts by their numbers, and the formats of cells by those of their styles. */
interface Shared {
  texts: readonly string[]
  formats: readonly (string | undefined)[]
}

/** A short text that says itself whether its letters take two bytes. */
const shortText = (data: Buffer): string =>
  data[1]! & 1 ? data.toString('utf16le', 2, 2 + 2 * data[0]!) : data.toString('latin1', 2, 2 + data[0]!)

/** The texts of all sheets, row by row; numbers and results of formulas as they would read. */
export function readXls(file: Buffer): { name: string; rows: string[][] }[] {
  const stream = readStream(file, ['Workbook', 'Book'])
  const sheets: { name: string; start: number }[] = []
  const named = new Map(usualFormats)
  const styles: number[] = []
  const shared: Buffer[] = []
  let last = 0
  for (const { kind, data } of recordsFrom(stream, 0)) {
    // A continued record keeps the kind of the one before it, so the later pieces of the shared
    // texts are gathered below, and those of other records are not.
    if (kind !== record.continued) last = kind
    if (kind === record.begin && data.readUInt16LE(0) !== VERSION_8)
      throw new RangeError('Older than Excel 97')
    if (kind === record.locked) throw new RangeError('The workbook is locked with a password')
    // Byte 5 is the type of the sheet, and 0 is one with cells; charts and macros have others.
    if (kind === record.sheet && data[5] === 0)
      sheets.push({ name: shortText(data.subarray(6)), start: data.readUInt32LE(0) })
    // Cells name a style by its place in this list, so every style record must add one entry.
    if (kind === record.cellStyle) styles.push(data.readUInt16LE(2))
    if (kind === record.format) named.set(data.readUInt16LE(0), new SplitText([data.subarray(2)]).text())
    if (last === record.sharedTexts) shared.push(data)
    // The first end record closes the common part; the sheets after it are read from their own
    // offsets.
    if (kind === record.end) break
  }
  if (!sheets.length) throw new RangeError('The workbook has no sheet')
  const texts = shared.length ? readSharedTexts(shared) : []
  const formats = styles.map((format) => named.get(format))
  return sheets.map(({ name, start }) => ({ name, rows: readSheet(stream, start, { texts, formats }) }))
}

function readSheet(stream: Buffer, start: number, { texts, formats }: Shared): string[][] {
  const rows: string[][] = []
  const set = (row: number, column: number, value: unknown) => {
    // Rows and cells without content stay holes, which `sheetsOf` fills.
    rows[row] ??= []
    rows[row][column] = String(value)
  }
  // The cell of a formula whose result is a text; that text follows in a record of its own, which
  // doesn't say where it belongs.
  let awaited: [row: number, column: number] | undefined

  for (const { kind, data } of recordsFrom(stream, start)) {
    if (kind === record.end) break
    if (kind === record.formulaText && awaited) set(...awaited, new SplitText([data]).text())
    // Too short for a row, a column and a style. The text of a formula is taken before this, as
    // one letter makes only four bytes.
    if (data.length < 6) continue
    const at = [data.readUInt16LE(0), data.readUInt16LE(2)] as const
    const shown = (value: number, style = data.readUInt16LE(4)) => asShown(value, formats[style])
    if (kind === record.sharedText) set(...at, texts[data.readUInt32LE(6)] ?? '')
    else if (kind === record.text) set(...at, new SplitText([data.subarray(6)]).text())
    else if (kind === record.number) set(...at, shown(data.readDoubleLE(6)))
    else if (kind === record.shortNumber) set(...at, shown(shortNumber(data.readInt32LE(6))))
    else if (kind === record.truth && data[7] === 0) set(...at, data[6] === 1)
    else if (kind === record.severalNumbers) {
      // Pairs of a style and a number, six bytes each, then two bytes for the last column. Two
      // numbers make 18 bytes, so `place` takes 4 and 10 and stops at 16.
      for (let place = 4, column = at[1]; place + 6 < data.length; place += 6)
        set(at[0], column++, shown(shortNumber(data.readInt32LE(place + 2)), data.readUInt16LE(place)))
    } else if (kind === record.formula) {
      // A result that is no number has 0xffff in its last two bytes, and its first byte tells the
      // kind; 0 is a text. Truth values, errors and blanks leave the cell unset.
      const isNumber = data.readUInt16LE(12) !== 0xffff
      if (isNumber) set(...at, shown(data.readDoubleLE(6)))
      else if (data[6] === 0) awaited = [...at]
    }
  }
  return rows
}
