import { existsSync } from 'node:fs'
import { Worker } from 'node:worker_threads'
import { ServiceError } from '@/contract/serviceError'
import { perform, type Reads } from './reads'
import type { Store } from './store/store'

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
  failed?: unknown
}

type Given<Name extends keyof Reads> = Reads[Name] extends (store: Store, ...args: infer Args) => unknown
  ? Args
  : never
type Found<Name extends keyof Reads> = Awaited<ReturnType<Reads[Name]>>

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
  async runApart<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    const reader = new Reader(this.path, this.store)
    this.apart.add(reader)
    try {
      return await reader.run(name, ...args)
    } finally {
      this.apart.delete(reader)
      reader.close()
    }
  }
  private readonly apart = new Set<Reader>()

  /** What is still being read is never answered. */
  close(): void {
    for (const reader of this.apart) reader.close()
    this.waiting.clear()
    void this.worker?.terminate()
  }

  private open(): Worker {
    const worker = new Worker(file, { workerData: this.path })
    worker.unref()
    worker.on('message', ({ number, result, refused, failed }: ReadAnswer) => {
      const { resolve, reject } = this.waiting.get(number)!
      this.waiting.delete(number)
      if (refused) reject(new ServiceError(refused.code, refused.details))
      else if (failed) reject(failed)
      else resolve(result as never)
    })
    // The next read opens another.
    worker.on('error', (error) => this.end(error))
    worker.on('exit', () => this.end(new ServiceError('server_error')))
    return worker
  }

  private end(error: unknown): void {
    this.worker = undefined
    for (const { reject } of this.waiting.values()) reject(error)
    this.waiting.clear()
  }
}
