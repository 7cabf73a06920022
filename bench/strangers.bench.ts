import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { WebSocket } from 'ws'
import type { FromVisitorPage, ToVisitorPage } from '@/contract/visitorLink'
import { startProgram } from '@/test/support/program'
import { percentile, timed, type Measurement } from './measure'

const MESSAGES = 20

/** A visitor who writes while somebody else floods the service from 500 pages. */
export default async function (): Promise<Measurement[]> {
  const program = await startProgram('--empty', '--proxy')
  const socket = new WebSocket(program.visitor.replace('http', 'ws').replace('chat', 'visitors'))
  const send = (frame: FromVisitorPage) => socket.send(JSON.stringify(frame))
  await once(socket, 'open')
  const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
  send({ kind: 'visit', lng: 'en', page, again: false })
  await once(socket, 'message')

  const write = (clientmsgid: string) =>
    new Promise<void>((resolve, reject) => {
      const hear = (data: unknown) => {
        const frame = JSON.parse(String(data)) as ToVisitorPage
        if (frame.kind === 'refused') reject(new Error(`The visitor was refused: ${frame.code}`))
        if (frame.kind !== 'message' || frame.message.clientmsgid !== clientmsgid) return
        socket.off('message', hear)
        resolve()
      }
      socket.on('message', hear)
      send({ kind: 'send', clientmsgid, body: { form: 'txt', text: 'Is the sofa in stock?' } })
    })

  const flood = fork(join(import.meta.dirname, 'flood.ts'), [program.visitor])
  await once(flood, 'message')
  const times: number[] = []
  for (let index = 0; index < MESSAGES; index++) {
    times.push(await timed(() => write(`question-${index}`)))
    await pause(1_000)
  }
  flood.disconnect()
  socket.terminate()
  await program.stop()
  const key = "A visitor's message until it is stored, beside a flood"
  return [
    { name: `${key}, half of them`, value: percentile(times), unit: 'ms' },
    { name: `${key}, the slowest`, value: Math.max(...times), unit: 'ms', atMost: 100 },
  ]
}
