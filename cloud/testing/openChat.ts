/*
 * Puts a test's service on a local port and plays visitors' pages against it over a WebSocket.
 * `listen` gives the address, `openChat` connects a page there and waits for its welcome, and the
 * test then sends frames and takes answers with `next`. Frames are kept as they arrive, so a test
 * may ask for one before or after it came.
 */
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { onTestFinished } from 'vitest'
import { WebSocket } from 'ws'
import type { ToVisitorPage } from '@/contract/visitorLink'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { serve } from '../server'
import type { startDesk } from './startDesk'

type Desk = Awaited<ReturnType<typeof startDesk>>
type Answer<Kind extends ToVisitorPage['kind']> = Extract<ToVisitorPage, { kind: Kind }>

async function freePort(): Promise<number> {
  // Port 0 lets the system choose. The server must be fully closed before the number is handed on,
  // or `serve` couldn't listen there.
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  await once(server, 'close')
  return port
}

/** Puts a test's service on the network; gives its address. */
export async function listen(
  { office, operations }: Desk,
  options?: Parameters<typeof serve>[2],
): Promise<string> {
  const port = await freePort()
  const stop = await serve({ office, operations }, port, options)
  // Ties the service to the running test, so `listen` has to be called from within one.
  onTestFinished(stop)
  return `http://127.0.0.1:${port}/`
}

/** One visitor's page, as the service sees it. */
export class TestPage {
  /**
   * Frames received and not yet taken, in order of arrival.
   */
  readonly frames: ToVisitorPage[] = []
  private readonly waiting = new Set<() => void>()
  private constructor(readonly socket: WebSocket) {
    socket.on('message', (data) => {
      this.frames.push(JSON.parse(String(data)) as ToVisitorPage)
      // Wakes everyone who waits; each searches again and goes back to waiting if nothing fits.
      for (const look of this.waiting) look()
    })
  }

  static async open(address: string): Promise<TestPage> {
    const socket = new WebSocket(`${address.replace('http', 'ws')}visitors`)
    // Made before the socket opens, so that its listener misses no early frame.
    const page = new TestPage(socket)
    await once(socket, 'open')
    return page
  }

  send(frame: FromVisitorPage): void {
    this.socket.send(JSON.stringify(frame))
  }

  /** The next frame of a kind that fits and wasn't taken before. */
  async next<Kind extends ToVisitorPage['kind']>(
    kind: Kind,
    fits: (frame: Answer<Kind>) => boolean = () => true,
  ): Promise<Answer<Kind>> {
    const find = () => this.frames.findIndex((frame) => frame.kind === kind && fits(frame as Answer<Kind>))
    while (find() < 0) {
      await new Promise<void>((resolve) => {
        const look = () => {
          this.waiting.delete(look)
          resolve()
        }
        this.waiting.add(look)
      })
    }
    // Takes out just this frame; those passed over stay for later calls.
    return this.frames.splice(find(), 1)[0] as Answer<Kind>
  }
}

const page = { url: 'https://shop.test/sofa', title: 'Sofa', referrer: 'https://www.baidu.com/s?wd=sofa' }

/** Opens the chat page as a visitor, a known one with a token; `appid` is the widget through which they come. */
export async function openChat(
  address: string,
  token?: string,
  appid?: string,
  lng = 'en-US',
  chosen?: boolean,
) {
  const chat = await TestPage.open(address)
  chat.send({ kind: 'visit', token, appid, lng, chosen, page, site: page.url, again: false })
  return { chat, welcome: await chat.next('welcome') }
}

/**
 * The id follows from the text, "hi" giving `vhi00000`, so the same text twice has the same id
 * unless another is passed.
 */
export const written = (
  text: string,
  clientmsgid = `v${text}`.replace(/\W/g, '').padEnd(8, '0'),
): FromVisitorPage => ({
  kind: 'send',
  clientmsgid,
  body: { form: 'txt', text },
})
