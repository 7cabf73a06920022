import { createServer } from 'node:net'
import { StartError } from '@/contract/startError'
import { keep, kept } from './kept'

const FIRST = 7310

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
