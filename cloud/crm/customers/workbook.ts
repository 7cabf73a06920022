/*
 * Exports the customers that a search finds as a workbook. All ids are read first, then the
 * records in portions, as the rows are drawn from a generator. Which columns there are, in which
 * order and under which headings, the order's head decides.
 */
import type { CustomerSheet, ListedCustomer } from '@/contract/customer'
import { readableName } from '@/contract/unnamed'
import { timeCell, writeWorkbook, type Cell } from '@/programs/writeWorkbook'
import { textsIn } from '@/cloud/language/languages/exportTexts'
import type { Store } from '@/cloud/ground/store/store'
import { customerIds, listed, type CustomerSearch } from './search'

export type SheetOrder = Omit<CustomerSheet, 'page' | 'size'> & CustomerSearch

/**
 * How many records are gathered at a time: 1200 ids are read as 500, 500 and 200.
 */
const AT_ONCE = 500

function namesIn(store: Store, sql: string): (ids: string | number) => string {
  // The names are read once for the whole export, not for each customer. An id without a name is
  // skipped, so a deleted tag leaves no gap between commas.
  const rows = store.statement(sql).all() as { id: number; name: string }[]
  const names = new Map(rows.map(({ id, name }) => [String(id), name]))
  return (ids) =>
    String(ids)
      .split(',')
      .flatMap((id) => names.get(id) ?? [])
      .join(', ')
}

/** A workbook of all that is found, a row for each customer; nothing when there is none. */
export async function customerWorkbook(store: Store, order: SheetOrder): Promise<Uint8Array | undefined> {
  // Without a limit given, customerIds passes -1, which SQLite takes as no limit.
  const ids = customerIds(store, order)
  if (!ids.length) return undefined
  const tags = namesIn(store, 'SELECT id, name FROM customer_tags')
  const agents = namesIn(store, 'SELECT id, operatorname AS name FROM agents')
  const { source, head, lng } = order
  const text = textsIn(lng)
  // Fields that need more than their plain value; a column not named here shows what the customer
  // holds under that name, or nothing.
  const told: Record<string, (customer: ListedCustomer) => Cell> = {
    name: ({ name }) => readableName(name, text),
    phone: ({ phone, ownnumber }) => String(phone || ownnumber || ''),
    accessway: ({ accessway }) => source[accessway] ?? source[0] ?? '',
    label: ({ tagids }) => tags(tagids),
    owneroid: ({ owneroid }) => agents(owneroid),
    createtime: ({ createtime }) => timeCell(createtime),
  }
  // Keys and values of one object come in the same order, which keeps each cell under its heading.
  const fields = Object.keys(head)

  function* rows() {
    yield Object.values(head)
    for (let from = 0; from < ids.length; from += AT_ONCE)
      for (const customer of listed(store, ids.slice(from, from + AT_ONCE)))
        yield fields.map((field) => told[field]?.(customer) ?? String(customer[field] ?? ''))
  }
  return writeWorkbook([{ name: '1', rows: rows(), widths: fields.map(() => 20), fixed: 1, filtered: true }])
}
