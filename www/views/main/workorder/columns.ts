/*
 * Describes the columns of the work order table and turns a stored choice of field names into
 * column definitions. The `fields` tuple gives both the `OrderField` type and the default choice,
 * while titles and widths come from `WorkOrderDefaultCol`. `columnsIn` looks the chosen names up
 * there.
 */
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { columnChoice } from '@/www/shared/lists/columnChoice'
import type { Column } from '@/www/shared/lists/columns'

const fields = [
  'orderno',
  'description',
  'tmplateid',
  'state',
  'priority',
  'assignedoid',
  'createtime',
  'expiretime',
  'updatetime',
] as const
export type OrderField = (typeof fields)[number]

export const columns = columnChoice({
  key: 'workOrderTableHeader',
  separator: '|',
  fixed: 'orderno',
  keepsFixed: true,
  defaults: fields,
})

/** All columns in their own order, the number first. */
export function WorkOrderDefaultCol(): Column<OrderField>[] {
  // Titles are looked up on each call, not once when the module loads.
  const { getLngStr } = WorkOrder_MultiLang
  return [
    { field: 'orderno', title: getLngStr('string19'), width: 146, fixed: true },
    { field: 'description', title: getLngStr('string28'), width: 240, room: 'keeps', least: 150 },
    { field: 'tmplateid', title: getLngStr('string29'), width: 110, least: 84 },
    { field: 'state', title: getLngStr('string21'), width: 122 },
    { field: 'priority', title: getLngStr('string26'), width: 100 },
    { field: 'assignedoid', title: getLngStr('string22'), width: 106, least: 84 },
    { field: 'createtime', title: getLngStr('string24'), width: 160, room: 'line', least: 98 },
    { field: 'expiretime', title: getLngStr('string27'), width: 160, room: 'line' },
    { field: 'updatetime', title: getLngStr('string31'), width: 160, room: 'line', least: 98 },
  ]
}

/** The columns that a stored list names, in its order. */
export const columnsIn = (chosen: readonly string[]): Column<OrderField>[] => {
  const all = WorkOrderDefaultCol()
  // The number leads whatever was stored, and names without a column are dropped: `['state',
  // 'gone']` gives `orderno` and `state`.
  return ['orderno', ...chosen].flatMap((field) => all.find((column) => column.field === field) ?? [])
}
