import Database from 'better-sqlite3'
import {
  DummyDriver,
  Kysely,
  SqliteAdapter,
  SqliteIntrospector,
  SqliteQueryCompiler,
  type Compilable,
  type InferResult,
} from 'kysely'
import type { Log } from '../../office'
import type { Tables } from '../../tables'

/** One step of the schema. A released one is never edited: some database has already run it. */
export interface Migration {
  name: string
  sql: string
}

/**
 * The service's one database. Queries are built with Kysely, typed by the tables, and run at once on
 * better-sqlite3: without a wait between two statements, nothing can slip into a transaction.
 */
export class Store {
  /** Builds queries; `all`, `first` and `run` execute them. */
  readonly query = new Kysely<Tables>({
    dialect: {
      createAdapter: () => new SqliteAdapter(),
      createDriver: () => new DummyDriver(),
      createIntrospector: (db) => new SqliteIntrospector(db),
      createQueryCompiler: () => new SqliteQueryCompiler(),
    },
  })

  private readonly db: Database.Database
  private readonly prepared = new Map<string, Database.Statement>()
  private waiting: (() => void)[] = []
  /** How many parts of the running change may fail by themselves, one within the other, and how many of these have written. */
  private parts = 0
  private savepoints = 0
  private readonly rollbackListeners: ((isWhole: boolean) => void)[] = []

  private readonly log: Log

  /** Somebody else writes, without this one being told. */
  readonly onlyReads: boolean

  constructor(path: string, { readonly = false, log = console }: { readonly?: boolean; log?: Log } = {}) {
    this.log = log
    this.onlyReads = readonly
    this.db = new Database(path, { readonly })
    if (!readonly) {
      this.db.pragma('journal_mode = WAL')
      // The log survives the death of the process; only a power cut could lose the last moments.
      this.db.pragma('synchronous = NORMAL')
      // In pages of 4 kB. Folding the log into the database holds up whoever writes; four times the usual length is folded as fast.
      this.db.pragma('wal_autocheckpoint = 4000')
    }
    this.db.pragma('foreign_keys = ON')
    this.db.pragma('cache_size = -65536')
  }

  migrate(migrations: readonly Migration[]): void {
    this.db.exec('CREATE TABLE IF NOT EXISTS migrations (name TEXT PRIMARY KEY) WITHOUT ROWID')
    const done = new Set(this.db.prepare('SELECT name FROM migrations').pluck().all())
    for (const { name, sql } of migrations) {
      if (done.has(name)) continue
      this.write(() => {
        this.db.exec(sql)
        this.db.prepare('INSERT INTO migrations VALUES (?)').run(name)
      })
    }
  }

  all<Q extends Compilable>(query: Q): InferResult<Q> {
    const { sql, parameters } = query.compile()
    return this.statement(sql).all(parameters) as InferResult<Q>
  }

  first<Q extends Compilable>(query: Q): InferResult<Q>[number] | undefined {
    const { sql, parameters } = query.compile()
    return this.statement(sql).get(parameters) as InferResult<Q>[number] | undefined
  }

  run(query: Compilable): { changes: number; id: number } {
    const { sql, parameters } = query.compile()
    const { changes, lastInsertRowid } = this.statement(sql).run(parameters)
    return { changes, id: Number(lastInsertRowid) }
  }

  /** A statement written by hand, prepared once; for the few that run for every message. */
  statement(sql: string): Database.Statement {
    let statement = this.prepared.get(sql)
    if (!statement) {
      if (this.prepared.size > 2_000) this.prepared.clear()
      statement = this.db.prepare(sql)
      this.prepared.set(sql, statement)
    }
    if (!statement.readonly)
      for (; this.savepoints < this.parts; this.savepoints++) this.db.exec('SAVEPOINT part')
    // Somebody may have asked the same for its first column alone, or for lists of values.
    return statement.reader ? statement.pluck(false).raw(false) : statement
  }

  /** Runs a change as one transaction: all of it is stored or nothing. */
  write<T>(change: () => T): T {
    if (this.db.inTransaction) return change()
    this.db.exec('BEGIN IMMEDIATE')
    let result: T
    try {
      result = change()
      this.db.exec('COMMIT')
    } catch (error) {
      this.waiting = []
      this.parts = this.savepoints = 0
      if (this.db.inTransaction) this.db.exec('ROLLBACK')
      for (const listener of this.rollbackListeners) listener(true)
      throw error
    }
    const actions = this.waiting
    this.waiting = []
    for (const action of actions) this.follow(action)
    return result
  }

  /**
   * A part of a change that may fail by itself: then it alone is undone, and its error is the answer. It asks for the statements
   * that it runs: the first that writes sets the point to which the part goes back. Most parts only look whether they have to.
   */
  attempt(part: () => void): unknown {
    return this.write(() => {
      const before = this.waiting.length
      this.parts++
      try {
        part()
        this.endPart('RELEASE part')
      } catch (error) {
        // Some errors, such as a full disk, have already undone the whole change.
        if (!this.db.inTransaction) throw error
        this.endPart('ROLLBACK TO part; RELEASE part')
        this.waiting.length = before
        for (const listener of this.rollbackListeners) listener(false)
        return error
      }
    })
  }

  private endPart(sql: string): void {
    if (this.savepoints === this.parts) {
      this.db.exec(sql)
      this.savepoints--
    }
    this.parts--
  }

  /**
   * Runs `action` once the running change is stored, or at once outside of one; never after a rollback. Its failure is
   * logged: what it follows has happened.
   */
  afterCommit(action: () => void): void {
    if (this.db.inTransaction) this.waiting.push(action)
    else this.follow(action)
  }

  private follow(action: () => void): void {
    try {
      action()
    } catch (error) {
      this.log.error('after a change', error)
    }
  }

  /** Runs after a change, or a part of one, was undone: for what is kept in memory beside the tables. */
  onRollback(listener: (isWhole: boolean) => void): void {
    this.rollbackListeners.push(listener)
  }

  close(): void {
    this.db.close()
  }
}
