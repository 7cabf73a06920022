/*
 * Connects the screens of a table base with the host: the list of tables, the rows of one table,
 * and adding, learning and exporting. Requests made through `ask` are answered at the published
 * JSTable object, which also receives the notices about finished or failed files. Lists turn the
 * host's answers into pages, with undefined for one that failed.
 */
import type { KnowledgeTable, WaitingFile } from '@/contract/knowledge'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { api } from '@/www/common/requests/api'
import { showDone, showErrorTip } from '@/www/shared/prompts'
import { pagedList } from '@/www/shared/lists/pagedList'
import { askingHost } from '../askingHost'
import { entryList, exportSuccess } from './entries'
import { isFound, showRefusal, type FoundFile } from './waitingFile'

const exportFailed = () => showErrorTip(Knowledge_MultiLang.getLngStr('export_failed'))

const ask = askingHost(
  'JSTable',
  ['getTableList', 'getTableRowList', 'updateTableByState', 'deleteTable', 'relearnTable', 'addTable'],
  {
    exportSuccess,
    exportTableCallback: exportFailed,
    // Here a code other than 0 means failure, and a missing code or 0 means the file was written.
    // `exportSuccess` reads its code the other way round: above 0 is success.
    tableDownloadTemplateSuccess: (code?: number) => (code ? exportFailed() : showDone()),
  },
)

/** The tables of one knowledge base. */
export function openTables(rbid: number) {
  const entries = entryList<KnowledgeTable>({
    page: ({ state, word: name }, page, size) => ask.getTableList({ rbid, state, name, page, size }),
    setStates: ask.updateTableByState,
    remove: (request) => ask.deleteTable({ ...request, rbid }),
  })
  return {
    ...entries,
    // The general `relearn` shows the row as learning, sends this request and reloads the list
    // after the answer.
    relearn: (table: KnowledgeTable) =>
      entries.relearn(table, () => ask.relearnTable({ rbid, id: table.id })),
    download: ({ id: rtid }: KnowledgeTable) => api.send('hostRobot', 'exportTable', { rtid, rbid }),
  }
}

interface ReadRow {
  id: number
  cells: string[]
}

/**
 * Opens the rows of one table and starts loading the first page at once, without waiting; the
 * caller gets the list while it may still be empty. The cells of a row arrive as a JSON text and
 * are unpacked here, and the order by id holds within a page.
 */
export function openRows({ id: rtid, rbid }: KnowledgeTable) {
  const list = pagedList<object, ReadRow>(async (_search, page, size) => {
    const { code, ...found } = await ask.getTableRowList({ rbid, rtid, page, size })
    if (code !== 1) return undefined
    const rows = found.list
      .map(({ id, rowdata }) => ({ id, cells: JSON.parse(rowdata) as string[] }))
      .toSorted((a, b) => a.id - b.id)
    return { rows, total: found.count, page: found.page, size: found.size }
  })
  void list.load({})
  return list
}

export const downloadTemplate = () => api.send('hostRobot', 'tableDownloadTemplate')

/** Tells whether it was added, or the table that has its name already. */
export async function addTable(rbid: number, file: WaitingFile | undefined): Promise<boolean | FoundFile> {
  // Without a chosen file nothing is sent; the tip is shown and the result is false.
  if (!file) return (showErrorTip(Knowledge_MultiLang.getLngStr('file_missing')), false)
  const answer = await ask.addTable({ rbid, displayname: file.name, filename: file.savename })
  const { code, data } = answer
  // Code 1 also comes with a table of the same name, so this case goes before the success message.
  if (code === 1 && isFound(data)) return data
  if (code === 1) showDone()
  else showRefusal(answer)
  return code === 1
}
