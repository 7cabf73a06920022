/*
 * Turns the stored choice of columns into the headings that the visitor list shows. One table
 * gives the text key and width for each field, and its key order serves both as the default choice
 * and as the order of the offer. Titles are looked up on each call, so they follow the texts
 * loaded by then.
 */
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { columnChoice } from '@/www/shared/lists/columnChoice'
import type { Column } from '@/www/shared/lists/columns'

const fields = {
  name: ['visitorTraffic_29', 200],
  accesswayname: ['visitorTraffic_13', 170],
  status: ['visitorTraffic_46', 150],
  currop: ['visitorTraffic_38', 150],
  createtime: ['visitorTraffic_14', 180],
  firstvisittime: ['visitorTraffic_15', 180],
  visittimes: ['visitorTraffic_16', 100],
  pageurl: ['visitorTraffic_43', 250],
  chatpage: ['visitorTraffic_41', 250],
  ip: ['visitorTraffic_40', 150],
  iplocation: ['visitorTraffic_22', 180],
  os: ['visitorTraffic_20', 150],
  browser: ['visitorTraffic_21', 150],
  browserLang: ['visitorTraffic_23', 150],
} as const
export type TrafficField = keyof typeof fields

/**
 * The choice is kept as field names joined by commas, so a renamed key in the table no longer
 * matches what was saved under the old one.
 */
export const columns = columnChoice({
  key: 'interactionTableHeader',
  separator: ',',
  defaults: Object.keys(fields),
})

/** All columns that can be chosen, in their own order. */
export const offeredColumns = (): Column<TrafficField>[] =>
  Object.entries(fields).map(([field, [title, width]]) => ({
    field: field as TrafficField,
    title: Interaction_MultiLang.getLngStr(title),
    width,
  }))

/** The chosen ones in the agent's order, and behind them what can be done with a row. */
export function shownColumns(chosen: readonly string[]): Column<TrafficField | 'operation'>[] {
  const offered = offeredColumns()
  // A chosen name that isn't offered is dropped silently. With "ip,name" both columns show but
  // neither is fixed, because the name has to come first for that.
  const shown = chosen.flatMap((field) => offered.find((column) => column.field === field) ?? [])
  const title = Interaction_MultiLang.getLngStr('visitorTraffic_47')
  return [
    ...shown.map((column, place) => ({ ...column, fixed: place === 0 && column.field === 'name' })),
    { field: 'operation', title, fixed: 'end' },
  ]
}
