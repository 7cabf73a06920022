import { existsSync } from 'node:fs'
import { Worker } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import { sheetsOf, type ReadSheet } from './sheets'

export type { ReadSheet }

export interface WorkbookAnswer {
  sheets?: ReadSheet[]
  /** The code of a refusal. */
  refused?: number
}

const PATIENCE = 20_000
const MOST_MEGABYTES = 1_024

/** Beside the built host; its sources run in one thread. */
const file = new URL('./workbook.worker.js', import.meta.url)

/**
 * The texts of a workbook, sheet by sheet, read in a thread of its own: one can be made to keep its reader busy for
 * hours. It fails with `format_error` if it can't be read, and with `limit_error` if there is too much in it.
 */
export async function readSheets(workbook: Buffer): Promise<ReadSheet[]> {
  if (!existsSync(file)) return sheetsOf(workbook)
  const resourceLimits = { maxOldGenerationSizeMb: MOST_MEGABYTES }
  const worker = new Worker(file, { workerData: workbook, resourceLimits })
  const late = setTimeout(() => void worker.terminate(), PATIENCE)
  try {
    return await new Promise((resolve, reject) => {
      worker.once('message', ({ sheets, refused }: WorkbookAnswer) =>
        sheets ? resolve(sheets) : reject(new ServiceError(refused ?? 'format_error')),
      )
      // It took too much memory or time.
      worker.once('error', () => reject(new ServiceError('limit_error')))
      worker.once('exit', () => reject(new ServiceError('limit_error')))
    })
  } finally {
    clearTimeout(late)
    void worker.terminate()
  }
}

/** The texts of the first sheet: `rows[4][0]` is cell A5. */
export const readWorkbook = async (file: Buffer): Promise<string[][]> =>
  (await readSheets(file))[0]?.rows ?? []
