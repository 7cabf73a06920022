import { ServiceError } from '@/contract/serviceError'
import { noAnswer, type Caller } from './jsobjects/handler'

/** Saves a file for the agent. One that the agent doesn't want after all answers nothing: neither success nor failure fits. */
export async function saveFile(
  { context, window }: Caller,
  address: string,
  name: string,
): Promise<typeof noAnswer | undefined> {
  const outcome = await context.shellWindow(window)?.saveFile(address, name)
  if (outcome === 'cancelled') return noAnswer
  if (outcome !== 'saved') throw new ServiceError('server_error')
}
