import type { IncomingMessage, Server } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import type { Clock } from '../clock'
import { keepAlive } from '@/programs/heartbeat'
import { addressOf } from './address'
import { Share } from './allowance'
import { Places } from './places'

/** In seconds, of which only those count in which the service could listen. */
const TIME_TO_GREET = 10

interface SocketRoute {
  /** The most bytes of one frame. */
  largest: number
  /** The most bytes that may come until it is known who is there. */
  greeting?: number
  /** What pages get at every beat; hosts see the ping. */
  sign?: string
  /** Headers of the answer that opens a socket. */
  headers?: string[]
  /** `greeted` is to be called once it is known who is there; whoever doesn't tell is cut off. */
  serve(link: WebSocket, request: IncomingMessage, greeted: () => void): void
}

/**
 * The service's sockets. Each route has a limit, a time and an end without doing anything for it: so many for an
 * address, a moment to tell who is there, and a heartbeat that ends what is dead.
 */
export class SocketRoutes {
  private readonly routes = new Map<
    string,
    (request: IncomingMessage, socket: Duplex, head: Buffer) => void
  >()
  private readonly links = new Set<WebSocket>()

  constructor(
    server: Server,
    private readonly clock: Clock,
    /** Hears of every message before it is looked at. */
    private readonly atWork: () => void,
  ) {
    server.on('upgrade', (request, socket, head) => {
      const open = this.routes.get(request.url ?? '')
      if (open) open(request, socket, head)
      else socket.destroy()
    })
  }

  add(path: string, { largest, greeting = Infinity, sign, headers = [], serve }: SocketRoute): void {
    const share = new Share(this.clock, [[1_000, 20]], [5_000, 200])
    const places = new Places(1_000, 10_000)
    const sockets = new WebSocketServer({
      noServer: true,
      maxPayload: largest,
      clientTracking: false,
      // Each answer leaves before the next request changes anything, or it would come late with what was true before.
      allowSynchronousEvents: false,
    })

    sockets.on('headers', (sent) => void sent.push(...headers))

    this.routes.set(path, (request, socket, head) => {
      const address = addressOf(request)
      const leave = share.take([address]) ? places.enter([address]) : undefined
      if (!leave) return void socket.destroy()
      socket.once('close', leave)
      sockets.handleUpgrade(request, socket, head, (link) => {
        let waited = 0
        const impatience = setInterval(() => ++waited === TIME_TO_GREET && link.terminate(), 1_000)
        // A proxy may have used the connection before.
        const most = request.socket.bytesRead - head.length + greeting
        const measure = () => {
          // Frames that came whole would still be read.
          if (request.socket.bytesRead > most) link.removeAllListeners('message').terminate()
        }
        request.socket.prependListener('data', measure)
        const greeted = () => {
          clearInterval(impatience)
          request.socket.off('data', measure)
        }
        this.links.add(link)
        link.once('close', () => {
          greeted()
          this.links.delete(link)
        })
        link.on('error', () => link.terminate())
        keepAlive(link, request.socket, { sign })
        link.on('message', this.atWork)
        serve(link, request, greeted)
      })
    })
  }

  close(): void {
    for (const link of this.links) link.terminate()
  }
}
