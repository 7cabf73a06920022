import { contractVersion, VERSION_HEADER } from '@/contract/version'
import { serveAgent } from './agentLink'
import { areas } from './areas'
import { preparedRoute } from '@/cloud/ground/files/prepared'
import { fileRoutes } from './fileRoutes'
import { addressOf, ignoreNamedAddresses } from '@/cloud/ground/gate/address'
import { Offices } from '@/cloud/ground/gate/offices'
import { openRoutes } from '@/cloud/ground/gate/requests'
import { SocketRoutes } from '@/cloud/ground/gate/sockets'
import type { Service } from './service'

const MEGABYTE = 1024 * 1024

/** Puts an opened service on the network: loopback only, as it stands in for one beyond the machine. */
export async function serve(
  { office, operations }: Pick<Service, 'office' | 'operations'>,
  port: number,
  { proxy = false, atWork = () => {} }: { proxy?: boolean; atWork?: () => void } = {},
): Promise<() => Promise<void>> {
  const offices = new Offices()
  const http = openRoutes(office.clock, offices)
  if (!proxy) ignoreNamedAddresses(http.server)
  for (const event of ['connection', 'request', 'upgrade']) http.server.on(event, atWork)
  const sockets = new SocketRoutes(http.server, office.clock, atWork)
  fileRoutes(http, office)
  preparedRoute(http, office)
  for (const area of areas) area.routes?.(http, office, sockets)
  sockets.add('/agents', {
    headers: [`${VERSION_HEADER}: ${contractVersion}`],
    largest: 8 * MEGABYTE,
    greeting: 16 * 1024,
    serve(link, request, greeted) {
      // Browsers send an origin, hosts don't: no web page may act as a host.
      if (request.headers.origin) return link.terminate()
      const address = addressOf(request)
      let leave: (() => void) | undefined
      link.once('close', () => leave?.())
      serveAgent(link, address, office, operations, () => {
        greeted()
        if (link.readyState === link.OPEN) leave ??= offices.enter(address)
      })
    },
  })
  // However many come at one moment, nobody has to knock again.
  await http.listen({ host: '127.0.0.1', port, backlog: 4_096 })

  return async () => {
    sockets.close()
    await http.close()
  }
}
