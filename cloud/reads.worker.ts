import { ServiceError } from '@/contract/serviceError'
import { endWithin } from '@/programs/apart'
import type { ReadAnswer, ReadRequest } from './reader'
import { perform } from './reads'
import { Store } from '@/cloud/ground/store/store'

/** A process with a connection of its own that only reads. */
const [path = '', patience] = process.argv.slice(2)
if (patience) endWithin(Number(patience))
const store = new Store(path, { readonly: true })

const answer = (given: ReadAnswer) => process.send!(given)

process.on('message', async ({ name, args }: ReadRequest) => {
  try {
    answer({ result: await perform(store, name, args) })
  } catch (error) {
    if (error instanceof ServiceError) answer({ refused: { code: error.code, details: error.details } })
    else answer({ failed: { error, code: (error as { code?: unknown } | undefined)?.code } })
  }
})
process.once('disconnect', () => process.exit())
// Ctrl+C reaches the whole group; the service ends this one itself.
process.on('SIGINT', () => undefined)
