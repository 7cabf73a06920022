import { once } from 'node:events'
import { connect, createServer, type AddressInfo, type Socket } from 'node:net'
import { onTestFinished } from 'vitest'

/** A way to the service that can swallow what it carries without a word, or only what comes back, and break. */
export async function openRelay(service: string) {
  const links: Socket[] = []
  let isDown = false
  let isSilent = false
  const relay = createServer((link) => {
    if (isDown) return link.destroy()
    if (isSilent) return void links.push(link.on('error', () => undefined))
    const target = connect(Number(new URL(service).port), '127.0.0.1')
    link.pipe(target).pipe(link)
    for (const socket of [link, target]) socket.on('error', () => undefined)
    links.push(link, target)
  }).listen(0, '127.0.0.1')
  const cut = () => links.splice(0).forEach((link) => link.destroy())
  onTestFinished(() => {
    cut()
    relay.close()
  })
  const swallow = () => links.splice(0).forEach((link) => link.unpipe())
  await once(relay, 'listening')
  return {
    address: `http://127.0.0.1:${(relay.address() as AddressInfo).port}/`,
    swallow,
    /** Swallows whatever comes, on new lines too, until it is called again with `false`. */
    silence(silent = true) {
      isSilent = silent
      if (silent) swallow()
    },
    swallowAnswers: () =>
      links.forEach((link, place) => {
        if (place % 2) link.unpipe().resume()
      }),
    cut,
    /** Lets nobody through until it is called again with `false`. */
    close(closed = true) {
      isDown = closed
      if (closed) cut()
    },
  }
}
