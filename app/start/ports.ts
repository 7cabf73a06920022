import { createServer } from 'node:net'
import { StartError } from '@/contract/startError'
import { keep, kept } from './kept'

const FIRST = 7310

/** Those of mail, telephones and others, which no page may reach: browsers open nothing there. */
const REFUSED = [
  1, 7, 9, 11, 13, 15, 17, 19, 20, 21, 22, 23, 25, 37, 42, 43, 53, 69, 77, 79, 87, 95, 101, 102, 103, 104,
  109, 110, 111, 113, 115, 117, 119, 123, 135, 137, 139, 143, 161, 179, 389, 427, 465, 512, 513, 514, 515,
  526, 530, 531, 532, 540, 548, 554, 556, 563, 587, 601, 636, 989, 990, 993, 995, 1719, 1720, 1723, 2049,
  3659, 4045, 4190, 5060, 5061, 6000, 6566, 6665, 6666, 6667, 6668, 6669, 6679, 6697, 10080,
]
export const isRefused = (port: number): boolean => REFUSED.includes(port)

export interface Ports {
  workbench: number
  service: number
}

/** Whether a port is free; 0 gives a free one. */
function tryPort(port: number): Promise<number | undefined> {
  return new Promise((resolve) => {
    const server = createServer()
    server.once('error', () => resolve(undefined))
    server.listen(port, '127.0.0.1', () => {
      const address = server.address()
      server.close(() => resolve(typeof address === 'object' ? address?.port : undefined))
    })
  })
}

async function pairFrom(port: number): Promise<Ports | undefined> {
  const [workbench, service] = [await tryPort(port), await tryPort(port + 1)]
  return workbench && service ? { workbench, service } : undefined
}

const keptPort = (folder: string) => Number(kept(folder, 'port')) || FIRST

/**
 * The pages' own storage hangs on their port, so each start takes that of the last one. A port that was asked for
 * and is taken ends the start, as one does to which a proxy leads; any other gives way to the next free one.
 */
export async function choosePorts(folder: string, asked?: number, isFixed = false): Promise<Ports> {
  if (asked === 0) return { workbench: (await tryPort(0))!, service: (await tryPort(0))! }
  let port = asked ?? keptPort(folder)
  let pair = await pairFrom(port)
  if (!pair && (asked || isFixed)) {
    throw new StartError(
      `Port ${port} or ${port + 1} is taken by another program. Choose another with --port <number>.`,
    )
  }
  while (!pair && port < 65_000) pair = await pairFrom((port += 2))
  if (!pair) throw new StartError('No free port was found.')
  keep(folder, 'port', String(pair.workbench))
  return pair
}

/** The port of a service alone, which a proxy knows: it is the one that the service has beside a workbench too. */
export async function servicePort(folder: string, asked?: number): Promise<number> {
  if (asked === 0) return (await tryPort(0))!
  const port = asked ?? keptPort(folder) + 1
  if (!(await tryPort(port))) {
    throw new StartError(`Port ${port} is taken by another program. Choose another with --port <number>.`)
  }
  keep(folder, 'port', String(port - 1))
  return port
}
