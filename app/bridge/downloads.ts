import { randomBytes } from 'node:crypto'
import type { ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import type { ProxySettings } from '@/contract/hosts/hostLogin'
import { openFile } from '../service/openFile'

const PATH = '/download/'
/** A browser that may save a file asks for it at once, or after the agent has allowed it. */
const PATIENCE = 60_000

/** `cancelled`: the browser broke the download off, as it does when the agent doesn't want the file. */
export type SaveOutcome = 'saved' | 'cancelled' | 'failed'

interface Offer {
  source: Response
  name: string
  end(outcome: SaveOutcome): void
}

export interface OfferedDownload {
  /** Empty where nothing is to be had. */
  path: string
  /** `saved` once the browser has the whole file. What it makes of it then, it tells no page. */
  outcome: Promise<SaveOutcome>
}

/** Files from elsewhere that a page may download once from our own address, since only there it chooses the name. */
export class Downloads {
  private readonly offered = new Map<string, Offer>()

  /** Opens the file first: a browser asks the agent for a place before it learns that there is none. */
  async offer(address: string, name: string, proxy?: ProxySettings): Promise<OfferedDownload> {
    const source = await openFile(address, proxy).catch(() => undefined)
    if (!source?.ok || !source.body) return { path: '', outcome: Promise.resolve('failed') }
    const key = randomBytes(16).toString('hex')
    const outcome = new Promise<SaveOutcome>((end) => {
      this.offered.set(key, { source, name, end })
      setTimeout(() => {
        if (!this.offered.delete(key)) return
        void source.body!.cancel()
        end('failed')
      }, PATIENCE).unref()
    })
    return { path: PATH + key, outcome }
  }

  /** Whether the path was a download's. */
  async serve(pathname: string, response: ServerResponse): Promise<boolean> {
    if (!pathname.startsWith(PATH)) return false
    const key = pathname.slice(PATH.length)
    const file = this.offered.get(key)
    this.offered.delete(key)
    if (!file) {
      response.writeHead(404).end()
      return true
    }
    const { source, name, end } = file
    const length = source.headers.get('content-encoding') ? null : source.headers.get('content-length')
    response.writeHead(200, {
      'Content-Type': 'application/octet-stream',
      'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
      ...(length && { 'Content-Length': length }),
    })
    const sent = pipeline(Readable.fromWeb(source.body as ReadableStream), response)
    await sent.then(
      () => end('saved'),
      (error: NodeJS.ErrnoException) =>
        end(error.code === 'ERR_STREAM_PREMATURE_CLOSE' ? 'cancelled' : 'failed'),
    )
    return true
  }
}
