import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { FOUNDED } from '@/contract/serviceProcess'
import type { MachineSettings } from '../settings/machineSettings'
import type { Settled } from './options'
import { ServiceProcess } from './serviceProcess'

const serviceFolder = ({ folder }: Settled) => join(folder, 'service')

export const isFounded = (options: Settled) => existsSync(join(serviceFolder(options), FOUNDED))

/** The service of this data folder, as the options want it; nothing runs before its `start()`. */
export function ownService(
  options: Settled,
  settings: MachineSettings,
  port: number,
  env?: NodeJS.ProcessEnv,
): ServiceProcess {
  const { empty, proxy, serve, play, address } = options
  // Whoever plays a customer is that customer: where others reach the service, only who asked for it may.
  const plays = play || !(serve || address)
  return new ServiceProcess({
    program: fileURLToPath(new URL('./cloud.js', import.meta.url)),
    args: [
      serviceFolder(options),
      String(port),
      ...(address ? ['--address', address] : []),
      ...(empty ? ['--empty'] : []),
      ...(settings.isChinese ? [] : ['--english']),
      // Others come through the proxy that has the certificate of the address.
      ...(proxy || address ? ['--proxy'] : []),
      ...(plays ? [] : ['--no-play']),
    ],
    env,
    onFounding: (signIns) => settings.keepFirstSignIns(signIns),
  })
}
