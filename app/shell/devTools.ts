import type { Readable, Writable } from 'node:stream'
import { signal } from './signal'

export interface DevToolsEvent {
  method: string
  params: Record<string, unknown>
  sessionId?: string
}

type Message = DevToolsEvent & { id?: number; result?: unknown; error?: { message: string } }
type Waiting = { method: string; resolve: (result: never) => void; reject: (error: Error) => void }

/** The browser's remote control: JSON messages over two pipes, each ended by a zero character. */
export class DevTools {
  readonly events = signal<DevToolsEvent>()
  private number = 0
  private unread = ''
  private readonly waiting = new Map<number, Waiting>()

  constructor(
    private readonly toBrowser: Writable,
    fromBrowser: Readable,
  ) {
    fromBrowser.setEncoding('utf8').on('data', (text: string) => this.receive(text))
    // A browser that ends breaks its pipes; its exit is reported by its process.
    fromBrowser.on('error', () => undefined)
    toBrowser.on('error', () => undefined)
    fromBrowser.on('close', () => {
      for (const { reject } of this.waiting.values()) reject(new Error('The browser has ended'))
      this.waiting.clear()
    })
  }

  /** Without a session the command goes to the browser as a whole. */
  send<T>(method: string, params: object = {}, sessionId?: string): Promise<T> {
    const id = ++this.number
    return new Promise<T>((resolve, reject) => {
      this.waiting.set(id, { method, resolve, reject })
      this.toBrowser.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    })
  }

  private receive(text: string): void {
    const messages = (this.unread + text).split('\0')
    this.unread = messages.pop()!
    for (const message of messages) {
      const { id, result, error, ...event } = JSON.parse(message) as Message
      if (id === undefined) this.events.emit(event)
      else {
        const waiting = this.waiting.get(id)
        this.waiting.delete(id)
        if (error) waiting?.reject(new Error(`${waiting.method}: ${error.message}`))
        else waiting?.resolve(result as never)
      }
    }
  }
}
