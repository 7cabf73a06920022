import { once } from 'node:events'
import { expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { PageWindow } from './pageWindow'
import { BridgeServer } from './server'

it('closes while pages are still connecting, and when one no longer answers', async () => {
  const server = new BridgeServer({ pages: '', port: 0 })
  await server.listen()
  const window = new PageWindow('main', () => undefined)
  server.add(window)
  const connect = async () => {
    const page = new WebSocket(`${server.address}bridge`, { origin: server.address.slice(0, -1) })
    await once(page, 'open')
    return page
  }
  const [silent, greeting, frozen] = [await connect(), await connect(), await connect()]
  const attached = new Promise((resolve) => window.onAttached(resolve))
  frozen.send(JSON.stringify(['hello', window.secret]))
  await attached
  frozen.pause()

  const closed = server.close()
  greeting.send(JSON.stringify(['hello', window.secret]))
  await closed
  await expect
    .poll(() => [silent, greeting].map(({ readyState }) => readyState))
    .toEqual([WebSocket.CLOSED, WebSocket.CLOSED])
})
