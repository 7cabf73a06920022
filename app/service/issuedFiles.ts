import { readFile } from 'node:fs/promises'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { PageWindow } from '../bridge/pageWindow'
import type { Caller } from './jsobjects/handler'

/** The file that each window's agent picked last to be read once. A page can name it, and no other file. */
const issued = new WeakMap<PageWindow, PickedFile>()

export function issue({ context, window }: Caller, file: PickedFile): string {
  const earlier = issued.get(window)
  if (earlier) context.program.server.forget(earlier)
  issued.set(window, file)
  return file.stored
}

/**
 * Reads an issued file. It is gone once `use` succeeded, unless `isKept` says that its result leaves something to do;
 * after a failure it can be tried again.
 */
export async function useIssued<Result>(
  { context, window }: Caller,
  name: string | undefined,
  use: (bytes: Buffer) => Promise<Result>,
  isKept: (result: Result) => boolean = () => false,
): Promise<Result> {
  const file = issued.get(window)
  if (!file || file.stored !== name) throw new ServiceError('param_error')
  issued.delete(window)
  const { server } = context.program
  let isDone = false
  try {
    const result = await use(await readFile(server.pickedPath(file)))
    isDone = !isKept(result)
    return result
  } finally {
    // The agent may have picked another in the meantime.
    if (isDone || issued.has(window)) server.forget(file)
    else issued.set(window, file)
  }
}
