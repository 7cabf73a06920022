import { parentPort, workerData } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import type { WorkbookAnswer } from './readWorkbook'
import { sheetsOf } from './sheets'

const answer = ({ sheets, refused }: WorkbookAnswer) => parentPort!.postMessage({ sheets, refused })

sheetsOf(Buffer.from(workerData as Uint8Array)).then(
  (sheets) => answer({ sheets }),
  (error: unknown) => answer({ refused: error instanceof ServiceError ? error.code : undefined }),
)
