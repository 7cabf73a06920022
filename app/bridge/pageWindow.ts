import { randomBytes } from 'node:crypto'
import type { RawData, WebSocket } from 'ws'
import type { HostFrame, PageFrame, ShellCommand, ShellEvent } from '@/contract/windowLink'
import { log } from '../log'
import type { PagePort, WindowKind } from '../shell/shell'

/** A page that reloads is back well within this time. */
const GONE_AFTER = 5_000

/** The host's end of one window's page. What is sent while the page loads, or while its line is down, waits for it. */
export class PageWindow implements PagePort {
  /** Only the page that the host opened for this window knows it. */
  readonly secret = randomBytes(24).toString('base64url')

  private socket?: WebSocket
  private waiting: HostFrame[] = []
  private gone?: NodeJS.Timeout
  private closed = false
  private readonly listeners = {
    event: new Set<(event: ShellEvent) => void>(),
    gone: new Set<() => void>(),
    attached: new Set<(again: boolean) => void>(),
  }

  constructor(
    readonly kind: WindowKind,
    private readonly onFrame: (frame: PageFrame) => void,
  ) {}

  /** `again`: the page has only lost its connection. */
  attach(socket: WebSocket, again = false): void {
    clearTimeout(this.gone)
    this.socket?.close()
    this.socket = socket
    socket.on('message', (data) => this.receive(data))
    socket.on('close', () => {
      if (this.socket !== socket) return
      this.socket = undefined
      this.gone = setTimeout(() => this.listeners.gone.forEach((listener) => listener()), GONE_AFTER)
      this.gone.unref()
    })
    for (const listener of this.listeners.attached) listener(again)
    const frames = this.waiting
    this.waiting = []
    for (const frame of frames) this.send(frame)
  }

  /** Calls an entry point of the page. */
  push(entryPoint: string, ...args: unknown[]): void {
    this.send(['push', entryPoint, ...args])
  }

  /** Brings the answer to what the page had sent, or tells that there is none. */
  end(number: number, entryPoint?: string, ...args: unknown[]): void {
    this.send(entryPoint === undefined ? ['ended', number] : ['ended', number, entryPoint, ...args])
  }

  /** Answers a call. A page that was loaded anew passes over what the one before it asked. */
  answer(frame: HostFrame): void {
    this.send(frame)
  }

  command(command: ShellCommand): void {
    this.send(['shell', command])
  }

  onEvent(listener: (event: ShellEvent) => void): void {
    this.listeners.event.add(listener)
  }

  onGone(listener: () => void): void {
    this.listeners.gone.add(listener)
  }

  /** Runs each time the page has connected, newly loaded or `again`. */
  onAttached(listener: (again: boolean) => void): void {
    this.listeners.attached.add(listener)
  }

  /** The window is closed: its secret opens nothing any more. */
  close(): void {
    this.closed = true
    clearTimeout(this.gone)
    this.waiting = []
    this.socket?.close()
  }

  get isClosed(): boolean {
    return this.closed
  }

  private send(frame: HostFrame): void {
    if (this.closed) return
    // A line that is being closed takes nothing more, and doesn't tell.
    const { socket } = this
    if (socket && socket.readyState === socket.OPEN) socket.send(JSON.stringify(frame))
    else this.waiting.push(frame)
  }

  private receive(data: RawData): void {
    let frame: PageFrame
    try {
      frame = JSON.parse(String(data)) as PageFrame
    } catch {
      return
    }
    if (!Array.isArray(frame)) return
    if (frame[0] !== 'shell') return this.onFrame(frame)
    const [, event] = frame
    for (const listener of this.listeners.event) {
      try {
        listener(event)
      } catch (error) {
        // An event of another form concerns only the page that sent it.
        log.error('An event of a window failed', error)
      }
    }
  }
}
