import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { WebSocketServer } from 'ws'

/** A server that does nothing but send back what it gets, and an empty page from which to ask it. */
export async function openEcho(): Promise<{ address: string; close(): void }> {
  const http = createServer((_request, response) => response.end())
  const sockets = new WebSocketServer({ server: http })
  sockets.on('connection', (socket) => socket.on('message', (data) => socket.send(String(data))))
  await once(http.listen(0, '127.0.0.1'), 'listening')
  return {
    address: `http://127.0.0.1:${(http.address() as AddressInfo).port}/`,
    close: () => http.close().closeAllConnections(),
  }
}

/** How long a frame takes from the page of an echo server and back, in milliseconds. */
export const echoTime = (page: Page, text: string, times = 300): Promise<number> =>
  page.evaluate(
    async ([frame, count]) => {
      const socket = new WebSocket(location.href.replace('http', 'ws'))
      await new Promise((resolve) => socket.addEventListener('open', resolve))
      const started = performance.now()
      for (let index = 0; index < count; index++) {
        socket.send(frame)
        await new Promise((resolve) => socket.addEventListener('message', resolve, { once: true }))
      }
      socket.close()
      return (performance.now() - started) / count
    },
    [text, times] as const,
  )
