import { operationKind } from '@/contract/logs'
import type { ReportSheet } from '@/contract/reports/query'
import { dayCell, writeWorkbook, type Cell } from '@/programs/writeWorkbook'
import { recordOperation } from '@/cloud/company/facts/operations'
import type { Desk } from '../../office'

/** Long numbers are ids, which a spreadsheet would round. */
const FIGURE = /^-?(0|[1-9]\d{0,14})(\.\d{1,4})?$/

/** Figures can be summed; all else stays text, since visitors wrote some of it. */
const cellOf = (shown = ''): Cell => (FIGURE.test(shown) ? Number(shown) : shown)

/** The table of a report as it stands on the screen; its bytes come as base64. */
export async function exportReport(
  desk: Desk,
  { name, heads, list, days = [] }: ReportSheet,
): Promise<string> {
  const fields = Object.keys(heads)
  const rows = list.map((row, place) => {
    const [first, ...others] = fields.map((field) => cellOf(row[field]))
    const day = days[place]
    return [day ? dayCell(day, String(first)) : first!, ...others]
  })
  const widths = fields.map((_field, place) => (place ? 18 : 30))
  const workbook = await writeWorkbook([
    { name: '1', rows: [Object.values(heads), ...rows], widths, fixed: 1 },
  ])
  desk.store.write(() => recordOperation(desk, desk.agent.id, operationKind.exportReport, { name }))
  return workbook.toString('base64')
}
