import { contentType } from '@/contract/enums'
import { safeFileName } from '../fileName'
import type { Caller } from '../jsobjects/handler'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** Lets the agent save a workbook whose bytes are given as base64. Its name is a title, in which a "/" is no folder. */
export function saveWorkbook({ context, window }: Caller, title: string, bytes: string): void {
  const name = safeFileName(`${title.replace(/[\\/]/g, '_')}.xlsx`, '', contentType.file)
  context.shellWindow(window)?.saveFile(`data:${XLSX};base64,${bytes}`, name)
}
