import type { Agent } from 'node:http'
import WebSocket from 'ws'
import { keepAlive } from '@/programs/heartbeat'
import { ServiceError } from '@/contract/serviceError'
import { VERSION_HEADER } from '@/contract/version'
import type { FromService, SignedIn, SignInRequest, ToService } from '@/contract/serviceLink'

const RETRY_FIRST = 200
const RETRY_LONGEST = 5_000
const PATIENCE = 8_000
/** Messages wait longer: an agent would rather see them go out late than not at all. */
const PATIENCE_TO_REPEAT = 60_000
const HANDSHAKE = 10_000
/** A dead line must not keep an agent from leaving. */
const FAREWELL = 2_000

/** The connection broke before the answer came; whether the service did what was asked is unknown. */
class AnswerLost extends ServiceError {
  constructor() {
    super('server_error')
  }
}

type Waiting = { resolve: (result: unknown) => void; reject: (error: ServiceError) => void }

interface ServiceClientOptions {
  /** The service's address, ending in "/". */
  address: string
  /** Goes through the proxy that the agent set, if any. */
  agent?: Agent
  /** The one that the service must have; any where none is named. */
  version?: string
  onPush?(entryPoint: string, args: unknown[]): void
  /** The connection was lost or is back, perhaps with another `clock`. */
  onConnection?(connected: boolean): void
  /** The service no longer knows the sign-in, or speaks otherwise by now. */
  onEnded?(code: number): void
}

/**
 * One agent's connection to the service. After a break it connects again by itself and asks for the pushes it
 * missed; what was asked during the break waits a few seconds and then fails.
 */
export class ServiceClient {
  private socket?: WebSocket
  private signedIn?: SignedIn
  private number = 0
  private lastPush = 0
  private ahead = 0
  private retry = RETRY_FIRST
  private closed = false
  private readonly waiting = new Map<number, Waiting>()
  private connected?: Promise<void>
  private lostAt = 0

  constructor(private readonly options: ServiceClientOptions) {}

  get sid(): string {
    return this.signedIn?.sid ?? ''
  }

  /** By how many milliseconds the service's clock is ahead of this machine's. */
  get clock(): number {
    return this.ahead
  }

  get operatorid(): number {
    return Number(this.signedIn?.operatorid ?? 0)
  }

  /** Resolves where a service answers that can be used; otherwise the failure has a `cause`. */
  async reach(): Promise<void> {
    try {
      await this.connect()
    } finally {
      this.close()
    }
  }

  async signIn(request: SignInRequest): Promise<SignedIn> {
    await this.connect()
    this.signedIn = (await this.ask('signIn', request)) as SignedIn
    this.ahead = this.signedIn.now - Date.now()
    return this.signedIn
  }

  /** Asks the service; what may be repeated is asked again until an answer comes or patience ends. */
  async call(object: string, operation: string, args: unknown[], isRepeatable = false): Promise<unknown> {
    const end = performance.now() + (isRepeatable ? PATIENCE_TO_REPEAT : PATIENCE)
    for (;;) {
      if (this.closed) throw new ServiceError('client_sid_error')
      if (!this.isConnected) await this.backBefore(end)
      try {
        return await this.ask(object, operation, ...args)
      } catch (error) {
        if (!isRepeatable || !(error instanceof AnswerLost)) throw error
      }
    }
  }

  /** Connected, and known to the service again after a break. */
  get isConnected(): boolean {
    return this.socket?.readyState === WebSocket.OPEN && !this.connected
  }

  /** Waits for the line, as long after it broke as messages do. */
  async back(): Promise<void> {
    if (!this.isConnected) await this.backBefore(this.lostAt + PATIENCE_TO_REPEAT)
  }

  async signOut(): Promise<void> {
    if (this.socket?.readyState === WebSocket.OPEN) {
      const late = new Promise((resolve) => {
        setTimeout(resolve, FAREWELL).unref()
      })
      await Promise.race([this.ask('signOut').catch(() => undefined), late])
    }
    this.close()
  }

  close(): void {
    this.closed = true
    this.socket?.close()
  }

  private ask(...request: [string, ...unknown[]]): Promise<unknown> {
    const number = ++this.number
    return new Promise((resolve, reject) => {
      this.waiting.set(number, { resolve, reject })
      this.socket?.send(JSON.stringify([number, ...request] as ToService))
    })
  }

  private async backBefore(end: number): Promise<void> {
    const late = new Promise<never>((_resolve, reject) => {
      setTimeout(() => reject(new ServiceError('server_error')), end - performance.now()).unref()
    })
    await Promise.race([this.connected ?? late, late])
  }

  private connect(): Promise<void> {
    const address = `${this.options.address.replace(/^http/, 'ws')}agents`
    const socket = new WebSocket(address, {
      agent: this.options.agent,
      handshakeTimeout: HANDSHAKE,
      maxPayload: 64 * 1024 * 1024,
      // Whoever waits for an answer has it before the push behind it.
      allowSynchronousEvents: false,
    })
    this.socket = socket
    socket.on('message', (data) => this.receive(JSON.parse(String(data)) as FromService))
    return new Promise((resolve, reject) => {
      socket.once('upgrade', ({ headers }) => {
        const { version } = this.options
        if (version === undefined || headers[VERSION_HEADER] === version) return
        reject(new ServiceError('update_error'))
        socket.terminate()
      })
      socket.once('open', () => {
        keepAlive(socket)
        resolve()
      })
      socket.on('error', (cause) => reject(Object.assign(new ServiceError('server_error'), { cause })))
      socket.once('close', () => {
        reject(new ServiceError('server_error'))
        if (this.socket === socket) this.lost()
      })
    })
  }

  private receive(frame: FromService): void {
    if (frame[0] === 'push') {
      const [, number, entryPoint, ...args] = frame
      // A repeated push after a break would show a message twice.
      if (number <= this.lastPush) return
      this.lastPush = number
      this.options.onPush?.(entryPoint, args)
      return
    }
    const [, number, code, result] = frame
    const waiting = this.waiting.get(number)
    this.waiting.delete(number)
    if (code === 0) waiting?.resolve(result)
    else waiting?.reject(new ServiceError(code, result as Record<string, unknown>))
  }

  private lost(): void {
    for (const { reject } of this.waiting.values()) reject(new AnswerLost())
    this.waiting.clear()
    if (this.closed || !this.signedIn || this.connected) return
    this.lostAt = performance.now()
    this.options.onConnection?.(false)
    this.connected = this.reconnect().finally(() => (this.connected = undefined))
  }

  private async reconnect(): Promise<void> {
    while (!this.closed) {
      await new Promise((resolve) => setTimeout(resolve, this.retry))
      this.retry = Math.min(this.retry * 2, RETRY_LONGEST)
      if (this.closed) return
      try {
        await this.connect()
        const { now } = (await this.ask('resume', this.signedIn!.secret, this.lastPush)) as SignedIn
        this.ahead = now - Date.now()
        this.retry = RETRY_FIRST
        this.options.onConnection?.(true)
        return
      } catch (error) {
        this.socket?.terminate()
        const { code } = error as ServiceError
        if (code !== 1002) {
          this.closed = true
          this.options.onEnded?.(code)
        }
      }
    }
  }
}
