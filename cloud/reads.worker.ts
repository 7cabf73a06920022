import { parentPort, workerData } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import type { ReadAnswer, ReadRequest } from './reader'
import { perform } from './reads'
import { Store } from './store/store'

/** A thread with a connection of its own that only reads. */
const store = new Store(workerData as string, { readonly: true })

parentPort!.on('message', async ({ number, name, args }: ReadRequest) => {
  const answer = (given: Omit<ReadAnswer, 'number'>) => parentPort!.postMessage({ number, ...given })
  try {
    answer({ result: await perform(store, name, args) })
  } catch (error) {
    if (error instanceof ServiceError) answer({ refused: { code: error.code, details: error.details } })
    else answer({ failed: { error, code: (error as { code?: unknown } | undefined)?.code } })
  }
})
