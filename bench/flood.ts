import { once } from 'node:events'
import { WebSocket } from 'ws'
import type { FromVisitorPage } from '@/contract/visitorLink'

/** A process of its own that floods the service from one address: `flood <address of the chat>`. */
const address = process.argv[2]!
const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
const PAGES = 500
let number = 0

async function flood(): Promise<void> {
  const socket = new WebSocket(address.replace('http', 'ws').replace('chat', 'visitors'), {
    headers: { 'X-Forwarded-For': '198.51.100.1' },
  })
  socket.on('error', () => undefined)
  const send = (frame: FromVisitorPage) =>
    socket.readyState === socket.OPEN && socket.send(JSON.stringify(frame))
  socket.once('open', () => send({ kind: 'visit', lng: 'en', page, again: false }))
  const timer = setInterval(() => {
    const text = 'flood '.repeat(300)
    send({ kind: 'send', clientmsgid: `flood-${process.pid}-${number++}`, body: { form: 'txt', text } })
    send({ kind: 'page', page: { ...page, url: `${page.url}/${number}` } })
    void fetch(address).then(
      (answer) => answer.arrayBuffer(),
      () => undefined,
    )
  }, 200)
  await once(socket, 'close')
  clearInterval(timer)
  setTimeout(() => void flood(), 1_000)
}

for (let index = 0; index < PAGES; index++) void flood()
process.send?.('flooding')
process.on('disconnect', () => process.exit())
