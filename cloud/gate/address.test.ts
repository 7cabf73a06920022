/*
 * Checks which address counts as the sender's, given the socket and the forwarding header.
 */
import type { IncomingMessage } from 'node:http'
import { expect, it } from 'vitest'
import { addressOf } from './address'

// The header counts where the connection comes from the machine itself, and then by its last
// entry; if that is no address, the socket's stays.
it.each([
  ['8.8.8.8', '1.2.3.4', '8.8.8.8'],
  ['::ffff:127.0.0.1', '1.2.3.4, 5.6.7.8', '5.6.7.8'],
  ['127.0.0.1', 'nonsense', '127.0.0.1'],
  ['::1', undefined, '::1'],
])('takes %s with the header %s for %s', (remoteAddress, forwarded, address) => {
  const request = { socket: { remoteAddress }, headers: { 'x-forwarded-for': forwarded } }
  expect(addressOf(request as unknown as IncomingMessage)).toBe(address)
})
