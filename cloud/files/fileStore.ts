import { randomBytes } from 'node:crypto'
import { createReadStream, createWriteStream, mkdirSync } from 'node:fs'
import { rm, stat } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { ServiceError } from '@/contract/serviceError'

const ISSUED = /^[0-9a-f]{32}(\.[0-9a-z]{1,8})?$/

/** Files of the service, under names it makes itself; the sender's name is only ever shown. */
export class FileStore {
  constructor(readonly folder: string) {
    mkdirSync(folder, { recursive: true })
  }

  /** Stores what the stream gives and returns the new name; refuses more than `maxsize` bytes. */
  async add(source: Readable, shownName: string, maxsize: number): Promise<{ name: string; length: number }> {
    const extension = /^\.[0-9a-z]{1,8}$/.exec(extname(shownName).toLowerCase())?.[0] ?? ''
    const name = randomBytes(16).toString('hex') + extension
    const path = join(this.folder, name)
    let length = 0
    try {
      await pipeline(
        source,
        async function* (chunks: AsyncIterable<Buffer>) {
          for await (const chunk of chunks) {
            length += chunk.length
            if (length > maxsize) throw new ServiceError('param_error', { maxsize })
            yield chunk
          }
        },
        createWriteStream(path),
      )
    } catch (error) {
      await rm(path, { force: true })
      throw error
    }
    return { name, length }
  }

  /** The path of a file that the service issued; anything else has none. */
  path(name: string): string | undefined {
    return ISSUED.test(name) ? join(this.folder, name) : undefined
  }

  async open(name: string, range?: { start: number; end?: number }) {
    const path = this.path(name)
    if (!path) return undefined
    const file = await stat(path).catch(() => undefined)
    return file && { size: file.size, stream: createReadStream(path, range) }
  }
}
