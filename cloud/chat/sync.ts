/*
 * Keeps a watcher for each agent, with pins and the open conversation, and collects what changed
 * for them. A change is matched against the watchers by `isVisible`, waits for the commit and is
 * merged into each agent's pending record; the first one schedules a flush, which sends one
 * `JSChat.syncData` per agent. `resetSession` and `push` go around this and reach the hub at once.
 */
import type { Message } from '@/contract/message'
import type { Pushes, PushName } from '@/contract/pushes'
import type { Session, SessionState, SyncPayload } from '@/contract/session'
import { isVisible, type Viewer } from '@/contract/sessionFilter'
import type { Hub } from '../hub'
import type { Store } from '../store/store'
import type { LiveSession } from './liveSessions'

interface Watcher extends Viewer {
  id: number
  /** The visitor whose conversation the agent has open. */
  open?: string
  /**
   * Maps a visitor id to its rank, where a missing entry reads as 0. `setTop` changes this very
   * map, so the next `forAgent` shows the new pin.
   */
  pins: Map<string, number>
}

/**
 * What one agent is still to be told. Sessions and states are keyed by visitor, so a later change
 * replaces an earlier one, while messages and the two counters add up.
 */
interface Pending {
  sessions: Map<string, LiveSession>
  states: Map<string, SessionState>
  messages: Message[]
  NewChat: number
  NewWait: number
}

/**
 * Tells each agent's window what changed in the conversations that the agent may see. All changes of one moment
 * travel in one push.
 */
export class Sync {
  private readonly watchers = new Map<number, Watcher>()
  private readonly pending = new Map<number, Pending>()
  private scheduled = false

  constructor(
    private readonly store: Store,
    private readonly hub: Hub,
  ) {}

  watch(watcher: Watcher): void {
    // Watching again replaces the viewer's data but keeps the open conversation. An `open` handed
    // in by the caller is overridden, so `setOpen` is the way to set it.
    this.watchers.set(watcher.id, { ...watcher, open: this.watchers.get(watcher.id)?.open })
  }

  unwatch(agentid: number): void {
    // Both go together, so that a flush already scheduled doesn't send the agent what was
    // collected so far.
    this.watchers.delete(agentid)
    this.pending.delete(agentid)
  }

  watcher(agentid: number): Watcher | undefined {
    return this.watchers.get(agentid)
  }

  isOpen(agentid: number, visitorid: string): boolean {
    return this.watchers.get(agentid)?.open === visitorid
  }

  setOpen(agentid: number, visitorid?: string): void {
    const watcher = this.watchers.get(agentid)
    // An agent who isn't watched has nothing to remember this in, so the call does nothing.
    if (watcher) watcher.open = visitorid
  }

  /** The record as one agent sees it: pins are each agent's own. */
  forAgent(session: LiveSession, agentid: number): Session {
    return { ...session, istop: this.watchers.get(agentid)?.pins.get(session.visitorid) ?? 0 }
  }

  sessionChanged(session: LiveSession): void {
    this.forViewers(session, (pending) => pending.sessions.set(session.visitorid, session))
  }

  messageAdded(session: LiveSession, message: Message, fromVisitor: boolean): void {
    // These values are read at the call, not after the commit, so each state shows the
    // conversation as it was with this message.
    const { visitorid, lastmsg, lastmsgtime, unread, vcount, ocount } = session
    this.forViewers(session, (pending, watcher) => {
      // `newmsg` adds up within one batch, while the other fields are replaced by the latest. Two
      // visitor messages and one reply before the flush give 2.
      const newmsg = (pending.states.get(visitorid)?.newmsg ?? 0) + (fromVisitor ? 1 : 0)
      pending.states.set(visitorid, { visitorid, lastmsg, lastmsgtime, unread, vcount, ocount, newmsg })
      // Message bodies go only to agents who have the conversation open; the others get just the
      // state.
      if (watcher.open === visitorid) pending.messages.push(message)
    })
  }

  /** A chat was assigned to the agent. */
  newChat(agentid: number): void {
    // Addressed by id, without a look at the watchers or at visibility.
    this.for(agentid, (pending) => pending.NewChat++)
  }

  /** A visitor began to wait. */
  newWait(session: LiveSession): void {
    this.forViewers(session, (pending) => pending.NewWait++)
  }

  /** The state has changed: the buttons of those who have the conversation open follow it. */
  resetSession(session: LiveSession): void {
    for (const { id, open } of this.watchers.values()) {
      // Goes by the open conversation alone, without `isVisible`, so a window whose agent has just
      // lost sight of it is still updated.
      if (open === session.visitorid) this.hub.toAgent(id, 'JSChat.resetSession', this.forAgent(session, id))
    }
  }

  /** Calls an entry point of every window that may see the conversation, or only of those that have it open. */
  push<Name extends PushName>(
    session: LiveSession,
    entryPoint: Name,
    argument: Pushes[Name][0],
    who: 'viewers' | 'openers' = 'viewers',
  ): void {
    for (const watcher of this.watchers.values()) {
      const reached = who === 'openers' ? watcher.open === session.visitorid : isVisible(session, watcher)
      if (reached) this.hub.toAgent(watcher.id, entryPoint, ...([argument] as unknown as Pushes[Name]))
    }
  }

  private forViewers(session: LiveSession, add: (pending: Pending, watcher: Watcher) => void): void {
    for (const watcher of this.watchers.values()) {
      // Visibility is decided at the time of the call; only the adding waits for the commit.
      if (isVisible(session, watcher)) this.for(watcher.id, (pending) => add(pending, watcher))
    }
  }

  private for(agentid: number, add: (pending: Pending) => void): void {
    // Waiting for the commit keeps windows from hearing of changes that aren't stored yet. The
    // pending record is looked up inside the callback, because a flush may have cleared it
    // meanwhile.
    this.store.afterCommit(() => {
      let pending = this.pending.get(agentid)
      if (!pending) {
        pending = { sessions: new Map(), states: new Map(), messages: [], NewChat: 0, NewWait: 0 }
        this.pending.set(agentid, pending)
      }
      add(pending)
      this.schedule()
    })
  }

  private schedule(): void {
    if (this.scheduled) return
    this.scheduled = true
    // A microtask runs once the current synchronous code is done, so whatever is added until then
    // shares the push.
    queueMicrotask(() => this.flush())
  }

  private flush(): void {
    this.scheduled = false
    for (const [agentid, { sessions, states, messages, NewChat, NewWait }] of this.pending) {
      const open = this.watchers.get(agentid)?.open
      // Set only if the open conversation is itself among the changed sessions; a new state alone
      // doesn't send `CurrentSession`.
      const current = open && sessions.get(open)
      const payload: SyncPayload = {}
      // Pins are put in at this point, so a pin set since the change is included. Parts with
      // nothing in them are left out of the payload.
      if (sessions.size)
        payload.Sessions = [...sessions.values()].map((session) => this.forAgent(session, agentid))
      if (states.size) payload.States = [...states.values()]
      if (current) payload.CurrentSession = this.forAgent(current, agentid)
      if (messages.length) payload.Messages = messages
      if (NewChat) payload.NewChat = NewChat
      if (NewWait) payload.NewWait = NewWait
      this.hub.toAgent(agentid, 'JSChat.syncData', payload)
    }
    this.pending.clear()
  }
}
