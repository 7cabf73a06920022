import type { Socket } from 'node:net'
import type { WebSocket } from 'ws'
import { BEAT, SILENCE } from '@/contract/heartbeat'

interface Beat {
  /** Goes out with each ping, for pages, which don't see those. */
  sign?: string
  /** What the ping itself tells. */
  tells?: () => string
}

/**
 * Ends a connection whose other end has silently gone. It gets a ping at every beat, and every byte on the `stream` below
 * counts as a sign of life: a long message can fill a slow line for longer than the silence. Beats are counted, not timed:
 * a machine that slept drops nobody who answers.
 */
export function keepAlive(link: WebSocket, stream: Socket, { sign, tells }: Beat = {}): void {
  let beats = 0
  let read = 0
  const pulse = setInterval(() => {
    if (stream.bytesRead !== read) beats = 0
    read = stream.bytesRead
    if (++beats === SILENCE / BEAT) return link.terminate()
    link.ping(tells?.())
    if (sign) link.send(sign)
  }, BEAT)
  pulse.unref()
  link.once('close', () => clearInterval(pulse))
}
