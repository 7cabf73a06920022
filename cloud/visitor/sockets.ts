/*
 * Opens the WebSocket for visitors' pages on the server that also answers HTTP, and hands each
 * connection to a VisitorPage. A beat finds the dead ones, and all are cut when the server closes.
 */
import type { FastifyInstance } from 'fastify'
import { WebSocketServer } from 'ws'
import { repeat } from '../background'
import { addressOf } from './address'
import type { VisitorDoor } from './door'
import { VisitorPage } from './visitorPage'

const LARGEST_FRAME = 32 * 1024
const BEAT = 30_000

/** Takes the sockets of visitors' pages, and drops those whose other end has silently gone. */
export function socketRoute(http: FastifyInstance, door: VisitorDoor): void {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST_FRAME })
  http.server.on('upgrade', (request, socket, head) => {
    // Each upgrade reaches all listeners of the server. This address belongs to another one, so
    // its socket must be left alone, not destroyed.
    if (request.url === '/agents') return
    const ip = addressOf(request)
    if (request.url !== '/visitors' || !door.guard.connections.take(ip)) return socket.destroy()
    sockets.handleUpgrade(request, socket, head, (link) => {
      const useragent = (request.headers['user-agent'] ?? '').slice(0, 500)
      new VisitorPage(link, door, { ip, useragent }).open()
    })
  })

  const silent = new WeakSet<object>()
  const endHeartbeat = repeat(() => {
    for (const link of sockets.clients) {
      // Still marked means no pong since the last beat. A link that dies just after answering is
      // pinged at 30 seconds and ended at 60.
      if (silent.has(link)) link.terminate()
      silent.add(link)
      link.once('pong', () => silent.delete(link))
      link.ping()
    }
  }, BEAT)
  // Open sockets would otherwise hold up the closing of the server.
  http.addHook('preClose', async () => {
    endHeartbeat()
    for (const link of sockets.clients) link.terminate()
  })
}
