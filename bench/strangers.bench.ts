/*
 * Measures how ordinary visitors fare while a second process, `flood.ts`, burdens the same
 * service. `Visitor` talks to the service over a WebSocket, and its methods resolve when the
 * service has confirmed the step, so timing a method gives the wait that a person would have. A
 * newcomer beside a crowd at one address comes first, then the floods one after another. Each case
 * starts and stops a program of its own, so that none inherits the load of the one before.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { WebSocket } from 'ws'
import { visitorStatus } from '@/contract/enums'
import type { ChatState, ToVisitorPage } from '@/contract/visitorLink'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { AgentLine } from '@/test/support/agentLine'
import { startProgram, type RunningProgram } from '@/test/support/program'
import type { Flood } from './flood'
import { percentile, timed, type Measurement } from './measure'

const MESSAGES = 20

/**
 * The keys are handed to the sending process, the texts go into the names of the rows. The type
 * demands a text for each flood but 'places', which `besideCrowd` handles.
 */
const floods: Record<Exclude<Flood, 'places'>, string> = {
  talk: 'a flood from 500 pages',
  arrivals: '20 addresses that open chats',
  nesting: 'megabytes of nested JSON',
  consents: 'nested JSON at a page for customers',
  colons: 'colons behind a long name',
  pushes: 'nested JSON in the name of WeChat',
  passwords: 'sign-ins with long passwords',
  frames: 'nested frames of a false host',
}

/** Somebody who comes to the chat and writes. */
class Visitor {
  private constructor(private readonly socket: WebSocket) {
    // An 'error' event without a listener would be thrown and end the process. A broken connection
    // still shows in `hear`, by its 'close'.
    socket.on('error', () => undefined)
  }

  /**
   * Makes the socket's address from that of the chat: 'http' becomes 'ws', which also turns
   * 'https' into 'wss', and the first 'chat' becomes 'visitors'. Resolves with the welcome, so
   * opening a chat is timed up to there.
   */
  static async arrive(chat: string, headers = {}): Promise<Visitor> {
    const address = chat.replace('http', 'ws').replace('chat', 'visitors')
    const visitor = new Visitor(new WebSocket(address, { headers }))
    await once(visitor.socket, 'open')
    const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
    visitor.send({ kind: 'visit', lng: 'en', page, again: false })
    await visitor.hear(({ kind }) => kind === 'welcome')
    return visitor
  }

  /**
   * Listens before it sends, so that a quick confirmation isn't missed. The service's frame is
   * recognised by its `clientmsgid`, so a visitor must not use an id twice.
   */
  async write(clientmsgid: string): Promise<void> {
    const stored = this.hear((frame) => frame.kind === 'message' && frame.message.clientmsgid === clientmsgid)
    this.send({ kind: 'send', clientmsgid, body: { form: 'txt', text: 'Is the sofa in stock?' } })
    await stored
  }

  /** Writes, and is served by an agent at once. */
  async reachAgent(): Promise<void> {
    // Listens from before the question, since the new state may come ahead of the confirmation
    // that `write` waits for.
    const served = this.hear(({ kind, ...frame }) => {
      if (kind !== 'state') return false
      const { status, agent } = (frame as { state: ChatState }).state
      return status === visitorStatus.chat && agent !== undefined
    })
    await this.write('question')
    await served
  }

  leave(): void {
    // Drops the connection without a closing handshake, so nothing has to wait for the other side.
    this.socket.terminate()
  }

  private send(frame: FromVisitorPage): void {
    this.socket.send(JSON.stringify(frame))
  }

  /**
   * Resolves at the first frame that `isIt` accepts, and rejects when the visitor is refused or
   * the connection closes. Several waits can run side by side, as in `reachAgent`, because each
   * adds its own listeners and removes just those when it resolves.
   */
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

async function signIn({ agents: [admin], visitor }: RunningProgram): Promise<AgentLine> {
  return AgentLine.signIn(visitor.replace('chat', ''), { ...admin!, accountid: Number(admin!.accountid) })
}

const appid = 'wx0123456789abcdef'

/** Without an account nothing is read at its door. */
async function bindAccount(program: RunningProgram): Promise<void> {
  const agent = await signIn(program)
  await agent.call('hostWxMp', 'wechatBind', {
    apptype: '1',
    appid,
    appsecret: 'secret1234',
    appname: 'Oak',
    username: 'gh_0123456789',
    alias: '',
  })
  agent.close()
}

/** A visitor who writes, and others who come, while somebody else sends what costs the service most. */
async function besides(flood: keyof typeof floods): Promise<Measurement[]> {
  const program = await startProgram('--empty', '--proxy')
  if (flood === 'pushes') await bindAccount(program)
  const visitor = await Visitor.arrive(program.visitor)
  const sender = fork(join(import.meta.dirname, 'flood.ts'), [program.visitor, flood, appid])
  // No message is timed before the sending process has reported.
  await once(sender, 'message')
  const messages: number[] = []
  const arrivals: number[] = []
  for (let index = 0; index < MESSAGES; index++) {
    messages.push(await timed(() => visitor.write(`question-${index}`)))
    // The first flood takes all connections that the system opens at a time, too.
    if (flood !== 'talk')
      arrivals.push(await timed(async () => (await Visitor.arrive(program.visitor)).leave()))
    // The pauses spread the 20 samples over at least 20 seconds of the flood.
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
  // Beside 'talk' there are no arrivals, and `Math.max` of nothing would be -Infinity.
  if (arrivals.length) measured.push({ name, value: Math.max(...arrivals), unit: 'ms', atMost: 1_000 })
  return measured
}

/** Somebody comes while conversations from one address hold all the places that they get. */
async function besideCrowd(): Promise<Measurement> {
  const program = await startProgram('--empty', '--proxy')
  // Signs in ahead of the crowd and stays until the end, so that there is an agent to serve the
  // newcomer.
  const agent = await signIn(program)
  const sender = fork(join(import.meta.dirname, 'flood.ts'), [program.visitor, 'places' satisfies Flood])
  await once(sender, 'message')
  await pause(10_000)
  // The header gives the newcomer an address of its own, apart from the one that the crowd shares.
  const visitor = await Visitor.arrive(program.visitor, { 'X-Forwarded-For': '203.0.113.9' })
  // A newcomer who isn't served within ten seconds yields about 10,000 ms, which misses the bound,
  // instead of a run that hangs.
  const value = await timed(() => Promise.race([visitor.reachAgent(), pause(10_000)]))
  sender.disconnect()
  visitor.leave()
  agent.close()
  await program.stop()
  const name = "A newcomer's first message until an agent has it, beside 250 others at one address"
  return { name, value, unit: 'ms', atMost: 1_000 }
}

export default async function (): Promise<Measurement[]> {
  const measured = [await besideCrowd()]
  for (const flood of Object.keys(floods) as (keyof typeof floods)[]) measured.push(...(await besides(flood)))
  return measured
}
