/*
 * Runs keepAlive over real local connections while only the interval clock is faked. Three clients
 * differ in what they send back: nothing, pongs, or single bytes of an unfinished message. After
 * the last beat of the silence only the first may be closed.
 */
import { once } from 'node:events'
import type { IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished, vi } from 'vitest'
import { WebSocket, WebSocketServer } from 'ws'
import { BEAT, SILENCE } from '@/contract/heartbeat'
import { keepAlive } from './heartbeat'

it('ends a connection that swallows everything, and no other', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
  onTestFinished(() => {
    vi.useRealTimers()
    for (const link of server.clients) link.terminate()
    server.close()
  })
  await once(server, 'listening')
  const connect = async (autoPong: boolean) => {
    const page = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`, { autoPong })
    // Listened for before the first await, or the upgrade could pass unheard.
    const upgraded = once(page, 'upgrade') as Promise<[IncomingMessage]>
    const [link, { socket: stream }] = (await once(server, 'connection')) as [WebSocket, IncomingMessage]
    keepAlive(link, stream, { sign: 'alive' })
    return { page, link, stream, below: (await upgraded)[0].socket }
  }
  const dead = await connect(false)
  const living = await connect(true)
  // A long message that comes byte by byte.
  const slow = await connect(false)
  // Header of a masked binary frame announcing 65,535 bytes (0xfe: masked, 16-bit length follows),
  // so the few dots below never complete it.
  slow.below.write(Buffer.from([0x82, 0xfe, 0xff, 0xff, 0, 0, 0, 0]))
  const ended = once(dead.page, 'close')
  for (let time = 0; time < SILENCE; time += BEAT) {
    const come = once(slow.stream, 'data')
    slow.below.write('.')
    // The byte must be counted in `bytesRead` before the beat compares it.
    await come
    const signs = Promise.all([once(living.page, 'message'), once(living.link, 'pong')])
    vi.advanceTimersByTime(BEAT)
    const [[sign]] = await signs
    expect(String(sign)).toBe('alive')
  }
  await ended
  for (const { link } of [living, slow]) expect(link.readyState).toBe(WebSocket.OPEN)
})
