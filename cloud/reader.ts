import type { ChildProcess } from 'node:child_process'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { ServiceError } from '@/contract/serviceError'
import { openApart } from '@/programs/apart'
import { InTurn } from '@/programs/inTurn'
import { perform, type Reads } from './reads'
import type { Store } from '@/cloud/ground/store/store'

const MOST_TIME = 60_000

export interface ReadRequest {
  name: keyof Reads
  args: unknown[]
}

export interface ReadAnswer {
  result?: unknown
  /** A rule was broken; the caller hears which. */
  refused?: { code: number; details: Record<string, unknown> }
  /** Errors lose their code between processes. */
  failed?: { error: unknown; code: unknown }
}

type Given<Name extends keyof Reads> = Reads[Name] extends (store: Store, ...args: infer Args) => unknown
  ? Args
  : never
type Found<Name extends keyof Reads> = Awaited<ReturnType<Reads[Name]>>

const withCode = ({ error, code }: NonNullable<ReadAnswer['failed']>): unknown =>
  code === undefined ? error : Object.assign(error as Error, { code })

/** Beside the built service; its sources read by themselves. */
const file = fileURLToPath(new URL('./reads.worker.js', import.meta.url))

/** Runs the functions of `reads.ts` in a process of their own: `await office.reader.run('findHistory', request)`. */
export class Reader {
  private program?: ChildProcess
  private readonly inTurn = new InTurn()
  private readonly bounded = new InTurn()
  private readonly apart = new Set<Reader>()
  private asked?: { resolve: (result: unknown) => void; reject: (error: unknown) => void }

  constructor(
    private readonly path: string,
    private readonly store: Store,
    private readonly patience?: number,
  ) {}

  /** Opens the process before somebody has to wait for it. */
  prepare(): void {
    if (existsSync(file)) this.program ??= this.open()
  }

  /** One after another: a read that takes too much fails alone, and the next opens another process. */
  async run<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    if (!existsSync(file)) return (await perform(this.store, name, args)) as Found<Name>
    return this.inTurn.run('', () => this.ask({ name, args })) as Promise<Found<Name>>
  }

  /** For what takes minutes: in a process that ends with it, so that no list waits behind it. */
  runApart<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    return this.runIn(new Reader(this.path, this.store), name, args)
  }

  /** For files of others, which can be made to keep a reader busy: one at a time, and never beyond its limits. */
  runBounded<Name extends keyof Reads>(name: Name, ...args: Given<Name>): Promise<Found<Name>> {
    return this.bounded.run('', () => this.runIn(new Reader(this.path, this.store, MOST_TIME), name, args))
  }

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
    this.asked = undefined
    this.program?.kill('SIGKILL')
  }

  private ask(request: ReadRequest): Promise<unknown> {
    const program = (this.program ??= this.open())
    return new Promise((resolve, reject) => {
      this.asked = { resolve, reject }
      program.send(request, () => undefined)
    })
  }

  private open(): ChildProcess {
    const program = openApart(file, this.path, ...(this.patience ? [String(this.patience)] : []))
    program.on('message', ({ result, refused, failed }: ReadAnswer) => {
      if (refused) this.asked?.reject(new ServiceError(refused.code, refused.details))
      else if (failed) this.asked?.reject(withCode(failed))
      else this.asked?.resolve(result)
    })
    // The next read opens another.
    for (const event of ['error', 'exit'])
      program.once(event, () => {
        if (this.program !== program) return
        this.program = undefined
        this.asked?.reject(new Error('a read took too much memory or time'))
      })
    return program
  }
}
