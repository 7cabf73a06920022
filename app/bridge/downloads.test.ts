/*
 * Takes `Downloads` through the ways in which an offered file can end, with real HTTP servers as
 * the host and as the source.
 */
import { createServer, get, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Downloads } from './downloads'

const text = (length: number) => `data:text/plain,${'x'.repeat(length)}`

it('tells what became of a file', async () => {
  const downloads = new Downloads()
  const server = createServer((request, response) => void downloads.serve(request.url!, response)).listen(0)
  onTestFinished(() => void server.close())
  const { port } = server.address() as AddressInfo
  const ask = (path: string) =>
    new Promise<IncomingMessage>((resolve) => {
      // Without a shared agent each request has a connection of its own.
      get({ port, path, agent: false }, resolve)
    })

  const whole = await downloads.offer(text(10), 'a.txt')
  ;(await ask(whole.path)).resume()
  await expect(whole.outcome).resolves.toBe('saved')

  // Far more than the buffers on the way hold, so the host is still sending when the browser
  // breaks off.
  const unwanted = await downloads.offer(text(20_000_000), 'a.txt')
  ;(await ask(unwanted.path)).destroy()
  await expect(unwanted.outcome).resolves.toBe('cancelled')

  let half: ServerResponse
  const source = createServer((_, response) => {
    // Ten bytes are promised and four sent, so destroying the answer cuts the file short instead
    // of ending it.
    half = response.writeHead(200, { 'Content-Length': 10 })
    half.write('half')
  }).listen(0)
  onTestFinished(() => void source.close())
  const broken = await downloads.offer(`http://127.0.0.1:${(source.address() as AddressInfo).port}`, 'a.txt')
  ;(await ask(broken.path)).on('error', () => undefined).resume()
  half!.destroy()
  await expect(broken.outcome).resolves.toBe('failed')

  const gone = await downloads.offer('http://127.0.0.1:1/', 'a.txt')
  await expect(gone.outcome).resolves.toBe('failed')

  // Before the offer, which starts its timer at once; 60_000 is then the whole time that an offer
  // stands.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const unasked = await downloads.offer(text(10), 'a.txt')
  vi.advanceTimersByTime(60_000)
  await expect(unasked.outcome).resolves.toBe('failed')
})
