import type { Agent, IncomingMessage } from 'node:http'
import type { Socket } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'
import { inflateRawSync } from 'node:zlib'
import WebSocket from 'ws'
import { keepAlive } from '@/programs/heartbeat'
import { ServiceError } from '@/contract/serviceError'
import { VERSION_HEADER } from '@/contract/version'
import {
  ANSWER,
  type Answer,
  type FromService,
  type SignedIn,
  type SignInRequest,
  type ToService,
} from '@/contract/serviceLink'

const RETRY_FIRST = 200
const RETRY_LONGEST = 5_000
/** What is asked while there is no line waits so long for one. */
const PATIENCE = 8_000
/** Messages wait longer: an agent would rather see them go out late than not at all. So does what may be done already. */
const LONG_PATIENCE = 60_000
const HANDSHAKE = 10_000
/** A busy service lets in whoever came first: who gives up begins at the end of a row of thousands. */
const LONGEST_HANDSHAKE = 60_000
/** A dead line must not keep an agent from leaving. */
export const FAREWELL = 2_000

const after = (time: number) => pause(time, undefined, { ref: false })

interface Waiting {
  resolve(result: unknown): void
  reject(error: ServiceError): void
}

interface Asked extends Waiting {
  request: [object: string, operation: string, ...args: unknown[]]
  isRepeatable: boolean
  /** What it waits for where a break held it up. */
  behind?: () => Promise<unknown>
  /** Perhaps the service has it. */
  isSent: boolean
  /** Runs while there is no line. */
  patience?: NodeJS.Timeout
}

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
 * One agent's connection to the service. After a break it connects again by itself and gets the pushes and answers it
 * missed, in their order; the service then gets what never reached it, in its order too.
 */
export class ServiceClient {
  private socket?: WebSocket
  private signedIn?: SignedIn
  private number = 0
  private lastPush = 0
  private ahead = 0
  /** The time zone of the company. */
  zone = ''
  private retry = RETRY_FIRST
  private handshake = HANDSHAKE
  private closed = false
  /** Requests about the sign-in itself, which end with their connection. */
  private readonly greetings = new Map<number, Waiting>()
  private readonly asked = new Map<number, Asked>()
  /** Resolves when the line is back, or given up. */
  private returning?: Promise<void>
  private line = new AbortController()
  private lostAt = 0
  /** When the agent last wrote to somebody. */
  private writtenAt = 0
  /** Something that was asked in this break has failed. */
  private hasFailed = false
  /** What `call` promised and hasn't kept yet. */
  private readonly calls = new Set<Promise<unknown>>()

