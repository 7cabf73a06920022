import { setTimeout as pause } from 'node:timers/promises'
import type { ServiceFault } from '@/contract/login'
import type { ServiceError } from '@/contract/serviceError'
import { contractVersion } from '@/contract/version'
import type { PageWindow } from '../bridge/pageWindow'
import type { Program } from '../program'
import { proxyAgent } from './proxyAgent'
import { ServiceClient } from './serviceClient'

const AGAIN = 3_000

/** How the service is reached now, and what it has to be. */
export function wayToService(program: Program) {
  const { service, isOwnService } = program.options
  return {
    address: service,
    agent: proxyAgent(service, program.proxyTo(service)),
    version: isOwnService ? undefined : contractVersion,
  }
}

/** What the system says, and what that means where something does answer. */
function tellReason(cause?: NodeJS.ErrnoException): Pick<ServiceFault, 'reason' | 'answeredBy'> {
  const { code = '', message = '' } = cause ?? {}
  if (/CERT|LEAF_SIGNATURE/.test(code)) return { reason: message, answeredBy: 'untrusted' }
  const [, status] = /^Unexpected server response: (\d+)/.exec(message) ?? []
  // A proxy before a service that is down answers with 502 or the like.
  if (status) return { reason: `HTTP ${status}`, ...(status < '500' && { answeredBy: 'website' }) }
  // Where several addresses were tried in vain, only the code tells.
  return { reason: message || code || undefined }
}

const watched = new WeakSet<PageWindow>()

/** Shows in a login window why a service elsewhere can't be used, for as long as that is so. */
export async function watchService(program: Program, page: PageWindow): Promise<void> {
  if (program.options.isOwnService || watched.has(page)) return
  watched.add(page)
  for (;;) {
    const fault = await new ServiceClient(wayToService(program)).reach().then(
      () => null,
      ({ code, cause }: ServiceError): ServiceFault => ({
        code,
        service: program.options.service,
        ...tellReason(cause as NodeJS.ErrnoException | undefined),
      }),
    )
    if (page.isClosed) return
    page.push('JSLogin.serviceFault', fault)
    if (!fault) break
    await pause(AGAIN, undefined, { ref: false })
  }
  watched.delete(page)
}
