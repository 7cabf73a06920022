/*
 * Builds HTTP agents whose connections run through a tunnel that the agent's proxy opens. An
 * agent's createConnection hands its target to openTunnel, which sends CONNECT to the proxy and
 * passes on the bare socket; for https the TLS handshake then runs inside it. The settings are
 * read in one place, which also serves requests that go to the proxy without a tunnel.
 */
import { Agent, request, type AgentOptions } from 'node:http'
import { Agent as SecureAgent } from 'node:https'
import { connect as secure } from 'node:tls'
import type { Duplex } from 'node:stream'
import type { ProxySettings } from '@/contract/hosts/hostLogin'

const PATIENCE = 15_000

type Target = AgentOptions & { host?: string | null; port?: number | string | null }
type OnSocket = (error: Error | null, socket: Duplex) => void

/** Leads connections to an address through the agent's own proxy, by its CONNECT method; without one there is no agent. */
export function proxyAgent(address: string | URL, proxy: ProxySettings | undefined): Agent | undefined {
  if (!isUsed(proxy)) return undefined
  return new URL(address).protocol === 'https:' ? new SecureTunnelAgent(proxy) : new TunnelAgent(proxy)
}

/**
 * Missing settings count as unused, and so does a proxy that is switched on but has an empty
 * address.
 */
export const isUsed = (proxy: ProxySettings | undefined): proxy is ProxySettings =>
  proxy?.useProxy === '1' && proxy.proxyAddress !== ''

/** Where the proxy stands, and by which name it knows the agent. */
export function proxyOptions({ proxyAddress, proxyPort, proxyUsername, proxyPassword }: ProxySettings) {
  const credentials = Buffer.from(`${proxyUsername}:${proxyPassword}`).toString('base64')
  // A port that is empty, zero or no number becomes 8080. Without a user name no credentials are
  // sent, even if a password is set.
  return {
    host: proxyAddress,
    port: Number(proxyPort) || 8080,
    headers: proxyUsername ? { 'Proxy-Authorization': `Basic ${credentials}` } : {},
  }
}

class TunnelAgent extends Agent {
  constructor(private readonly proxy: ProxySettings) {
    super()
  }

  /**
   * Returns nothing, since the socket exists only once the proxy has answered; Node then takes it
   * from the callback.
   */
  override createConnection(target: Target, callback?: OnSocket): undefined {
    openTunnel(this.proxy, target, callback)
  }
}

class SecureTunnelAgent extends SecureAgent {
  constructor(private readonly proxy: ProxySettings) {
    super()
  }

  override createConnection(target: Target, callback?: OnSocket): undefined {
    // The target's own options go into the handshake, so the certificate is checked against the
    // site and not the proxy. With a socket given, TLS opens no connection of its own.
    openTunnel(this.proxy, target, (error, socket) =>
      callback?.(error, error ? socket : secure({ ...target, socket } as object)),
    )
  }
}

function openTunnel(proxy: ProxySettings, { host, port }: Target, callback?: OnSocket): void {
  const { headers, ...place } = proxyOptions(proxy)
  // An IPv6 address needs brackets to keep its colons apart from the port: ::1 with port 443
  // becomes [::1]:443.
  const name = host?.includes(':') ? `[${host}]` : (host ?? 'localhost')
  const path = `${name}:${port ?? 80}`
  const connect = request({
    ...place,
    method: 'CONNECT',
    path,
    headers: { ...headers, Host: path },
    timeout: PATIENCE,
  })
  // Node reports any answer to CONNECT by this event, a refusal such as 407 too, so only the
  // status tells whether there is a tunnel.
  connect.once('connect', ({ statusCode }, socket) => {
    if (statusCode === 200) return callback?.(null, socket)
    socket.destroy()
    callback?.(new Error(`The proxy answered ${statusCode}`), socket)
  })
  // A timeout event alone ends nothing. Destroying the request with an error leads to the handler
  // below, which tells the callback.
  connect.once('timeout', () => connect.destroy(new Error('The proxy does not answer')))
  connect.once('error', (error) => callback?.(error, undefined as never))
  connect.end()
}
