import { ServiceError } from '@/contract/serviceError'
import { endWithin } from '@/programs/apart'
import type { WorkbookAnswer } from './readWorkbook'
import { sheetsOf } from './sheets'

/** Reads one workbook as a process of its own, which ends by itself, also where its host was killed. */
endWithin(20_000)

const answer = (told: WorkbookAnswer) => process.send!(told)

process.once('message', (workbook) => {
  sheetsOf(Buffer.from(workbook as Uint8Array)).then(
    (sheets) => answer({ sheets }),
    (error: unknown) => answer({ refused: error instanceof ServiceError ? error.code : undefined }),
  )
})
process.once('disconnect', () => process.exit())
