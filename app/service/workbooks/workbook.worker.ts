import { Worker } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import type { WorkbookAnswer } from './readWorkbook'
import { sheetsOf } from './sheets'

/** Reads one workbook as a process of its own, which ends after so many milliseconds, also where its host was killed. */
const [patience] = process.argv.slice(2)
new Worker(`setTimeout(() => process.kill(process.pid, 'SIGKILL'), ${Number(patience)})`, {
  eval: true,
}).unref()

const answer = (told: WorkbookAnswer) => process.send!(told)

process.once('message', (workbook) => {
  sheetsOf(Buffer.from(workbook as Uint8Array)).then(
    (sheets) => answer({ sheets }),
    (error: unknown) => answer({ refused: error instanceof ServiceError ? error.code : undefined }),
  )
})
process.once('disconnect', () => process.exit())
