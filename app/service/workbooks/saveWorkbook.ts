import { contentType } from '@/contract/enums'
import { timeText } from '@/contract/text/timeText'
import { writeWorkbook, type Sheet } from '@/programs/writeWorkbook'
import { safeFileName } from '../fileName'
import type { Caller } from '../jsobjects/handler'
import { saveFile } from '../saveFile'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** A title with the day on the agent's calendar. */
export const ofToday = (title: string): string =>
  `${title}_${timeText(new Date()).slice(0, 'YYYY-MM-DD'.length).replaceAll('-', '_')}`

/** Saves a workbook whose bytes are given as base64. Its name is a title, in which a "/" is no folder. */
export function saveWorkbook(caller: Caller, title: string, bytes: string) {
  const name = safeFileName(`${title.replace(/[\\/]/g, '_')}.xlsx`, '', contentType.file)
  return saveFile(caller, `data:${XLSX};base64,${bytes}`, name)
}

/** The same of sheets that the host itself fills. */
export const saveSheets = async (caller: Caller, title: string, sheets: Sheet[]) =>
  saveWorkbook(caller, title, (await writeWorkbook(sheets)).toString('base64'))
