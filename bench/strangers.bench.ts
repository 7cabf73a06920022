import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { WebSocket } from 'ws'
import type { FromVisitorPage, ToVisitorPage } from '@/contract/visitorLink'
import { startProgram } from '@/test/support/program'
import type { Flood } from './flood'
import { percentile, timed, type Measurement } from './measure'

const MESSAGES = 20

const floods: Record<Flood, string> = {
  talk: 'a flood from 500 pages',
  arrivals: '20 addresses that open chats',
  nesting: 'megabytes of nested JSON',
  consents: 'nested JSON at a page for customers',
  passwords: 'sign-ins with long passwords',
  frames: 'nested frames of a false host',
}

/** Somebody who comes to the chat and writes. */
class Visitor {
  private constructor(private readonly socket: WebSocket) {
    socket.on('error', () => undefined)
  }

  static async arrive(chat: string): Promise<Visitor> {
    const visitor = new Visitor(new WebSocket(chat.replace('http', 'ws').replace('chat', 'visitors')))
    await once(visitor.socket, 'open')
    const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
    visitor.send({ kind: 'visit', lng: 'en', page, again: false })
    await visitor.hear(({ kind }) => kind === 'welcome')
    return visitor
  }

  async write(clientmsgid: string): Promise<void> {
    const stored = this.hear((frame) => frame.kind === 'message' && frame.message.clientmsgid === clientmsgid)
    this.send({ kind: 'send', clientmsgid, body: { form: 'txt', text: 'Is the sofa in stock?' } })
    await stored
  }

  leave(): void {
    this.socket.terminate()
  }

  private send(frame: FromVisitorPage): void {
    this.socket.send(JSON.stringify(frame))
  }

  private hear(isIt: (frame: ToVisitorPage) => boolean): Promise<void> {
    return new Promise((resolve, reject) => {
      const look = (data: unknown) => {
        const frame = JSON.parse(String(data)) as ToVisitorPage
        if (frame.kind === 'refused') reject(new Error(`The visitor was refused: ${frame.code}`))
        if (!isIt(frame)) return
        this.socket.off('message', look).off('close', gone)
        resolve()
      }
      const gone = () => reject(new Error('The visitor was cut off'))
      this.socket.on('message', look).once('close', gone)
    })
  }
}

/** A visitor who writes, and others who come, while somebody else sends what costs the service most. */
async function besides(flood: Flood): Promise<Measurement[]> {
  const program = await startProgram('--empty', '--proxy')
  const visitor = await Visitor.arrive(program.visitor)
  const sender = fork(join(import.meta.dirname, 'flood.ts'), [program.visitor, flood])
  await once(sender, 'message')
  const messages: number[] = []
  const arrivals: number[] = []
  for (let index = 0; index < MESSAGES; index++) {
    messages.push(await timed(() => visitor.write(`question-${index}`)))
    // The first flood takes all connections that the system opens at a time, too.
    if (flood !== 'talk')
      arrivals.push(await timed(async () => (await Visitor.arrive(program.visitor)).leave()))
    await pause(1_000)
  }
  sender.disconnect()
  visitor.leave()
  await program.stop()
  const measured: Measurement[] = [
    {
      name: `A visitor's message until it is stored, beside ${floods[flood]}, half of them`,
      value: percentile(messages),
      unit: 'ms',
    },
    { name: '  the slowest', value: Math.max(...messages), unit: 'ms', atMost: 100 },
  ]
  const name = '  a newcomer until the chat is open, the slowest'
  if (arrivals.length) measured.push({ name, value: Math.max(...arrivals), unit: 'ms', atMost: 1_000 })
  return measured
}

export default async function (): Promise<Measurement[]> {
  const measured: Measurement[] = []
  for (const flood of Object.keys(floods) as Flood[]) measured.push(...(await besides(flood)))
  return measured
}
