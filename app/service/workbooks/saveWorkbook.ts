import { contentType } from '@/contract/enums'
import { safeFileName } from '../fileName'
import type { Caller } from '../jsobjects/handler'
import { saveFile } from '../saveFile'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** Saves a workbook whose bytes are given as base64. Its name is a title, in which a "/" is no folder. */
export function saveWorkbook(caller: Caller, title: string, bytes: string) {
  const name = safeFileName(`${title.replace(/[\\/]/g, '_')}.xlsx`, '', contentType.file)
  return saveFile(caller, `data:${XLSX};base64,${bytes}`, name)
}
