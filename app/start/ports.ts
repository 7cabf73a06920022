import { readFileSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { join } from 'node:path'
import { StartError } from '@/contract/startError'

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

/**
 * The pages' own storage hangs on their port, so each start takes that of the last one. A port that was asked for
 * and is taken ends the start; any other gives way to the next free one.
 */
export async function choosePorts(folder: string, asked?: number): Promise<Ports> {
  if (asked === 0) return { workbench: (await tryPort(0))!, service: (await tryPort(0))! }
  const file = join(folder, 'port')
  let port = asked ?? keptPort(file)
  let pair = await pairFrom(port)
  if (!pair && asked) {
    throw new StartError(
      `Port ${port} or ${port + 1} is taken by another program. Choose another with --port <number>.`,
    )
  }
  while (!pair && port < 65_000) pair = await pairFrom((port += 2))
  if (!pair) throw new StartError('No free port was found.')
  writeFileSync(file, String(pair.workbench))
  return pair
}

function keptPort(file: string): number {
  try {
    return Number(readFileSync(file, 'utf8')) || FIRST
  } catch {
    return FIRST
  }
}
