import { existsSync } from 'node:fs'
import { Worker, type ResourceLimits } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import { InTurn } from '@/programs/inTurn'
import { perform, type Reads } from './reads'
import type { Store } from './store/store'

const MOST_TIME = 60_000
const MOST_MEGABYTES = 1_024

export interface ReadRequest {
  number: number
  name: keyof Reads
  args: unknown[]
}

export interface ReadAnswer {
  number: number
  result?: unknown
  /** A rule was broken; the caller hears which. */
  refused?: { code: number; details: Record<string, unknown> }
  /** Errors lose their code between threads. */
  failed?: { error: unknown; code: unknown }
}

type Given<Name extends keyof Reads> = Reads[Name] extends (store: Store, ...args: infer Args) => unknown
  ? Args
  : never
type Found<Name extends keyof Reads> = Awaited<ReturnType<Reads[Name]>>

const withCode = ({ error, code }: NonNullable<ReadAnswer['failed']>): unknown =>
  code === undefined ? error : Object.assign(error as Error, { code })

/** Beside the built service; its sources run in one thread. */
const file = new URL('./reads.worker.js', import.meta.url)

/** Runs the functions of `reads.ts` in a thread of their own: `await office.reader.run('findHistory', request)`. */
export class Reader {
  private worker?: Worker
  private last = 0
  private readonly waiting = new Map<
    number,
    { resolve: (result: never) => void; reject: (error: unknown) => void }
  >()

  constructor(
    private readonly path: string,
    private readonly store: Store,
    private readonly resourceLimits?: ResourceLimits,
  ) {}

  /** Opens the thread before somebody has to wait for it. */
  prepare(): void {
    if (existsSync(file)) this.worker ??= this.open()
  }

  async run<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    if (!existsSync(file)) return (await perform(this.store, name, args)) as Found<Name>
    this.worker ??= this.open()
    const number = ++this.last
    return new Promise<Found<Name>>((resolve, reject) => {
      this.waiting.set(number, { resolve, reject })
      this.worker!.postMessage({ number, name, args } satisfies ReadRequest)
    })
  }

  /** For what takes minutes: in a thread that ends with it, so that no list waits behind it. */
  runApart<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    return this.runIn(new Reader(this.path, this.store), name, args)
  }
  private readonly apart = new Set<Reader>()

  /** For files of others, which can be made to keep a reader busy: one at a time, and never beyond these limits. */
  async runBounded<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    return this.bounded.run('', async (): Promise<Found<Name>> => {
      const reader = new Reader(this.path, this.store, { maxOldGenerationSizeMb: MOST_MEGABYTES })
      const late = setTimeout(() => reader.end(new ServiceError('timeout_error')), MOST_TIME)
      try {
        return await this.runIn(reader, name, args)
      } finally {
        clearTimeout(late)
      }
    })
  }
  private readonly bounded = new InTurn()

  private async runIn<Name extends keyof Reads>(
    reader: Reader,
    name: Name,
    args: Given<Name>,
  ): Promise<Found<Name>> {
    this.apart.add(reader)
    try {
      return await reader.run(name, ...args)
    } finally {
      this.apart.delete(reader)
      reader.close()
    }
  }

  /** What is still being read is never answered. */
  close(): void {
    for (const reader of this.apart) reader.close()
    this.waiting.clear()
    void this.worker?.terminate()
  }

  private open(): Worker {
    const worker = new Worker(file, { workerData: this.path, resourceLimits: this.resourceLimits })
    worker.unref()
    worker.on('message', ({ number, result, refused, failed }: ReadAnswer) => {
      const { resolve, reject } = this.waiting.get(number)!
      this.waiting.delete(number)
      if (refused) reject(new ServiceError(refused.code, refused.details))
      else if (failed) reject(withCode(failed))
      else resolve(result as never)
    })
    // The next read opens another.
    const over = (error: unknown) => this.worker === worker && this.end(error)
    worker.on('error', over)
    worker.on('exit', () => over(new ServiceError('server_error')))
    return worker
  }

  private end(error: unknown): void {
    void this.worker?.terminate()
    this.worker = undefined
    for (const { reject } of this.waiting.values()) reject(error)
    this.waiting.clear()
  }
}
