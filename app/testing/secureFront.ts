import { once } from 'node:events'
import { readFileSync } from 'node:fs'
import { createServer as createPlainServer } from 'node:http'
import { connect, createServer, type AddressInfo, type Socket } from 'node:net'
import { join } from 'node:path'
import { createServer as createSecureServer } from 'node:tls'
import { onTestFinished } from 'vitest'

/** For localhost and desk.example, with its key. Programs that are to trust it get it as `NODE_EXTRA_CA_CERTS`. */
export const certificate = join(import.meta.dirname, 'certificate.pem')

const TLS_BEGINS = 0x16

/**
 * Stands before the service at a port as a proxy with a certificate does, and leads who comes without encryption to the
 * encrypted address. `cut` breaks every line.
 */
export async function openFront(port: number) {
  const pem = readFileSync(certificate)
  const callers = new Set<Socket>()
  const secure = createSecureServer({ key: pem, cert: pem }, (caller) => {
    const target = connect(port, '127.0.0.1')
    caller.pipe(target).pipe(caller)
    caller.on('error', () => target.destroy())
    target.on('error', () => caller.destroy())
  })
  const plain = createPlainServer(({ url = '' }, response) =>
    response.writeHead(301, { Location: address + url.slice(1) }).end(),
  )
  const front = createServer((caller) => {
    callers.add(caller)
    caller.on('error', () => caller.destroy()).once('close', () => callers.delete(caller))
    caller.once('data', (begin) => {
      caller.pause()
      caller.unshift(begin)
      const server = begin[0] === TLS_BEGINS ? secure : plain
      server.emit('connection', caller)
      process.nextTick(() => caller.resume())
    })
  }).listen(0, '127.0.0.1')
  await once(front, 'listening')
  const address = `https://localhost:${(front.address() as AddressInfo).port}/`
  const cut = () => callers.forEach((caller) => caller.destroy())
  onTestFinished(() => {
    front.close()
    cut()
  })
  return { address, cut }
}
