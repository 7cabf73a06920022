import { once } from 'node:events'
import { request } from 'node:http'
import { WebSocket } from 'ws'
import type { FromVisitorPage } from '@/contract/visitorRequests'

/** A process of its own that floods the service: `flood <address of the chat> <kind> <WeChat account>`. */
const [address, kind, appid] = process.argv.slice(2) as [string, keyof typeof floods, string?]
const service = address.replace(/chat$/, '')
const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
let number = 0

const from = (place: number) => ({ 'X-Forwarded-For': `198.51.100.${1 + place}` })

/** A page of the chat with whatever its visitor does from then on; another opens when the service ends it. */
async function visit(place: number, act: (send: (frame: FromVisitorPage) => void) => void, every: number) {
  const socket = new WebSocket(`${service.replace('http', 'ws')}visitors`, { headers: from(place) })
  socket.on('error', () => undefined)
  const send = (frame: FromVisitorPage) =>
    socket.readyState === socket.OPEN && socket.send(JSON.stringify(frame))
  socket.once('open', () => send({ kind: 'visit', lng: 'en', page, again: false }))
  const timer = setInterval(() => act(send), every)
  await once(socket, 'close')
  clearInterval(timer)
  setTimeout(() => void visit(place, act, every), 1_000)
}

/** Somebody who never signs in and sends this to the service as a host would, over another line when it ends one. */
function knock(frame: string) {
  const socket = new WebSocket(`${service.replace('http', 'ws')}agents`, { headers: from(0) })
  const send = () => socket.readyState === socket.OPEN && socket.send(frame)
  socket.on('error', () => undefined)
  socket.once('open', send)
  socket.on('message', () => setTimeout(send, 5))
  socket.once('close', () => setTimeout(knock, 5, frame))
}

/** The same request again and again, so many at a time. */
function repeat(times: number, path: string, method: string, body: string) {
  const send = () => {
    const headers = { ...from(0), 'Content-Type': 'application/json', 'Content-Length': body.length }
    const sending = request(`${service}${path}`, { method, headers })
    sending.on('response', (response) => response.on('error', () => undefined).resume())
    sending.on('error', () => undefined)
    sending.on('close', () => setTimeout(send, 5))
    sending.end(body)
  }
  for (let count = 0; count < times; count++) send()
}

const nested = (depth: number) => '['.repeat(depth) + ']'.repeat(depth)

const say = (text: string): FromVisitorPage => ({
  kind: 'send',
  clientmsgid: `flood-${process.pid}-${number++}`,
  body: { form: 'txt', text },
})

/** What few people can send much of. */
const floods = {
  /** 500 pages at one address that write, go on and load. */
  talk() {
    for (let count = 0; count < 500; count++) {
      const act = (send: (frame: FromVisitorPage) => void) => {
        send(say('flood '.repeat(300)))
        send({ kind: 'page', page: { ...page, url: `${page.url}/${number}` } })
        fetch(address)
          .then((answer) => answer.arrayBuffer())
          .catch(() => undefined)
      }
      void visit(0, act, 200)
    }
  },

  /** 250 pages at one address that each begin a conversation and stay. */
  places() {
    for (let count = 0; count < 250; count++) void visit(0, (send) => send(say('Anybody there?')), 5_000)
  },

  /** 20 addresses that open one chat after another, ten at a time each. */
  arrivals() {
    const open = (place: number) => {
      const socket = new WebSocket(`${service.replace('http', 'ws')}visitors`, { headers: from(place) })
      socket.on('error', () => undefined)
      socket.once('open', () =>
        socket.send(
          JSON.stringify({ kind: 'visit', lng: 'en', page, again: false } satisfies FromVisitorPage),
        ),
      )
      socket.once('message', () => socket.close())
      socket.once('close', () => setTimeout(open, 10, place))
    }
    for (let count = 0; count < 200; count++) open(count % 20)
  },

  /** Bodies of a megabyte that are nested all the way. */
  nesting: () => repeat(4, 'visitors/files', 'PUT', nested(500_000)),

  /** As much as a route takes that reads JSON. */
  consents: () => repeat(50, 'platforms/consents/x', 'POST', nested(8_000)),

  /** A long name with nothing but colons behind it, which is no JSON, and needs no sign-in. */
  colons() {
    const text = `"${'a'.repeat(6_000)}"${':'.repeat(9_999)}`
    repeat(50, 'platforms/consents/x', 'POST', text)
    knock(text)
  },

  /** As much as WeChat brings at a time, from somebody who doesn't know the key. */
  pushes() {
    const body = `${'{"a":'.repeat(10_000)}1${'}'.repeat(10_000)}`
    repeat(50, `api/WeiXin/index?accountid=100001&appid=${appid}`, 'POST', body)
  },

  passwords() {
    for (const length of [6_000, 800_000]) {
      const password = 'a'.padEnd(length, '\u0301\u0323')
      knock(JSON.stringify([1, 'signIn', { accountid: 100001, name: 'admin', password }]))
    }
  },

  frames() {
    for (const depth of [8_000, 4_000_000]) knock(nested(depth))
  },
}
export type Flood = keyof typeof floods

// Whatever the service does to it, it goes on.
process.on('uncaughtException', () => undefined)

floods[kind]()
process.send?.('flooding')
process.on('disconnect', () => process.exit())
