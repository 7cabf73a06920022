import { randomBytes } from 'node:crypto'
import { createReadStream } from 'node:fs'
import { mkdir, readdir, rename, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import type { FastifyInstance } from 'fastify'
import { whenFree } from '@/programs/whenFree'
import type { Office } from '../../office'

const KEPT = 3_600_000
const ISSUED = /^[0-9a-f]{48}\.[a-z]{3,4}$/

const folderOf = ({ folder }: Office) => join(folder, 'prepared')

/** Those that nobody has fetched; the clock of the machine wrote their times. */
async function removeOld(folder: string): Promise<void> {
  for (const name of await readdir(folder)) {
    const path = join(folder, name)
    const { mtimeMs } = await stat(path).catch(() => ({ mtimeMs: Date.now() }))
    // One that is held goes the next time.
    if (Date.now() - mtimeMs > KEPT) await rm(path, { force: true }).catch(() => undefined)
  }
}

/**
 * Keeps a file that was made for one agent, such as an export, until it is fetched: gives the address that serves it
 * once. `make` writes it to the path that it gets.
 */
export async function prepareFile(
  office: Office,
  extension: string,
  make: (path: string) => Promise<void>,
): Promise<string> {
  const folder = folderOf(office)
  await mkdir(folder, { recursive: true })
  await removeOld(folder)
  const name = `${randomBytes(24).toString('hex')}.${extension}`
  const unfinished = join(folder, `${name}.part`)
  try {
    await make(unfinished)
    await whenFree(() => rename(unfinished, join(folder, name)))
  } catch (error) {
    await rm(unfinished, { force: true })
    throw error
  }
  return `${office.address}prepared/${name}`
}

/** Takes a file away before it is sent: whoever comes second finds nothing. */
async function take(path: string, taken: string): Promise<boolean> {
  try {
    await whenFree(() => rename(path, taken))
    return true
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return false
    throw error
  }
}

export function preparedRoute(http: FastifyInstance, office: Office): void {
  http.get<{ Params: { name: string } }>('/prepared/:name', async ({ params: { name } }, reply) => {
    const path = join(folderOf(office), name)
    const taken = `${path}.taken`
    if (!ISSUED.test(name) || !(await take(path, taken))) return reply.code(404).send()
    const { size } = await stat(taken)
    const file = createReadStream(taken).once('close', () => void rm(taken, { force: true }))
    return reply
      .type('application/octet-stream')
      .header('Content-Length', size)
      .header('Cache-Control', 'no-store')
      .send(file)
  })
}
