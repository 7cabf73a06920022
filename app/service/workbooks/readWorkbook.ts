import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { ServiceError } from '@/contract/serviceError'
import { openApart } from '@/programs/apart'
import { sheetsOf, type ReadSheet } from './sheets'

export type { ReadSheet }

export interface WorkbookAnswer {
  sheets?: ReadSheet[]
  /** The code of a refusal. */
  refused?: number
}

/** Beside the built host; its sources read workbooks themselves. */
const file = fileURLToPath(new URL('./workbook.worker.js', import.meta.url))

/**
 * The texts of a workbook, sheet by sheet. It fails with `format_error` if it can't be read, and with `limit_error` if there
 * is too much in it.
 */
export async function readSheets(workbook: Buffer): Promise<ReadSheet[]> {
  if (!existsSync(file)) return sheetsOf(workbook)
  const reader = openApart(file)
  try {
    return await new Promise((resolve, reject) => {
      reader.once('message', ({ sheets, refused }: WorkbookAnswer) =>
        sheets ? resolve(sheets) : reject(new ServiceError(refused ?? 'format_error')),
      )
      // It took too much memory or time.
      for (const event of ['error', 'exit']) reader.once(event, () => reject(new ServiceError('limit_error')))
      reader.send(workbook, () => undefined)
    })
  } finally {
    reader.kill('SIGKILL')
  }
}

/** The texts of the first sheet: `rows[4][0]` is cell A5. */
export const readWorkbook = async (file: Buffer): Promise<string[][]> =>
  (await readSheets(file))[0]?.rows ?? []
