/** A cell takes 32,767 units, and a character up to two of them. */
const LONGEST_CELL = 16_000

export interface Sheet {
  name: string
  /** The first row is the head. */
  rows: readonly (readonly string[])[]
  /** Widths of the columns in characters. */
  widths: readonly number[]
}

/**
 * A workbook in which every cell is text: what customers wrote can't become a formula. A last text that is longer than a
 * cell may be goes on in the next ones.
 */
export async function writeWorkbook(sheets: readonly Sheet[]): Promise<Buffer> {
  const { default: exceljs } = await import('exceljs')
  const workbook = new exceljs.Workbook()
  for (const { name, rows, widths } of sheets) {
    const sheet = workbook.addWorksheet(name, { views: [{ state: 'frozen', ySplit: 1 }] })
    sheet.columns = widths.map((width) => ({
      width,
      style: { numFmt: '@', alignment: { vertical: 'top', wrapText: true } },
    }))
    for (const row of rows) {
      const last = row.at(-1) ?? ''
      const pieces = last.match(new RegExp(`[^]{1,${LONGEST_CELL}}`, 'gu')) ?? ['']
      sheet.addRow([...row.slice(0, -1), ...pieces])
    }
    sheet.getRow(1).font = { bold: true }
  }
  return Buffer.from(await workbook.xlsx.writeBuffer())
}
