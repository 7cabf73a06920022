import { randomBytes } from 'node:crypto'
import { createReadStream, createWriteStream, mkdirSync, rmSync } from 'node:fs'
import { rename, rm, stat, statfs } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { HEAD } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import { whenFree } from '@/programs/whenFree'

const ISSUED = /^[0-9a-f]{32}(\.[0-9a-z]{1,8})?$/

/** Files leave so much of the disk to messages, or a tenth of a small one. */
const KEPT_FREE = 2 * 1024 ** 3

/** Routes answer with its status. */
class DiskFull extends Error {
  readonly statusCode = 507
  constructor() {
    super('The disk has no room left for files.')
  }
}

/** The path of a file that the service issued; anything else has none. */
export const issuedPath = (folder: string, name: string): string | undefined =>
  ISSUED.test(name) ? join(folder, name) : undefined

/** Decides by the first bytes under which extension a file is kept; may refuse it by throwing. */
type Judge = (head: Buffer) => string

/** Files of the service, under names it makes itself; the sender's name is only ever shown. */
export class FileStore {
  /** What is still on its way, apart from the files: after a crash nobody will finish it. */
  private readonly arriving: string
  /** Bytes for which there must be room, since they are on their way. */
  private expected = 0

  constructor(readonly folder: string) {
    this.arriving = join(folder, 'arriving')
    rmSync(this.arriving, { recursive: true, force: true, maxRetries: 4 })
    mkdirSync(this.arriving, { recursive: true })
  }

  /**
   * Stores what the stream gives and returns the new name; refuses more than `maxsize` bytes. What comes from outside
   * tells how many are `expected`: it may not fill the disk.
   */
  add(
    source: Readable,
    shownName: string,
    maxsize: number,
    expected = 0,
  ): Promise<{ name: string; length: number }> {
    const extension = /^\.([0-9a-z]{1,8})$/.exec(extname(shownName).toLowerCase())?.[1] ?? ''
    return this.receive(source, maxsize, () => extension, expected)
  }

  /** The same for a file whose content decides what it is. After a refusal the rest of the stream is left unread. */
  async receive(
    source: Readable,
    maxsize: number,
    judge: Judge,
    expected = maxsize,
  ): Promise<{ name: string; length: number }> {
    if (expected) await this.expect(expected)
    const id = randomBytes(16).toString('hex')
    const path = join(this.arriving, id)
    let length = 0
    let extension = ''
    async function* admitted(chunks: AsyncIterable<Buffer>) {
      // The beginning may come in any number of pieces.
      let head: Buffer | undefined = Buffer.alloc(0)
      for await (const chunk of chunks) {
        length += chunk.length
        if (length > maxsize) throw new ServiceError('param_error', { maxsize })
        if (!head) yield chunk
        else head = Buffer.concat([head, chunk])
        if (!head || head.length < HEAD) continue
        extension = judge(head)
        yield head
        head = undefined
      }
      if (!head) return
      extension = judge(head)
      yield head
    }
    try {
      // Iterated, not piped: a stream in a pipeline takes its connection along, and with it the answer.
      await pipeline(source.iterator({ destroyOnReturn: false }), admitted, createWriteStream(path))
      const name = extension ? `${id}.${extension}` : id
      await whenFree(() => rename(path, join(this.folder, name)))
      return { name, length }
    } catch (error) {
      await rm(path, { force: true }).catch(() => undefined)
      throw error
    } finally {
      this.expected -= expected
    }
  }

  /** Refuses a file that would fill the disk. */
  private async expect(length: number): Promise<void> {
    const { bavail, blocks, bsize } = await statfs(this.folder)
    const room = bavail * bsize - Math.min(KEPT_FREE, (blocks * bsize) / 10)
    if (this.expected + length > room) throw new DiskFull()
    this.expected += length
  }

  path(name: string): string | undefined {
    return issuedPath(this.folder, name)
  }

  /** How long a file is; nothing when there is none of that name. */
  async size(name: string): Promise<number | undefined> {
    const path = this.path(name)
    return path === undefined ? undefined : (await stat(path).catch(() => undefined))?.size
  }

  /** Whoever reads must take the stream to its end or destroy it. */
  read(name: string, range?: { start: number; end: number }): Readable {
    return createReadStream(this.path(name)!, range)
  }
}
