/*
 * Runs `BridgeServer` on real folders and on ports that the system picks (`port: 0`), so `address`
 * is of use only after `listen`. The tests cover the copies of picked files, closing with pages in
 * different states, and which paths lead to a page.
 */
import { once } from 'node:events'
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { WebSocket } from 'ws'
import { PageWindow } from './pageWindow'
import { BridgeServer } from './server'

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'host-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  return folder
}

it('removes the copies of picked files that a killed host left', async () => {
  const folder = newFolder()
  // Neither listens nor closes, so its copy stays behind as after a kill.
  const killed = new BridgeServer({ folder, pages: '', port: 0 })
  const left = killed.pickedPath(await killed.keep('letter.txt', Buffer.from('private')))
  expect(existsSync(left)).toBe(true)
  const next = new BridgeServer({ folder, pages: '', port: 0 })
  await next.listen()
  expect(existsSync(left)).toBe(false)
  await next.close()
})

it('closes while pages are still connecting, and when one no longer answers', async () => {
  const server = new BridgeServer({ folder: newFolder(), pages: '', port: 0 })
  await server.listen()
  const window = new PageWindow('main', () => undefined)
  server.add(window)
  const connect = async () => {
    // An origin has no slash at its end, the address has one; the server compares the whole text.
    const page = new WebSocket(`${server.address}bridge`, { origin: server.address.slice(0, -1) })
    await once(page, 'open')
    return page
  }
  // One never says a word, one greets only while the server closes, and one is attached but stops
  // reading.
  const [silent, greeting, frozen] = [await connect(), await connect(), await connect()]
  const attached = new Promise((resolve) => window.onAttached(resolve))
  frozen.send(JSON.stringify(['hello', window.secret]))
  await attached
  // A paused page doesn't answer the closing handshake, so waiting for it politely would never
  // end.
  frozen.pause()

  const closed = server.close()
  greeting.send(JSON.stringify(['hello', window.secret]))
  await closed
  await expect
    .poll(() => [silent, greeting].map(({ readyState }) => readyState))
    .toEqual([WebSocket.CLOSED, WebSocket.CLOSED])
})

it('serves each page under its address, and nothing beside the pages', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'pages-'))
  const pages = join(folder, 'www')
  mkdirSync(join(pages, 'views'), { recursive: true })
  for (const page of ['index', 'views/login']) writeFileSync(join(pages, `${page}.html`), page)
  // Its path begins with that of the pages folder, '.../www', so a comparison without the
  // separator at the end would let it through.
  writeFileSync(join(folder, 'www-secret.html'), 'secret')
  const server = new BridgeServer({ folder, pages, port: 0 })
  await server.listen()
  onTestFinished(async () => {
    await server.close()
    rmSync(folder, { recursive: true })
  })
  const bodyOf = async (path: string) => {
    const answer = await fetch(server.address + path)
    return answer.ok ? answer.text() : answer.status
  }
  expect(await Promise.all(['', 'views/login', 'views'].map(bodyOf))).toEqual(['index', 'views/login', 404])
  // Encoded, because `fetch` would resolve a plain '..' before sending. The backslash separates
  // folders on Windows.
  for (const path of ['..%2Fwww-secret', '..%5Cwww-secret', 'x%2F..%2F..%2Fwww-secret'])
    expect(await bodyOf(path)).toBe(404)
})
