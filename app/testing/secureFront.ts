import { once } from 'node:events'
import { readFileSync } from 'node:fs'
import { connect, type AddressInfo } from 'node:net'
import { join } from 'node:path'
import { createServer } from 'node:tls'
import { onTestFinished } from 'vitest'

/** For localhost and desk.example, with its key. Programs that are to trust it get it as `NODE_EXTRA_CA_CERTS`. */
export const certificate = join(import.meta.dirname, 'certificate.pem')

/** Stands before a service as a proxy with a certificate does; gives the encrypted address. */
export async function openSecureFront(service: string): Promise<string> {
  const pem = readFileSync(certificate)
  const { port } = new URL(service)
  const front = createServer({ key: pem, cert: pem }, (caller) => {
    const target = connect(Number(port), '127.0.0.1')
    caller.pipe(target).pipe(caller)
    caller.on('error', () => target.destroy())
    target.on('error', () => caller.destroy())
  }).listen(0, '127.0.0.1')
  await once(front, 'listening')
  onTestFinished(() => void front.close())
  return `https://localhost:${(front.address() as AddressInfo).port}/`
}
