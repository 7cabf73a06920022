import type { Clock } from '../clock'
import type { Office } from '../../office'
import type { Store } from '../store/store'
import type { JobKind, Progress } from './job'
import type { JobRow } from './schema'

const TRIES = 8
const AT_ONCE = 4
const FIRST_PAUSE = 5_000
const HOUR = 3_600_000
/** Clocks that are only corrected move by less. */
const LEAST_JUMP = 1_000
const LONGEST_PAUSE = 6 * HOUR
/** How long one can look up what became of a job. */
const KEPT = 7 * 24 * HOUR

interface Order {
  /** When to run it, by the service's clock; at once without it. */
  at?: number | Date
  /** How many milliseconds later to run it. */
  after?: number
  /** What it is for, so that it can be cancelled. */
  about?: string
}

interface Running {
  kind: string
  about: string
  end: AbortController
  over: Promise<void>
}

const pauseAfter = (tries: number) => Math.min(FIRST_PAUSE * 4 ** (tries - 1), LONGEST_PAUSE)

/**
 * Runs the jobs of all subjects at their times. What runs is known in memory alone: a job stays open in its table
 * until it has an outcome, so that the next start finds whatever a stop interrupted.
 */
export class Jobs {
  private readonly kinds: Map<string, JobKind>
  private readonly running = new Map<number, Running>()
  private office?: Office
  /** How far the time of day was ahead of the clock that only runs forward. */
  private ahead: number
  private turnOrdered = false

  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
    kinds: readonly JobKind[],
  ) {
    this.ahead = clock.now().getTime() - clock.elapsed()
    this.kinds = new Map(kinds.map((kind) => [kind.name, kind]))
    if (this.kinds.size < kinds.length) throw new Error('Two kinds of jobs have one name')
  }

  /** Orders a job. Within a change it exists only if the change is stored. */
  add<Data>(kind: JobKind<Data>, data: Data, { at, after = 0, about = '' }: Order = {}): void {
    if (!this.kinds.has(kind.name)) throw new Error(`No area lists the job ${kind.name}`)
    const now = this.clock.now().getTime()
    // What the clock did since the last turn isn't known yet: the next one moves this job with the others.
    const due = Number(at ?? (after ? Math.floor(this.ahead + this.clock.elapsed()) + after : now))
    this.store
      .statement('INSERT INTO jobs (kind, about, data, due, isdated, createtime) VALUES (?, ?, ?, ?, ?, ?)')
      .run(kind.name, about, JSON.stringify(data), due, Number(at !== undefined), now)
    this.store.afterCommit(() => this.orderTurn())
  }

  /** Whether a job of a kind about something waits or runs. */
  isOpen<Data>(kind: JobKind<Data>, about: string): boolean {
    return !!this.store
      .statement(`SELECT 1 FROM jobs WHERE kind = ? AND about = ? AND outcome = ''`)
      .get(kind.name, about)
  }

  /** What the open jobs of a kind about something are to do. */
  open<Data>(kind: JobKind<Data>, about: string): Data[] {
    const rows = this.store
      .statement(`SELECT data FROM jobs WHERE kind = ? AND about = ? AND outcome = '' ORDER BY due, id`)
      .all(kind.name, about) as Pick<JobRow, 'data'>[]
    return rows.map(({ data }) => JSON.parse(data) as Data)
  }

  /** Takes back the open jobs of a kind about something; one that runs hears of it by its signal. */
  cancel<Data>(kind: JobKind<Data>, about: string): void {
    this.store
      .statement(`DELETE FROM jobs WHERE kind = ? AND about = ? AND outcome = ''`)
      .run(kind.name, about)
    this.store.afterCommit(() => {
      for (const job of this.running.values()) {
        if (job.kind === kind.name && job.about === about) job.end.abort()
      }
    })
  }

  start(office: Office): () => void {
    this.office = office
    return () => {
      this.office = undefined
      for (const job of this.running.values()) job.end.abort()
    }
  }

  /** Runs what is due and resolves when nothing is left to do now: tests let the clock pass and wait for this. */
  async settle(): Promise<void> {
    while (this.takeTurn() || this.running.size) {
      if (this.running.size) await Promise.race([...this.running.values()].map(({ over }) => over))
    }
  }

  /** Live messages come between two turns, however much is due. */
  private orderTurn(): void {
    if (this.turnOrdered) return
    this.turnOrdered = true
    setImmediate(() => {
      this.turnOrdered = false
      try {
        if (this.takeTurn()) this.orderTurn()
      } catch (error) {
        this.office?.log.error('jobs', error)
      }
    })
  }

  /** Begins what is due, of each kind no more than may run at once; false when there was nothing to begin. */
  takeTurn(): boolean {
    const { office } = this
    if (!office) return false
    this.followClock()
    let begun = false
    for (const kind of this.kinds.values()) {
      const atOnce = 'change' in kind ? 1 : (kind.atOnce ?? AT_ONCE)
      const free = atOnce - [...this.running.values()].filter((job) => job.kind === kind.name).length
      if (free <= 0) continue
      const due = this.store
        .statement(
          `SELECT * FROM jobs WHERE outcome = '' AND kind = ? AND due <= ? ORDER BY due, id LIMIT ${atOnce}`,
        )
        .all(kind.name, this.clock.now().getTime()) as JobRow[]
      for (const row of due.filter(({ id }) => !this.running.has(id)).slice(0, free)) {
        begun = true
        this.begin(office, kind, row)
      }
    }
    return begun
  }

  /** Nobody waits longer for an answer because the clock was set. */
  private followClock(): void {
    const ahead = this.clock.now().getTime() - this.clock.elapsed()
    const jump = Math.round(ahead - this.ahead)
    this.ahead = ahead
    if (Math.abs(jump) < LEAST_JUMP) return
    this.store.statement(`UPDATE jobs SET due = due + ? WHERE outcome = '' AND isdated = 0`).run(jump)
  }

  private begin(office: Office, kind: JobKind, row: JobRow): void {
    const tries = row.tries + 1
    // Counted before it begins: a job that brings the service down must not do so for ever.
    this.store.statement('UPDATE jobs SET tries = ? WHERE id = ?').run(tries, row.id)
    if (tries > (kind.tries ?? TRIES)) return this.fail(office, kind, row, 'interrupted')
    const data = JSON.parse(row.data) as never
    if ('change' in kind) {
      try {
        this.store.write(() => {
          kind.change(office, data)
          this.end(row.id, 'done')
        })
      } catch (error) {
        this.retry(office, kind, row.id, error)
      }
      return
    }
    const end = new AbortController()
    const progress: Progress<unknown> = {
      keep: (now) =>
        void this.store
          .statement('UPDATE jobs SET data = ?, tries = 1 WHERE id = ?')
          .run(JSON.stringify(now), row.id),
      finish: (change) => {
        end.signal.throwIfAborted()
        this.store.write(() => {
          change()
          this.end(row.id, 'done')
        })
      },
      signal: end.signal,
    }
    const over = this.work(office, row.id, kind, () => kind.work(office, data, progress)).finally(() => {
      this.running.delete(row.id)
      this.orderTurn()
    })
    this.running.set(row.id, { kind: row.kind, about: row.about, end, over })
  }

  /** After a stop nothing is written: the next start begins the job again. */
  private async work(office: Office, id: number, kind: JobKind, run: () => Promise<void>): Promise<void> {
    try {
      await run()
      if (this.office) this.end(id, 'done')
    } catch (error) {
      if (this.office) this.retry(office, kind, id, error)
    }
  }

  private retry(office: Office, kind: JobKind, id: number, error: unknown): void {
    const row = this.store.statement('SELECT * FROM jobs WHERE id = ?').get(id) as JobRow | undefined
    if (!row || row.outcome) return // Cancelled, or finished before.
    office.log.error(`job ${kind.name}, try ${row.tries}`, error)
    const reason = office.secrets.hide(error instanceof Error ? error.message : String(error))
    if (row.tries >= (kind.tries ?? TRIES)) return this.fail(office, kind, row, reason)
    const due = this.clock.now().getTime() + pauseAfter(row.tries)
    this.store.statement('UPDATE jobs SET due = ?, isdated = 0, error = ? WHERE id = ?').run(due, reason, id)
  }

  private fail(office: Office, kind: JobKind, row: JobRow, reason: string): void {
    const end = () => this.end(row.id, 'failed', reason)
    try {
      this.store.write(() => {
        end()
        kind.failed?.(office, JSON.parse(row.data) as never)
      })
    } catch (error) {
      office.log.error(`failed job ${kind.name}`, error)
      end()
    }
  }

  private end(id: number, outcome: JobRow['outcome'], error = ''): void {
    this.store
      .statement(`UPDATE jobs SET outcome = ?, error = ?, endtime = ? WHERE id = ? AND outcome = ''`)
      .run(outcome, error, this.clock.now().getTime(), id)
  }

  /** Drops what ended long ago. */
  forget(): void {
    this.store
      .statement(`DELETE FROM jobs WHERE outcome <> '' AND endtime < ?`)
      .run(this.clock.now().getTime() - KEPT)
  }
}
