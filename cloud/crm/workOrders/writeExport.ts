/*
 * Writes the work orders that a search finds into a workbook, one row for each under a row of
 * titles. writeOrders takes the ids first, then builds the columns, whose functions turn an order
 * into cells. Names of agents, groups and templates are read once before the rows, while orders
 * and customer names are read row by row as the file is written.
 */
import type { ProgramLanguage } from '@/contract/programLanguages'
import { linesOf } from '@/contract/text/markupWords'
import { timeText } from '@/contract/text/timeText'
import { readableName } from '@/contract/unnamed'
import type { Attachment, TemplateFieldValue, WorkOrder } from '@/contract/workOrders'
import { timeCell, writeWorkbookFile, type Cell } from '@/programs/writeWorkbook'
import { textsIn } from '@/cloud/language/languages/exportTexts'
import type { Store } from '@/cloud/ground/store/store'
import { findOrder } from './access'
import type { OrderSearch } from './conditions'
import { exportTexts } from './exportTexts'
import { orderIds } from './list'

export interface OrderExport extends OrderSearch {
  lng: ProgramLanguage
  /** Where the workbook goes. */
  path: string
}

const RICH_TEXT = 2
const DATE = 5

/**
 * 0 stands for no time and gives an empty cell. An empty date field becomes 0 through Number and
 * ends here too.
 */
const timeOf = (time: number) => (time ? timeText(new Date(time)) : '')

function valueOf({ type, value = '' }: TemplateFieldValue): string {
  if (type === DATE) return timeOf(Number(value))
  return type === RICH_TEXT ? linesOf(String(value)) : String(value)
}

/**
 * Reads the names once and looks them up in memory. Id 0 gives an empty text, and an id without a
 * name is shown as its number.
 */
function readNames(store: Store, sql: string): (id: number) => string {
  const names = new Map(store.statement(sql).raw().all() as [number, string][])
  return (id) => (id ? (names.get(id) ?? String(id)) : '')
}

/** A column for each thing that an order tells. */
function columnsFor(store: Store, lng: ProgramLanguage) {
  const text = exportTexts[lng]
  const agent = readNames(store, 'SELECT id, operatorname FROM agents')
  // Deleted groups are included, so an older order still shows a name instead of a number.
  const group = readNames(
    store,
    'SELECT id, name FROM agent_groups UNION ALL SELECT id, name FROM former_groups',
  )
  const template = readNames(
    store,
    'SELECT id, name FROM work_order_templates UNION ALL SELECT id, name FROM former_work_order_templates',
  )
  // A remark wins over the nickname unless it is empty. Without either, the visitorid is used.
  const names = store
    .statement("SELECT coalesce(nullif(remark, ''), nickname) FROM visitors WHERE visitorid = ?")
    .pluck()
  const commonText = textsIn(lng)
  const customer = (visitorid: string) =>
    readableName(String((visitorid && names.get(visitorid)) || visitorid), commonText)
  // The state and priority of an order are positions in these lists, so their order must stay:
  // state 0 takes the first text.
  const states = [text.string5, text.string6, text.string7, text.string8]
  const priorities = [text.string1, text.string2, text.string3, text.string4]
  const list = <T>(json: string) => (json ? (JSON.parse(json) as T[]) : [])

  // Each entry is title, width and cell. Where no agent has the order, the empty text lets the
  // group's name step in. Empty copies split into one empty part, which becomes id 0 and so an
  // empty cell.
  const columns: [title: string, width: number, value: (order: WorkOrder) => Cell][] = [
    [text.string19, 16, ({ orderno }) => orderno],
    [text.string28, 48, ({ description }) => description],
    [text.string29, 16, ({ tmplateid }) => template(tmplateid)],
    [text.string21, 12, ({ state }) => states[state] ?? ''],
    [text.string26, 10, ({ priority }) => priorities[priority] ?? ''],
    [text.string64, 18, ({ visitorid }) => customer(visitorid)],
    [text.string22, 14, ({ assignedoid, assignedgid }) => agent(assignedoid) || group(assignedgid)],
    [text.creator, 14, ({ creator }) => agent(creator)],
    [text.string23, 20, ({ ccids }) => ccids.split(',').map(Number).map(agent).join(', ')],
    [text.handler, 14, ({ handleroid }) => agent(handleroid)],
    [text.string24, 20, ({ createtime }) => timeCell(createtime)],
    [text.string27, 20, ({ expiretime }) => timeCell(expiretime)],
    [text.string31, 20, ({ updatetime }) => timeCell(updatetime)],
    [
      text.fields,
      40,
      ({ extra }) =>
        list<TemplateFieldValue>(extra)
          .map((field) => `${field.label}: ${valueOf(field)}`)
          .join('\n'),
    ],
    [
      text.string30,
      40,
      ({ attachment }) =>
        list<Attachment>(attachment)
          .map(({ name, url }) => `${name} ${url}`)
          .join('\n'),
    ],
  ]
  return columns
}

/** Writes all that a list finds into a workbook; gives how many there are, and no file for none. */
export async function writeOrders(store: Store, { lng, path, ...search }: OrderExport): Promise<number> {
  const ids = orderIds(store, search)
  // Leaves before anything is written, so the caller can tell by the 0 that there is no file.
  if (!ids.length) return 0
  const columns = columnsFor(store, lng)
  // A generator, so each order is read only when the writer asks for its row.
  function* rows() {
    yield columns.map(([title]) => title)
    for (const id of ids) {
      const order = findOrder(store, id)
      // An order that can't be found any more by then is left out.
      if (order) yield columns.map(([, , value]) => value(order))
    }
  }
  const widths = columns.map(([, width]) => width)
  await writeWorkbookFile(path, [{ name: exportTexts[lng].string87, rows: rows(), widths, fixed: 1 }])
  return ids.length
}
