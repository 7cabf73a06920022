import { WebSocket } from 'ws'
import { SILENCE } from '@/contract/heartbeat'
import type { FromVisitorPage } from '@/contract/visitorRequests'

/**
 * A process of its own with many visitors, whose pages come back by themselves: `crowd <address of the chat>`. It is sent their
 * tokens first and then what one of them writes. Whenever all are there, it tells how long each was without a line.
 */
const [chat] = process.argv.slice(2) as [string]
const address = chat.replace('http', 'ws').replace('chat', 'visitors')
const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
const FIRST_WAIT = 500
const LONGEST_WAIT = 5_000

const pages: WebSocket[] = []
const waits = new Map<number, number>()
let written = 0

function open(token: string, place: number, lostAt: number, wait = FIRST_WAIT): void {
  const socket = new WebSocket(address, {
    headers: { 'X-Forwarded-For': `198.51.${place >> 8}.${place & 255}` },
  })
  pages[place] = socket
  const patience = setTimeout(() => socket.terminate(), SILENCE)
  const send = (frame: FromVisitorPage) => socket.send(JSON.stringify(frame))
  socket.on('open', () => send({ kind: 'visit', token, lng: 'zh-CN', page, again: true }))
  socket.on('error', () => undefined)
  socket.on('message', (data) => {
    patience.refresh()
    if (waits.has(place) || !String(data).startsWith('{"kind":"welcome"')) return
    waits.set(place, performance.now() - lostAt)
    if (waits.size === pages.length) process.send!([...waits.values()])
  })
  socket.on('close', () => {
    clearTimeout(patience)
    const wasThere = waits.delete(place)
    const next = wasThere ? FIRST_WAIT : Math.min(wait * 2, LONGEST_WAIT)
    const since = wasThere ? performance.now() : lostAt
    setTimeout(() => open(token, place, since, next), next * (0.75 + Math.random() / 2))
  })
}

process.on('message', (message: string[] | string) => {
  if (Array.isArray(message)) message.forEach((token, place) => open(token, place, performance.now()))
  else {
    const frame: FromVisitorPage = {
      kind: 'send',
      clientmsgid: `crowd-${Date.now()}-${written++}`,
      body: { form: 'txt', text: message },
    }
    pages[0]!.send(JSON.stringify(frame))
  }
})
process.on('disconnect', () => process.exit())
