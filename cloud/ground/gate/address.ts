import type { IncomingMessage, Server } from 'node:http'
import { isIP } from 'node:net'

const plain = (ip: string) => ip.replace(/^::ffff:(?=\d+\.)/i, '')
/** Of this machine itself. */
export const isOwnAddress = (ip: string) => ip === '::1' || ip.startsWith('127.')

const HEADER = 'x-forwarded-for'

/** Without a proxy on this machine, any program on it could name whatever address it likes. */
export function ignoreNamedAddresses(server: Server): void {
  const ignore = ({ headers }: IncomingMessage) => void delete headers[HEADER]
  server.prependListener('request', ignore)
  server.prependListener('upgrade', ignore)
}

/**
 * The address that a request comes from. A proxy on this machine names it in a header, whose last entry is its
 * own; entries before that are the sender's word.
 */
export function addressOf({ socket, headers }: Pick<IncomingMessage, 'socket' | 'headers'>): string {
  const remote = plain(socket.remoteAddress ?? '')
  if (!isOwnAddress(remote)) return remote
  const forwarded = String(headers[HEADER] ?? '')
  const named = plain(forwarded.split(',').at(-1)!.trim())
  return isIP(named) ? named : remote
}

/** Whose an address is: of the long kind a household or office has a whole network, in which machines change theirs daily. */
export function networkOf(ip: string): string {
  if (isIP(ip) !== 6) return ip
  const [begin = [], end = []] = ip.split('::').map((part) => part.split(':').filter(Boolean))
  const zeros = Array.from({ length: 8 - begin.length - end.length }, () => '0')
  return [...begin, ...zeros, ...end].slice(0, 4).join(':')
}
