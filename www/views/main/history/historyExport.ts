import { api } from '@/www/common/requests/api'
import { format } from '@/www/common/util/date'
import { JSConfig } from '@/www/shared/config/config'
import { checkPermissions } from '@/www/shared/config/permissions'
import { backgroundExport } from '@/www/shared/lists/backgroundExport'
import { saveAsFile } from '@/www/shared/media/viewers'
import { historyQuery } from './historyQuery'

const EXPORT = 'k25'
const FILE = 2

export const task = backgroundExport({
  check: () => exportStatus(),
  discard: () => delStatus(),
})

export const mayExport = (): boolean => checkPermissions(EXPORT)

/** "1" pages to read, "0" a workbook. It finds what the filter panel describes now, sent or not. */
export const exportHistory = (kind: '0' | '1'): void =>
  api.send('hostHistory', 'exporthistory', {
    search: historyQuery(),
    export: kind,
    callback: 'JSHistory.exportHistorySuccess',
  })

export const exportStatus = (): void =>
  api.send('hostHistory', 'exportstatus', { tsid: task.tsid, callback: 'JSHistory.exportStatusSuccess' })

/** An export that was begun earlier. */
export const getStatus = (): void =>
  api.send('hostHistory', 'getstatus', {
    kind: 100,
    subkind: 100,
    callback: 'JSHistory.getStatusSuccess',
  })

export const delStatus = (): void =>
  api.send('hostHistory', 'delstatus', { tsid: task.tsid, callback: 'JSHistory.delStatusSuccess' })

export function download(): void {
  const { ServerURL, AccountID, SID } = JSConfig
  const address = `${ServerURL}api/Export/historyexport/${AccountID}/${SID}/${task.tsid}`
  // The day of what it holds, whenever it is fetched.
  saveAsFile(address, FILE, `history_${format(task.createtime || null, 'YYYY_MM_DD')}.zip`)
  // One that was removed meanwhile is offered no longer.
  exportStatus()
}
