import { Agent, request, type AgentOptions } from 'node:http'
import type { Duplex } from 'node:stream'
import type { ProxySettings } from '@/contract/hosts/hostLogin'

const PATIENCE = 15_000

/** Leads connections through the agent's own proxy, by its CONNECT method; without one there is no agent. */
export function proxyAgent(proxy: ProxySettings | undefined): Agent | undefined {
  if (proxy?.useProxy !== '1' || !proxy.proxyAddress) return undefined
  return new TunnelAgent(proxy)
}

class TunnelAgent extends Agent {
  constructor(private readonly proxy: ProxySettings) {
    super()
  }

  override createConnection(
    target: AgentOptions & { host?: string | null; port?: number | string | null },
    callback?: (error: Error | null, socket: Duplex) => void,
  ): undefined {
    const { proxyAddress, proxyPort, proxyUsername, proxyPassword } = this.proxy
    const credentials = Buffer.from(`${proxyUsername}:${proxyPassword}`).toString('base64')
    const connect = request({
      host: proxyAddress,
      port: Number(proxyPort) || 8080,
      method: 'CONNECT',
      path: `${target.host ?? 'localhost'}:${target.port ?? 80}`,
      timeout: PATIENCE,
      headers: proxyUsername ? { 'Proxy-Authorization': `Basic ${credentials}` } : {},
    })
    connect.once('connect', ({ statusCode }, socket) => {
      if (statusCode === 200) return callback?.(null, socket)
      socket.destroy()
      callback?.(new Error(`The proxy answered ${statusCode}`), socket)
    })
    connect.once('timeout', () => connect.destroy(new Error('The proxy does not answer')))
    connect.once('error', (error) => callback?.(error, undefined as never))
    connect.end()
    return undefined
  }
}
