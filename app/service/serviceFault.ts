import { setTimeout as pause } from 'node:timers/promises'
import type { ServiceError } from '@/contract/serviceError'
import { contractVersion } from '@/contract/version'
import type { PageWindow } from '../bridge/pageWindow'
import type { Program } from '../program'
import { proxyAgent } from './proxyAgent'
import { ServiceClient } from './serviceClient'

const AGAIN = 3_000

/** How the service is reached now, and what it has to be. */
export const wayToService = ({ options, settings }: Program) => ({
  address: options.service,
  agent: proxyAgent(options.service, settings.proxy),
  version: options.isOwnService ? undefined : contractVersion,
})

/** Where several addresses were tried in vain, only the code tells. */
const reasonOf = (cause?: NodeJS.ErrnoException) => cause?.message || cause?.code

const watched = new WeakSet<PageWindow>()

/** Shows in a login window why a service elsewhere can't be used, for as long as that is so. */
export async function watchService(program: Program, page: PageWindow): Promise<void> {
  if (program.options.isOwnService || watched.has(page)) return
  watched.add(page)
  for (;;) {
    const fault = await new ServiceClient(wayToService(program)).reach().then(
      () => null,
      ({ code, cause }: ServiceError) => ({
        code,
        service: program.options.service,
        reason: reasonOf(cause as NodeJS.ErrnoException | undefined),
      }),
    )
    if (page.isClosed) return
    page.push('JSLogin.serviceFault', fault)
    if (!fault) break
    await pause(AGAIN, undefined, { ref: false })
  }
  watched.delete(page)
}
