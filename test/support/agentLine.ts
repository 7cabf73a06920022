/*
 * Signs an agent in from the test's own process and works through typed calls to the host objects
 * instead of a page. `signIn` is the one way to an instance, since the constructor is private, and
 * it reports the agent ready before handing it out. Listing, writing and reading all pass through
 * `call`, while `signOut` and `close` go straight to the client.
 */
import { ServiceClient } from '@/app/service/serviceClient'
import type { HostName, Hosts } from '@/contract/hosts'
import type { Message, MessageExtra } from '@/contract/message'
import type { HandlerArguments, HandlerResult } from '@/contract/operation'
import type { SignInRequest } from '@/contract/serviceLink'
import type { Session } from '@/contract/session'

/** An agent who works without a window, for tests of what visitors see. */
export class AgentLine {
  /**
   * Numbers the messages of this instance: `a1`, `a2` and so on, unique within it but not across
   * two of them.
   */
  private last = 0

  private constructor(private readonly client: ServiceClient) {}

  /** `service` is any page of it. */
  static async signIn(service: string, request: SignInRequest): Promise<AgentLine> {
    // Resolving `.` drops the last part of the path and any query: `/a/b.html?c` becomes `/a/`.
    const client = new ServiceClient({ address: new URL('.', service).href })
    await client.signIn(request)
    const agent = new AgentLine(client)
    await agent.call('hostMain', 'ready', {})
    return agent
  }

  call<H extends HostName, O extends keyof Hosts[H] & string>(
    object: H,
    operation: O,
    ...args: HandlerArguments<Hosts[H][O]>
  ): Promise<HandlerResult<Hosts[H][O]>> {
    // The cast only tells the compiler what `Hosts` promises for this operation; nothing checks
    // the answer at run time.
    return this.client.call(object, operation, args) as Promise<HandlerResult<Hosts[H][O]>>
  }

  /** The conversations that the agent sees, the newest first. */
  async sessions(): Promise<Session[]> {
    // The host answers with the oldest first; `toReversed` turns a copy round.
    return (await this.call('hostChat', 'reloadSessions', { type: 'allChat' })).toReversed()
  }

  /** Gives the id of the message. */
  async write(visitorid: string, content: string, extra: MessageExtra = {}): Promise<string> {
    const clientmsgid = `a${++this.last}`
    // `content` is JSON within which `extra` is a JSON string again, so an empty extra travels as
    // the text `{}` and not as an object.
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

  signOut(): Promise<void> {
    return this.client.signOut()
  }

  close(): void {
    this.client.close()
  }
}
