import { SILENCE } from '@/contract/heartbeat'
import type { FromVisitorPage, ToVisitorPage } from '@/contract/visitorLink'

const FIRST_WAIT = 500
const LONGEST_WAIT = 15_000
const LONG_AWAY = 30_000

interface Ends {
  /** The first frame of each connection. */
  greet(): FromVisitorPage
  take(frame: Exclude<ToVisitorPage, { kind: 'beat' }>): void
  lost(): void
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

  constructor(
    private readonly address: string,
    private readonly ends: Ends,
  ) {}

  get isOpen(): boolean {
    return this.socket?.readyState === WebSocket.OPEN
  }

  /** From now on there is a connection whenever there can be one. */
  open(): void {
    addEventListener('online', () => this.restart())
    addEventListener('offline', () => this.restart())
    let hidden = 0
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') hidden = Date.now()
      // Phones cut off pages in the background without telling them.
      else if (!this.isOpen || Date.now() - hidden > LONG_AWAY) this.restart()
    })
    this.connect()
  }

  private connect(): void {
    const socket = new WebSocket(this.address)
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
      // A little chance, so that not every page comes back in the same moment.
      this.timer = window.setTimeout(() => this.connect(), this.wait * (0.75 + Math.random() / 2))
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
