import type { Office } from '../../office'
import { readNote, writeNote } from '../settings/records'
import type { Store } from '../store/store'

const NAME = 'serviceaddress'

/** Search indexes have tables of their own, which only they may write. */
const TABLES = `
  SELECT t.name, json_group_array(c.name) AS texts FROM pragma_table_list t JOIN pragma_table_info(t.name) c
   WHERE t.schema = 'main' AND t.type = 'table' AND t.name NOT LIKE 'sqlite%' AND c.type = 'TEXT' GROUP BY t.name`

/** What records name by its whole address, since they travel as they are stored. */
const FOLDERS = ['files/', 'articles/'] as const

const isIn = (column: string) =>
  `(${FOLDERS.map((folder) => `instr("${column}", @old || '${folder}')`).join(' OR ')})`
const moved = (column: string) =>
  FOLDERS.reduce(
    (text, folder) => `replace(${text}, @old || '${folder}', @current || '${folder}')`,
    `"${column}"`,
  )

/** Changes the address in every text that holds it; each table is read once to find its columns. */
function replaceEverywhere(store: Store, old: string, current: string): void {
  for (const { name, texts } of store.statement(TABLES).all() as { name: string; texts: string }[]) {
    const columns = JSON.parse(texts) as string[]
    const counts = columns.map((column) => `sum(${isIn(column)}) AS "${column}"`)
    const found = store.statement(`SELECT ${counts.join(', ')} FROM "${name}"`).get({ old }) as Record<
      string,
      number
    >
    for (const column of columns.filter((one) => found[one]))
      store
        .statement(`UPDATE OR IGNORE "${name}" SET "${column}" = ${moved(column)} WHERE ${isIn(column)}`)
        .run({ old, current })
  }
}

/** After a start at another address, what was stored leads to the files and articles there. */
export function followAddress({ store, address }: Office): void {
  const before = readNote(store, NAME)
  if (before === address) return
  store.write(() => {
    if (before) replaceEverywhere(store, before, address)
    writeNote(store, NAME, address)
  })
}
