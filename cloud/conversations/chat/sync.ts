import { mayRead } from '@/contract/conversationRights'
import { accessway } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { Pushes, PushName } from '@/contract/pushes'
import type { Session, SessionState, SyncPayload } from '@/contract/session'
import { isVisible, type Viewer } from '@/contract/sessionFilter'
import type { Hub } from '@/cloud/ground/hub'
import type { Store } from '@/cloud/ground/store/store'
import { lastFor } from './messages/lastRead'
import { pagesOf, type LiveSession, type LiveSessions } from './liveSessions'
import { ownNumber } from './visitors/ownNumber'

interface Watcher extends Viewer {
  id: number
  /** The visitor whose conversation the agent has open. */
  open?: string
  pins: Map<string, number>
  /** Whom the window has in its lists. */
  shown: Set<string>
}

/** What happened to one visitor's conversation since the last push. */
interface News {
  isChanged: boolean
  isCounted: boolean
  messages: Message[]
  /** How many of them wait for an answer. */
  asked: number
}

/**
 * Tells each agent's window what changed in the conversations that the agent may see. All changes of one moment
 * travel in one push.
 */
export class Sync {
  private readonly watchers = new Map<number, Watcher>()
  private readonly news = new Map<string, News>()
  private readonly newChats = new Map<number, number>()
  private readonly newWaits = new Set<string>()
  private isScheduled = false

  constructor(
    private readonly store: Store,
    private readonly hub: Hub,
    private readonly live: LiveSessions,
  ) {}

  /** Follows the conversations for an agent's window. */
  watch(viewer: Omit<Watcher, 'open' | 'shown'>): void {
    const visible = this.live.all().filter((session) => isVisible(session, viewer))
    const shown = new Set(visible.map(({ visitorid }) => visitorid))
    this.watchers.set(viewer.id, { ...viewer, shown, open: this.watchers.get(viewer.id)?.open })
  }

  unwatch(agentid: number): void {
    this.watchers.delete(agentid)
  }

  watcher(agentid: number): Watcher | undefined {
    return this.watchers.get(agentid)
  }

  setOpen(agentid: number, visitorid?: string): void {
    const watcher = this.watchers.get(agentid)
    if (watcher) watcher.open = visitorid
  }

  /**
   * The record as one agent sees it: pins are each agent's own, the last message is one that the agent may read, the pages are
   * whole where the agent has the conversation open, and a talk with a colleague belongs to both.
   */
  forAgent(session: LiveSession, agentid: number): Session {
    const watcher = this.watchers.get(agentid)
    const istop = watcher?.pins.get(session.visitorid) ?? 0
    if (session.accessway !== accessway.colleague) {
      const last = watcher && lastFor(this.store, session, watcher)
      const pages = watcher?.open === session.visitorid ? pagesOf(session) : {}
      return this.live.copyFor(session, { ...pages, ...last, ...ownNumber(this.store, session), istop })
    }
    return { ...session, istop, currentoperatorid: agentid, unread: this.unreadOf(session, agentid) }
  }

  sessionChanged({ visitorid }: LiveSession): void {
    this.tell(visitorid, (news) => (news.isChanged = true))
  }

  /** `isCounted`: it shows in the lists as the last message. `isAsking`: somebody waits for the answer to it. */
  messageAdded({ visitorid }: LiveSession, message: Message, isCounted: boolean, isAsking: boolean): void {
    this.tell(visitorid, (news) => {
      news.messages.push(message)
      news.isCounted ||= isCounted
      if (isAsking) news.asked++
    })
  }

  /** What was just said shows in the lists, but moves nobody up there. */
  leaveInPlace({ visitorid }: LiveSession): void {
    this.tell(visitorid, (news) => Object.assign(news, { isChanged: true, isCounted: false }))
  }

  /** A chat was assigned to the agent. */
  newChat(agentid: number): void {
    this.store.afterCommit(() => {
      this.newChats.set(agentid, (this.newChats.get(agentid) ?? 0) + 1)
      this.schedule()
    })
  }

  /** A visitor began to wait. */
  newWait({ visitorid }: LiveSession): void {
    this.store.afterCommit(() => {
      this.newWaits.add(visitorid)
      this.schedule()
    })
  }

  /** The state has changed: the buttons of those who have the conversation open follow it. */
  resetSession(session: LiveSession): void {
    this.store.afterCommit(() => {
      for (const watcher of this.watchers.values()) {
        if (watcher.open !== session.visitorid || !isVisible(session, watcher)) continue
        this.hub.toAgent(watcher.id, 'JSChat.resetSession', this.forAgent(session, watcher.id))
      }
    })
  }

  /**
   * The agent got a conversation and may read more of it from now on: a window that has it open loads it anew. Whoever
   * sees all has it already.
   */
  openAgain({ visitorid }: LiveSession, agentid: number): void {
    this.store.afterCommit(() => {
      const watcher = this.watchers.get(agentid)
      if (watcher?.open === visitorid && !watcher.seesAll)
        this.hub.toAgent(agentid, 'JSChat.openAgain', visitorid)
    })
  }

