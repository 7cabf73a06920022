import { contentType } from '@/contract/enums'
import { safeFileName } from '../fileName'
import type { Caller } from '../jsobjects/handler'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** Lets the agent save a workbook whose bytes are given as base64. */
export const saveWorkbook = ({ context, window }: Caller, name: string, bytes: string): void =>
  context
    .shellWindow(window)
    ?.saveFile(`data:${XLSX};base64,${bytes}`, safeFileName(`${name}.xlsx`, '', contentType.file))
