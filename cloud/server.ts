import fastify from 'fastify'
import { WebSocketServer } from 'ws'
import { serveAgent } from './agentLink'
import { areas } from './areas'
import { fileRoutes } from './files/routes'
import type { Service } from './service'
import { addressOf } from './visitor/address'

const MEGABYTE = 1024 * 1024

/** Puts an opened service on the network: loopback only, as it stands in for one beyond the machine. */
export async function serve(
  { office, operations }: Pick<Service, 'office' | 'operations'>,
  port: number,
): Promise<() => Promise<void>> {
  const http = fastify({ bodyLimit: MEGABYTE, forceCloseConnections: true })
  // Uploads are read as they come, never gathered in memory.
  http.addContentTypeParser('application/octet-stream', (_request, _payload, done) => done(null))
  fileRoutes(http, office)
  for (const area of areas) area.routes?.(http, office)

  const agents = new WebSocketServer({ noServer: true, maxPayload: 8 * MEGABYTE })
  http.server.on('upgrade', (request, socket, head) => {
    if (request.url !== '/agents') return
    // Browsers send an origin, hosts don't: no web page may act as a host.
    if (request.headers.origin) return socket.destroy()
    agents.handleUpgrade(request, socket, head, (link) =>
      serveAgent(link, addressOf(request), office, operations),
    )
  })
  await http.listen({ host: '127.0.0.1', port })

  return async () => {
    for (const link of agents.clients) link.terminate()
    await http.close()
  }
}
