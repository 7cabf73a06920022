import { SILENCE } from '@/contract/heartbeat'
import type { ToVisitorPage } from '@/contract/visitorLink'
import type { FromVisitorPage } from '@/contract/visitorRequests'

const FIRST_WAIT = 500
const LONGEST_WAIT = 15_000
/** For whoever waits for an answer, or for a message to go out. */
const LONGEST_IN_TALK = 5_000
const LONG_AWAY = 30_000

interface Ends {
  /** The first frame of each connection. */
  greet(): FromVisitorPage
  take(frame: Exclude<ToVisitorPage, { kind: 'beat' }>): void
  lost(): void
  isInTalk?(): boolean
}

/**
 * The page's connection to the service. It comes back by itself: at once when the device is online again or when
 * the service has given no sign of life.
 */
export class ServiceLine {
  private socket?: WebSocket
  private wait = FIRST_WAIT
  private timer = 0
  private patience = 0
  private readonly ending = new AbortController()

  constructor(private readonly ends: Ends) {}

  get isOpen(): boolean {
    return this.socket?.readyState === WebSocket.OPEN
  }

  /** From now on there is a connection whenever there can be one. */
  open(): void {
    const { signal } = this.ending
    addEventListener('online', () => this.restart(), { signal })
    addEventListener('offline', () => this.restart(), { signal })
    let hidden = 0
    const look = () => {
      if (document.visibilityState === 'hidden') hidden = Date.now()
      // Phones cut off pages in the background without telling them.
      else if (!this.isOpen || Date.now() - hidden > LONG_AWAY) this.restart()
    }
    document.addEventListener('visibilitychange', look, { signal })
    this.connect()
  }

  /** Another line takes its place. */
  end(): void {
    this.ending.abort()
    clearTimeout(this.timer)
    clearTimeout(this.patience)
    const before = this.socket
    this.socket = undefined
    before?.close()
  }

  private connect(): void {
    const address = new URL('visitors', location.href)
    address.protocol = address.protocol.replace('http', 'ws')
    const socket = new WebSocket(address)
    this.socket = socket
    this.hear()
    socket.addEventListener('open', () => socket.send(JSON.stringify(this.ends.greet())))
    socket.addEventListener('message', ({ data }) => {
      if (socket !== this.socket) return
      this.wait = FIRST_WAIT
      this.hear()
      const frame = JSON.parse(String(data)) as ToVisitorPage
      if (frame.kind !== 'beat') this.ends.take(frame)
    })
    socket.addEventListener('close', () => {
      if (socket !== this.socket) return
      clearTimeout(this.patience)
      this.ends.lost()
      const wait = this.ends.isInTalk?.() ? Math.min(this.wait, LONGEST_IN_TALK) : this.wait
      // A little chance, so that not every page comes back in the same moment.
      this.timer = window.setTimeout(() => this.connect(), wait * (0.75 + Math.random() / 2))
      this.wait = Math.min(this.wait * 2, LONGEST_WAIT)
    })
  }

  /** Gives up a connection that doesn't answer and opens another. */
  restart(): void {
    clearTimeout(this.timer)
    const before = this.socket
    this.socket = undefined
    before?.close()
    if (before) this.ends.lost()
    this.connect()
  }

  send(frame: FromVisitorPage): void {
    if (this.isOpen) this.socket!.send(JSON.stringify(frame))
  }

  private hear(): void {
    clearTimeout(this.patience)
    this.patience = window.setTimeout(() => this.restart(), SILENCE)
  }
}
