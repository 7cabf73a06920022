import { fork } from 'node:child_process'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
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

/** Beside the built host; its sources read workbooks themselves. */
const file = fileURLToPath(new URL('./workbook.worker.js', import.meta.url))

/**
 * The texts of a workbook, sheet by sheet, read by a process of its own: one can be made to keep its reader busy for
 * ever, and a thread that is busy within one of Node's own functions can't be ended, nor can the program around it. It
 * fails with `format_error` if it can't be read, and with `limit_error` if there is too much in it.
 */
export async function readSheets(workbook: Buffer): Promise<ReadSheet[]> {
  if (!existsSync(file)) return sheetsOf(workbook)
  const reader = fork(file, [String(PATIENCE)], {
    execArgv: [`--max-old-space-size=${MOST_MEGABYTES}`],
    serialization: 'advanced',
    // It has nothing to say but its answer; where memory ends, Node would say a lot.
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  })
  const end = () => void reader.kill('SIGKILL')
  process.once('exit', end)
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
    process.off('exit', end)
    end()
  }
}

/** The texts of the first sheet: `rows[4][0]` is cell A5. */
export const readWorkbook = async (file: Buffer): Promise<string[][]> =>
  (await readSheets(file))[0]?.rows ?? []
