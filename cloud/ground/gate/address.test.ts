/*
 * Checks which address counts as the sender's: first with `addressOf` alone and made-up requests,
 * then with a real socket, whose visit shows what address the desk keeps.
 */
import type { IncomingMessage } from 'node:http'
import { expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { addressOf } from './address'

it.each([
  ['8.8.8.8', '1.2.3.4', '8.8.8.8'],
  ['::ffff:127.0.0.1', '1.2.3.4, 5.6.7.8', '5.6.7.8'],
  ['127.0.0.1', 'nonsense', '127.0.0.1'],
  ['::1', undefined, '::1'],
])('takes %s with the header %s for %s', (remoteAddress, forwarded, address) => {
  const request = { socket: { remoteAddress }, headers: { 'x-forwarded-for': forwarded } }
  expect(addressOf(request as unknown as IncomingMessage)).toBe(address)
})

it.each([
  [false, '127.0.0.1'],
  [true, '8.8.8.8'],
])('believes the header only behind a proxy: %s', async (proxy, ip) => {
  const desk = await startDesk()
  const address = await listen(desk, { proxy })
  const socket = new WebSocket(`${address.replace('http', 'ws')}visitors`, {
    headers: { 'X-Forwarded-For': '8.8.8.8' },
  })
  const page = { url: 'https://shop.example/', title: 'Sofa', referrer: '' }
  socket.on('open', () => socket.send(JSON.stringify({ kind: 'visit', lng: 'en', page, again: false })))
  // The first answer tells that the visit was taken in; sooner, the list could still be empty.
  await new Promise((resolve) => socket.once('message', resolve))
  expect(desk.office.chat.live.all()).toMatchObject([{ ip }])
})
