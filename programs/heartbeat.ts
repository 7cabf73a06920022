import type { WebSocket } from 'ws'
import { BEAT, SILENCE } from '@/contract/heartbeat'

/**
 * Ends a connection whose other end has silently gone. It gets a ping at every beat, and with it `sign` for pages,
 * which don't see pings. Beats are counted, not timed: a machine that slept drops nobody who answers.
 */
export function keepAlive(link: WebSocket, sign?: string): void {
  let beats = 0
  const hear = () => (beats = 0)
  link.on('message', hear).on('pong', hear)
  const pulse = setInterval(() => {
    if (++beats === SILENCE / BEAT) return link.terminate()
    link.ping()
    if (sign) link.send(sign)
  }, BEAT)
  pulse.unref()
  link.once('close', () => clearInterval(pulse))
}