  constructor(private options: ServiceClientOptions) {}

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
    this.signedIn = (await this.greet('signIn', request)) as SignedIn
    this.setClock(this.signedIn)
    return this.signedIn
  }

  private setClock({ now, zone }: SignedIn): void {
    this.ahead = now - Date.now()
    this.zone = zone
  }

  /**
   * Asks the service. An answer that a break held up still comes; only what may be repeated is ever asked twice. What the
   * broken line has swallowed goes out again once `behind` has resolved.
   */
  async call(
    object: string,
    operation: string,
    args: unknown[],
    isRepeatable = false,
    behind?: () => Promise<unknown>,
  ): Promise<unknown> {
    if (this.closed) throw new ServiceError('client_sid_error')
    const answer = new Promise((resolve, reject) => {
      this.ask({
        request: [object, operation, ...args],
        isRepeatable,
        behind,
        isSent: false,
        resolve,
        reject,
      })
    })
    this.calls.add(answer)
    const end = () => this.calls.delete(answer)
    answer.then(end, end)
    return answer
  }

  /** Connected, and known to the service again after a break. */
  get isConnected(): boolean {
    return this.socket?.readyState === WebSocket.OPEN && !this.returning
  }

  /** Aborted once the line of now breaks. */
  get broken(): AbortSignal {
    return this.line.signal
  }

  /**
   * Call it when the agent writes to somebody. What waits for the line then does so for another minute: an answer of
   * several messages goes out whole or not at all.
   */
  noteWriting(): void {
    this.writtenAt = performance.now()
  }

  /** Waits for the line, as long as a message does that was written at the moment `since`. */
  async back(since = performance.now()): Promise<void> {
    if (this.isConnected) return
    if (this.closed) throw new ServiceError('client_sid_error')
    // One that is closing isn't lost yet.
    if (!this.returning) await new Promise((resolve) => this.socket!.once('close', resolve))
    const late = new Promise<never>((_resolve, reject) => {
      const look = () => {
        const rest = Math.max(this.lostAt, this.writtenAt, since) + LONG_PATIENCE - performance.now()
        if (rest > 0) setTimeout(look, rest).unref()
        else reject(new ServiceError('server_error'))
      }
      look()
    })
    await Promise.race([this.returning, late])
  }

  /** What waits for a broken line goes out before. Nobody hears of anything else any more. */
  async signOut(): Promise<void> {
    const { address, agent, version } = this.options
    this.options = { address, agent, version }
    if (!this.isConnected) await Promise.race([Promise.allSettled(this.calls), after(LONG_PATIENCE)])
    if (this.socket?.readyState === WebSocket.OPEN)
      await Promise.race([this.greet('signOut').catch(() => undefined), after(FAREWELL)])
    this.close()
  }

  close(): void {
    this.closed = true
    for (const { patience, reject } of this.asked.values()) {
      clearTimeout(patience)
      reject(new ServiceError('client_sid_error'))
    }
    this.asked.clear()
    this.socket?.close()
  }

  private greet(...request: [kind: string, ...unknown[]]): Promise<unknown> {
    const number = ++this.number
    return new Promise((resolve, reject) => {
      this.greetings.set(number, { resolve, reject })
      this.socket?.send(JSON.stringify([number, ...request] as ToService))
    })
  }

  private ask(asked: Asked): void {
    if (this.closed) return asked.reject(new ServiceError('client_sid_error'))
    const number = ++this.number
    this.asked.set(number, asked)
    if (this.returning) this.limit(number, asked)
    else this.send(number, asked)
  }

  /** A line that is closing takes nothing more; what is asked meanwhile goes out on the next one. */
  private send(number: number, asked: Asked): void {
    if (this.socket?.readyState !== WebSocket.OPEN) return
    this.socket.send(JSON.stringify([number, ...asked.request] as ToService))
    asked.isSent = true
  }

  private limit(number: number, asked: Asked): void {
    const isPatient = asked.isSent || asked.isRepeatable
    const look = () => {
      const rest = isPatient ? this.writtenAt + LONG_PATIENCE - performance.now() : 0
      if (rest > 0) return wait(rest)
      this.asked.delete(number)
      this.hasFailed = true
      asked.reject(new ServiceError('server_error'))
    }
    const wait = (time: number) => void (asked.patience = setTimeout(look, time).unref())
    wait(isPatient ? LONG_PATIENCE : PATIENCE)
  }

  private connect(): Promise<void> {
    const address = `${this.options.address.replace(/^http/, 'ws')}agents`
    const socket = new WebSocket(address, {
      agent: this.options.agent,
      handshakeTimeout: this.handshake,
      maxPayload: 64 * 1024 * 1024,
      // Whoever waits for an answer has it before the push behind it.
      allowSynchronousEvents: false,
    })
    this.socket = socket
    socket.on('message', (data, isPacked) => {
      const text = String(isPacked ? inflateRawSync(data as Buffer) : data)
      this.receive(JSON.parse(text) as FromService)
    })
    return new Promise((resolve, reject) => {
      let stream: Socket
      socket.once('upgrade', (response: IncomingMessage) => {
        const { headers } = response
        stream = response.socket
        const { version } = this.options
        if (version === undefined || headers[VERSION_HEADER] === version) return
        reject(new ServiceError('update_error'))
        socket.terminate()
      })
      socket.once('open', () => {
        // What the service hears of, it needn't keep any longer.
        keepAlive(socket, stream, { tells: () => String(this.lastPush) })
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
    if (frame[0] === 'answer') return this.answered(...(frame.slice(1) as Answer))
    const [, number, entryPoint, ...args] = frame
    // A repeated push after a break would show a message twice.
    if (number <= this.lastPush) return
    this.lastPush = number
    if (entryPoint === ANSWER) this.answered(...(args as Answer))
    else this.options.onPush?.(entryPoint, args)
  }

  private answered(number: number, code: number, result: unknown): void {
    const waiting = this.greetings.get(number) ?? this.asked.get(number)
    this.greetings.delete(number)
    this.asked.delete(number)
    if (code === 0) waiting?.resolve(result)
    else waiting?.reject(new ServiceError(code, result as Record<string, unknown>))
  }

  private lost(): void {
    for (const { reject } of this.greetings.values()) reject(new ServiceError('server_error'))
    this.greetings.clear()
    if (this.closed || !this.signedIn || this.returning) return
    this.lostAt = performance.now()
    for (const [number, asked] of this.asked) this.limit(number, asked)
    this.options.onConnection?.(false)
    this.returning = this.reconnect()
    this.line.abort()
  }

  private async reconnect(): Promise<void> {
    while (!this.closed) {
      await new Promise((resolve) => setTimeout(resolve, this.retry))
      this.retry = Math.min(this.retry * 2, RETRY_LONGEST)
      if (this.closed) return
      const begun = performance.now()
      try {
        await this.connect()
        const state = (await this.greet('resume', this.signedIn!.secret, this.lastPush)) as SignedIn
        this.setClock(state)
        this.retry = RETRY_FIRST
        this.handshake = HANDSHAKE
        this.returning = undefined
        this.line = new AbortController()
        this.goOn(state)
        this.options.onConnection?.(true)
        // Lists that were asked for meanwhile stand empty.
        if (this.hasFailed) this.options.onPush?.('JSMain.newsMissed', [])
        this.hasFailed = false
        return
      } catch (error) {
        this.socket?.terminate()
        if (performance.now() - begun >= this.handshake)
          this.handshake = Math.min(this.handshake * 2, LONGEST_HANDSHAKE)
        const { code } = error as ServiceError
        if (code !== 1002) {
          this.close()
          this.options.onEnded?.(code)
        }
      }
    }
  }

  /**
   * The service answers what it has heard. One that started anew knows nothing of what was done: of that, only what may
   * be repeated is asked again.
   */
  private goOn({ heard, stale }: SignedIn): void {
    const waiting = [...this.asked]
    for (const [number, asked] of waiting) {
      clearTimeout(asked.patience)
      if (!stale && number <= heard) continue
      if (!stale && !asked.behind) {
        this.send(number, asked)
        continue
      }
      this.asked.delete(number)
      if (stale && asked.isSent && !asked.isRepeatable) asked.reject(new ServiceError('server_error'))
      else if (asked.behind) void asked.behind().then(() => this.ask(asked))
      else this.ask(asked)
    }
  }
}
