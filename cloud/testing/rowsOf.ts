import exceljs from 'exceljs'

/** The cells of a workbook's first sheet, row by row. */
export async function rowsOf(workbook: Uint8Array): Promise<unknown[][]> {
  const read = await new exceljs.Workbook().xlsx.load(workbook as never)
  const rows: unknown[][] = []
  read.worksheets[0]!.eachRow((row) => {
    const cells: unknown[] = []
    row.eachCell((cell) => cells.push(cell.type === exceljs.ValueType.RichText ? cell.text : cell.value))
    rows.push(cells)
  })
  return rows
}
