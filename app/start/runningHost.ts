import { randomBytes, timingSafeEqual } from 'node:crypto'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer, type Server } from 'node:http'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { StartError } from '@/contract/startError'

const PATIENCE = 20_000

/** What a later start wants of the host that runs already. */
export interface JoinRequest {
  window: boolean
}

/** Does what a later start asks; its answer is what that start prints. */
type OnJoin = (request: JoinRequest) => Promise<string[]>

/** Leads later starts to the running host: its port and a key, which only the folder's owner can read. */
const noteIn = (folder: string) => join(folder, 'host.json')

function read(file: string): string | undefined {
  try {
    return readFileSync(file, 'utf8')
  } catch {
    return undefined
  }
}

/** Asks the host that runs on a data folder for one more login; without a running host there is no answer. */
export async function joinRunningHost(folder: string, request: JoinRequest): Promise<string[] | undefined> {
  try {
    const { port, key } = JSON.parse(read(noteIn(folder)) ?? '') as { port: number; key: string }
    const answer = await fetch(`http://127.0.0.1:${port}/`, {
      method: 'POST',
      headers: { Authorization: key },
      body: JSON.stringify(request),
      signal: AbortSignal.timeout(PATIENCE),
    })
    // Another program may have taken the port since the host ended.
    return answer.ok ? ((await answer.json()) as string[]) : undefined
  } catch (error) {
    if ((error as Error).name !== 'TimeoutError') return undefined
    throw new StartError('The program runs already, but does not answer. End it and start again.')
  }
}

/**
 * One process is the host of a data folder. Gives what the running one answers, or makes this process the host
 * and gives the function that ends this.
 */
export async function joinOrBecomeHost(
  folder: string,
  request: JoinRequest,
  onJoin: OnJoin,
): Promise<{ joined: string[] } | { release: () => void }> {
  const file = noteIn(folder)
  const key = randomBytes(24).toString('base64url')
  const server = createJoinServer(key, onJoin)
  const port = await listen(server)
  const release = () => {
    server.close()
    try {
      rmSync(file, { force: true })
    } catch {
      // The next start finds that nobody answers.
    }
  }
  for (;;) {
    const found = read(file)
    const joined = found && (await joinRunningHost(folder, request))
    if (joined) {
      server.close()
      return { joined }
    }
    // The note of a host that died; unless another start has just replaced it.
    if (found !== undefined && read(file) === found) rmSync(file, { force: true })
    try {
      writeFileSync(file, JSON.stringify({ port, key }), { mode: 0o600, flag: 'wx' })
      return { release }
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error
    }
  }
}

function createJoinServer(key: string, onJoin: OnJoin): Server {
  return createServer(async (request, response) => {
    response.setHeader('Connection', 'close')
    if (!isSame(request.headers.authorization, key)) return void response.writeHead(401).end()
    const lines = text(request)
      .then((body) => onJoin(JSON.parse(body) as JoinRequest))
      .catch((error: unknown) => [`No login window could be opened: ${(error as Error).message}`])
    response.end(JSON.stringify(await lines))
  })
}

function listen(server: Server): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(0, '127.0.0.1', () => {
      const address = server.address()
      resolve(typeof address === 'object' && address ? address.port : 0)
    })
  })
}

function isSame(given: string | undefined, key: string): boolean {
  const [a, b] = [Buffer.from(given ?? ''), Buffer.from(key)]
  return a.length === b.length && timingSafeEqual(a, b)
}
