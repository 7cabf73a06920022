import type { Message } from '@/contract/message'
import type { Clock } from '../clock'
import type { Hub } from '../hub'
import type { Store } from '../store/store'
import { LiveSessions, type LiveSession } from './liveSessions'
import { Sync } from './sync'

/** What a visitor sees of the agents' side that is no new message. */
export type VisitorNews =
  | { kind: 'typing'; agentid: number; typing: boolean }
  | { kind: 'read' }
  | { kind: 'edited'; message: Message }
  | { kind: 'recalled'; msgid: string }
  /** The channel didn't take a message of this form; customers never hear of it, but who tries the channel does. */
  | { kind: 'refused'; contenttype: number; code: number }

/** What the parts of the service that deal with live conversations share. */
export class Chat {
  readonly live: LiveSessions
  readonly sync: Sync
  /** Hear of every message that its visitor may see, within the change that stores it. */
  readonly messageListeners: ((session: LiveSession, message: Message) => void)[] = []
  /** Bring `VisitorNews` to the visitor's page. */
  readonly newsListeners: ((session: LiveSession, news: VisitorNews) => void)[] = []

  constructor(
    private readonly store: Store,
    hub: Hub,
    clock: Clock,
  ) {
    this.live = new LiveSessions(store, clock)
    this.sync = new Sync(store, hub, this.live)
    hub.closeListeners.push((agentid) => this.sync.unwatch(agentid))
  }

  /** Tells the visitor's page that an agent types, has read, edited or recalled something, once it is stored. */
  tellVisitor(session: LiveSession, news: VisitorNews): void {
    this.store.afterCommit(() => {
      for (const listener of this.newsListeners) listener(session, news)
    })
  }
}
