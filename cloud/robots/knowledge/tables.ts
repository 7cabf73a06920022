/*
 * Keeps spreadsheets as knowledge: a row in knowledge_tables holds the name and headers, and each
 * line of cells is a row of its own in table_rows. Lists and changes of whole tables go through
 * the shared entryList, while adding, paging rows and exporting run their own statements here.
 * Headers and cells are stored as JSON text; the export parses them back into lists, but the row
 * list hands out rowdata as it is stored.
 */
import { learnStatus, type KnowledgeTable, type SameFile, type TableRow } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import { answers } from '../../area'
import { changing, demandBase } from './bases'
import { entryList } from './entryLists'
import { namedAlike, withSize } from './files'

const list = entryList<KnowledgeTable & { length: number }>({
  table: 'knowledge_tables',
  columns: ['displayname', 'length', 'uploadtime', 'headers'],
  named: 'displayname',
})

export const tableOperations = [
  answers('hostRobot', {
    getTableList(desk, { name, ...request }) {
      const found = list.page(desk, request, name)
      return { ...found, list: found.list.map(withSize) }
    },

    getTableRowList({ store }, { rtid, rbid, page, size }) {
      // The inner SELECT ties the table to its base: an rtid paired with the rbid of another base
      // matches nothing, so the caller gets a count of 0 and an empty list, not an error.
      const of = `FROM table_rows WHERE rtid = (SELECT id FROM knowledge_tables WHERE id = ? AND rbid = ?)`
      const { count } = store.statement(`SELECT count(*) AS count ${of}`).get(rtid, rbid) as { count: number }
      const rows = store.statement(`SELECT id, rowdata ${of} ORDER BY id LIMIT ? OFFSET ?`)
      // Pages count from 1: page 3 of size 20 skips 40 rows.
      return { list: rows.all(rtid, rbid, size, (page - 1) * size) as TableRow[], count, page, size }
    },

    updateTableByState: list.setStates,
    relearnTable: list.relearn,
    deleteTable: list.remove,
  }),

  answers('hostSelf', {
    addTable(desk, { rbid, displayname, length, headers, rows }) {
      demandBase(desk, rbid, 2)
      const { store, clock } = desk
      const same = namedAlike(store, 'knowledge_tables', displayname)
      // A match ends the call before anything is written, and the caller gets that match as the
      // answer.
      if (same) return same
      changing(desk, [rbid], () => {
        const now = timeText(clock.now())
        const { id } = store.run(
          store.query.insertInto('knowledge_tables').values({
            rbid,
            displayname,
            length,
            headers: JSON.stringify(headers),
            status: learnStatus.learnt,
            uploadtime: now,
            learntime: now,
          }),
        )
        // Rows go in one by one in the order given, so their ascending ids keep the order of the
        // sheet. Both readers rely on this with ORDER BY id.
        const insert = store.statement('INSERT INTO table_rows (rtid, rowdata) VALUES (?, ?)')
        for (const cells of rows) insert.run(id, JSON.stringify(cells))
      })
      return {} as SameFile
    },

    tableToExport({ store }, { rtid, rbid }) {
      const table = store
        .statement('SELECT displayname, headers FROM knowledge_tables WHERE id = ? AND rbid = ?')
        .get(rtid, rbid) as Pick<KnowledgeTable, 'displayname' | 'headers'> | undefined
      // Thrown for an unknown id and for a table of another base alike. The query for the rows can
      // therefore go by rtid alone.
      if (!table) throw new ServiceError('data_error')
      const rows = store.statement('SELECT rowdata FROM table_rows WHERE rtid = ? ORDER BY id').all(rtid)
      return {
        displayname: table.displayname,
        headers: JSON.parse(table.headers) as string[],
        rows: (rows as TableRow[]).map(({ rowdata }) => JSON.parse(rowdata) as string[]),
      }
    },
  }),
]
