import { createServer, get, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Downloads } from './downloads'

const text = (length: number) => `data:text/plain,${'x'.repeat(length)}`

it('tells whether the browser took the whole file', async () => {
  const downloads = new Downloads()
  const server = createServer((request, response) => void downloads.serve(request.url!, response)).listen(0)
  onTestFinished(() => void server.close())
  const { port } = server.address() as AddressInfo
  const ask = (path: string) =>
    new Promise<IncomingMessage>((resolve) => {
      get({ port, path, agent: false }, resolve)
    })

  const whole = downloads.offer(text(10), 'a.txt')
  ;(await ask(whole.path)).resume()
  await expect(whole.saved).resolves.toBe(true)

  const broken = downloads.offer(text(20_000_000), 'a.txt')
  ;(await ask(broken.path)).destroy()
  await expect(broken.saved).resolves.toBe(false)

  const gone = downloads.offer('http://127.0.0.1:1/', 'a.txt')
  ;(await ask(gone.path)).resume()
  await expect(gone.saved).resolves.toBe(false)

  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const unwanted = downloads.offer(text(10), 'a.txt')
  vi.advanceTimersByTime(60_000)
  await expect(unwanted.saved).resolves.toBe(false)
})