  /** Name, tags or blacklist have changed. */
  visitorChanged(session: LiveSession): void {
    this.store.afterCommit(() => {
      for (const watcher of this.watchers.values()) {
        if (!isVisible(session, watcher)) continue
        this.hub.toAgent(watcher.id, 'JSChat.updateVisitorInfo', this.forAgent(session, watcher.id))
      }
    })
  }

  /** Calls an entry point of the windows that may see the conversation, all of them or those chosen. */
  push<Name extends PushName>(
    session: LiveSession,
    entryPoint: Name,
    argument: Pushes[Name][0],
    chosen: (watcher: Watcher) => boolean = () => true,
  ): void {
    for (const watcher of this.watchers.values()) {
      if (!isVisible(session, watcher) || !chosen(watcher)) continue
      this.hub.toAgent(watcher.id, entryPoint, ...([argument] as unknown as Pushes[Name]))
    }
  }

  /** The same for those who have the conversation open. */
  pushToOpeners<Name extends PushName>(
    session: LiveSession,
    entryPoint: Name,
    argument: Pushes[Name][0],
    chosen: (watcher: Watcher) => boolean = () => true,
  ): void {
    this.push(
      session,
      entryPoint,
      argument,
      (watcher) => watcher.open === session.visitorid && chosen(watcher),
    )
  }

  private tell(visitorid: string, add: (news: News) => void): void {
    this.store.afterCommit(() => {
      let news = this.news.get(visitorid)
      if (!news) {
        news = { isChanged: false, isCounted: false, messages: [], asked: 0 }
        this.news.set(visitorid, news)
      }
      add(news)
      this.schedule()
    })
  }

  private schedule(): void {
    if (this.isScheduled) return
    this.isScheduled = true
    queueMicrotask(() => this.flush())
  }

  private flush(): void {
    this.isScheduled = false
    for (const watcher of this.watchers.values()) {
      const payload = this.payloadFor(watcher)
      if (payload) this.hub.toAgent(watcher.id, 'JSChat.syncData', payload)
    }
    this.news.clear()
    this.newChats.clear()
    this.newWaits.clear()
  }

  private payloadFor(watcher: Watcher): SyncPayload | undefined {
    const payload: SyncPayload = {}
    const gone: string[] = []
    for (const [visitorid, news] of this.news) {
      const session = this.live.get(visitorid)
      if (session && isVisible(session, watcher)) this.addTo(payload, watcher, session, news)
      else if (watcher.shown.delete(visitorid)) gone.push(visitorid)
    }
    if (gone.length) this.hub.toAgent(watcher.id, 'JSChat.removeSessions', gone)

    const NewChat = this.newChats.get(watcher.id)
    if (NewChat) payload.NewChat = NewChat
    const NewWait = [...this.newWaits].filter((visitorid) => watcher.shown.has(visitorid)).length
    if (NewWait) payload.NewWait = NewWait
    return Object.keys(payload).length ? payload : undefined
  }

  private addTo(payload: SyncPayload, watcher: Watcher, session: LiveSession, news: News): void {
    const { visitorid } = session
    const isOpen = watcher.open === visitorid
    if (news.isChanged || !watcher.shown.has(visitorid)) {
      const record = this.forAgent(session, watcher.id)
      watcher.shown.add(visitorid)
      ;(payload.Sessions ??= []).push(record)
      if (isOpen) payload.CurrentSession = record
    }
    if (news.isCounted) (payload.States ??= []).push(this.stateFor(session, watcher, news))
    if (!isOpen) return
    const read = news.messages.filter((message) => mayRead(session, message, watcher))
    if (read.length) payload.Messages = read
  }

  /** Only the agent who has to answer is reminded of new messages. */
  private stateFor(session: LiveSession, watcher: Watcher, { messages, asked }: News): SessionState {
    const { visitorid, heardtime, vcount, ocount } = session
    const { id: agentid } = watcher
    const { lastmsg, lastmsgtime } = lastFor(this.store, session, watcher)
    const isServing = session.currentoperatortype === 0 && session.currentoperatorid === agentid
    let { unread } = session
    let newmsg = isServing ? asked : 0
    if (session.accessway === accessway.colleague) {
      unread = this.unreadOf(session, agentid)
      newmsg = messages.filter(({ sender }) => sender && sender !== agentid).length
    }
    return { visitorid, lastmsg, lastmsgtime, heardtime, unread, vcount, ocount, newmsg }
  }

  private unreadOf({ visitorid }: LiveSession, agentid: number): number {
    const row = this.store
      .statement('SELECT unread FROM colleague_unread WHERE visitorid = ? AND agentid = ?')
      .get(visitorid, agentid) as { unread: number } | undefined
    return row?.unread ?? 0
  }
}
