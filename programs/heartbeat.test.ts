import { once } from 'node:events'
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
    const [link] = (await once(server, 'connection')) as [WebSocket]
    keepAlive(link, 'alive')
    return { page, link }
  }
  const dead = await connect(false)
  const living = await connect(true)
  const ended = once(dead.page, 'close')
  for (let time = 0; time < SILENCE; time += BEAT) {
    const signs = Promise.all([once(living.page, 'message'), once(living.link, 'pong')])
    vi.advanceTimersByTime(BEAT)
    const [[sign]] = await signs
    expect(String(sign)).toBe('alive')
  }
  await ended
  expect(living.link.readyState).toBe(WebSocket.OPEN)
})
