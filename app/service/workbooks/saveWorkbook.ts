import { contentType } from '@/contract/enums'
import { safeFileName } from '../fileName'
import { ServiceError } from '@/contract/serviceError'
import type { Caller } from '../jsobjects/handler'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** Saves a workbook whose bytes are given as base64. Its name is a title, in which a "/" is no folder. */
export async function saveWorkbook({ context, window }: Caller, title: string, bytes: string): Promise<void> {
  const name = safeFileName(`${title.replace(/[\\/]/g, '_')}.xlsx`, '', contentType.file)
  const isSaved = await context.shellWindow(window)?.saveFile(`data:${XLSX};base64,${bytes}`, name)
  if (!isSaved) throw new ServiceError('server_error')
}
