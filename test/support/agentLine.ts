import { once } from 'node:events'
import { WebSocket } from 'ws'
import type { HostName, Hosts } from '@/contract/hosts'
import type { Message, MessageExtra } from '@/contract/message'
import type { HandlerArguments, HandlerResult } from '@/contract/operation'
import type { FromService, SignInRequest } from '@/contract/serviceLink'
import type { Session } from '@/contract/session'

/** An agent who works without a window, for tests of what visitors see. */
export class AgentLine {
  private readonly waiting = new Map<number, (result: unknown) => void>()
  private last = 0

  private constructor(private readonly socket: WebSocket) {
    socket.on('message', (data) => {
      const frame = JSON.parse(String(data)) as FromService
      if (frame[0] === 'answer') this.waiting.get(frame[1])?.(frame[3])
    })
  }

  static async signIn(service: string, request: SignInRequest): Promise<AgentLine> {
    const socket = new WebSocket(new URL('agents', service.replace('http', 'ws')))
    await once(socket, 'open')
    const agent = new AgentLine(socket)
    await agent.ask('signIn', request)
    await agent.call('hostMain', 'ready', {})
    return agent
  }

  call<H extends HostName, O extends keyof Hosts[H] & string>(
    object: H,
    operation: O,
    ...args: HandlerArguments<Hosts[H][O]>
  ): Promise<HandlerResult<Hosts[H][O]>> {
    return this.ask(object, operation, ...args) as Promise<HandlerResult<Hosts[H][O]>>
  }

  /** The conversations that the agent sees, the newest first. */
  async sessions(): Promise<Session[]> {
    return (await this.call('hostChat', 'reloadSessions', { type: 'allChat' })).toReversed()
  }

  /** Gives the id of the message. */
  async write(visitorid: string, content: string, extra: MessageExtra = {}): Promise<string> {
    const clientmsgid = `a${++this.last}`
    await this.call('hostChat', 'sendText', {
      visitorid,
      clientmsgid,
      msgid: clientmsgid,
      msgtype: 3,
      contenttype: 0,
      content: JSON.stringify({ content, extra: JSON.stringify(extra) }),
      createtime: 0,
    })
    return clientmsgid
  }

  async messages(visitorid: string): Promise<Message[]> {
    return (await this.call('hostChat', 'loadConversation', visitorid)).Messages
  }

  close(): void {
    this.socket.close()
  }

  private ask(...request: [string, ...unknown[]]): Promise<unknown> {
    const number = ++this.last
    this.socket.send(JSON.stringify([number, ...request]))
    return new Promise((resolve) => this.waiting.set(number, resolve))
  }
}
