import { visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Session } from '@/contract/session'
import type { Clock } from '@/cloud/ground/clock'
import type { Store } from '@/cloud/ground/store/store'
import type { SessionTable, VisitorTable } from './schema'

/** A visitor with the newest conversation, as the service keeps it in memory. */
export type LiveSession = Omit<VisitorTable, 'isblack'> & SessionTable & Pick<Session, 'isblack'>

/** Visitors who left stay in the lists for a day, so that agents can still write to them. */
const KEPT_AFTER_LEAVING = 24 * 3_600_000

/** Of those who left without a word; nobody reads through more, and a flood of them must not fill the lists. */
const MOST_SILENT = 1_000

type Changes<Row> = Partial<Omit<Row, 'visitorid' | 'sessionid'>>

/** What every message changes. */
const counters = [
  'lastmsg',
  'lastmsgtime',
  'heardtime',
  'saidtime',
  'unread',
  'vcount',
  'ocount',
  'waitsince',
  'askedsince',
] as const

const COUNT = `UPDATE sessions SET ${counters.map((column) => `${column} = ?`).join(', ')} WHERE sessionid = ?`

/** What strangers can make long. */
const pageFields = [
  'pagerefer',
  'pageurl',
  'pagetitle',
  'chatpage',
  'chatpagetitle',
  'site',
  'movedto',
] as const
const MOST_LISTED = 300

/** The pages on which the visitor was, whole unless lists show them. */
export const pagesOf = (session: LiveSession, most?: number): Partial<Session> =>
  Object.fromEntries(pageFields.map((field) => [field, session[field].slice(0, most)]))

/**
 * The visitors in the agents' lists. Each change is written to the database first and then shown here, so that
 * lists and counts never wait for a query.
 */
export class LiveSessions {
  private readonly byVisitor = new Map<string, LiveSession>()
  private readonly copies = new WeakMap<LiveSession, Session>()
  /** Whom the running change concerns; after a failure they are read again. */
  private readonly touched = new Set<string>()

  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
  ) {
    store.onRollback((isWhole) => this.restore(isWhole))
    for (const session of this.read()) this.byVisitor.set(session.visitorid, session)
  }

  get(visitorid: string): LiveSession | undefined {
    return this.byVisitor.get(visitorid)
  }

  all(): LiveSession[] {
    return [...this.byVisitor.values()]
  }

  /** The same for long work: each as it is once its turn comes. */
  each(): Iterable<LiveSession> {
    return this.byVisitor.values()
  }

  /**
   * A copy as lists show it, with what an agent sees otherwise. All for whom nothing is share one until it changes: a hundred
   * agents may ask for thousands at once.
   */
  copyFor(session: LiveSession, own: Partial<Session>): Session {
    let copy = this.copies.get(session)
    if (!copy) {
      copy = Object.freeze({ ...session, ...pagesOf(session, MOST_LISTED), istop: 0 })
      this.copies.set(session, copy)
    }
    const isSame = Object.entries(own).every(([key, value]) => copy[key as 'istop'] === value)
    return isSame ? copy : { ...copy, ...own }
  }

  /** Changes a conversation's own fields, such as its state. */
  changeSession(session: LiveSession, changes: Changes<SessionTable>): void {
    const { query } = this.store
    this.change(session, changes, () =>
      this.store.run(query.updateTable('sessions').set(changes).where('sessionid', '=', session.sessionid)),
    )
  }

  /** Changes what is known of the visitor. */
  changeVisitor(session: LiveSession, changes: Changes<VisitorTable>): void {
    const { query } = this.store
    const { isblack = session.isblack ? 1 : 0 } = changes
    this.change(session, { ...changes, isblack: isblack === 1 }, () =>
      this.store.run(query.updateTable('visitors').set(changes).where('visitorid', '=', session.visitorid)),
    )
  }

  count(session: LiveSession, changes: Partial<Pick<SessionTable, (typeof counters)[number]>>): void {
    const values = counters.map((column) => changes[column] ?? session[column])
    this.change(session, changes, () => this.store.statement(COUNT).run(...values, session.sessionid))
  }

  /** Begins a conversation or visit, which takes the place of the visitor's one before. */
  begin(
    row: Partial<SessionTable> & Pick<SessionTable, 'sessionid' | 'visitorid' | 'createtime'>,
  ): LiveSession {
    const { query } = this.store
    const { visitorid, sessionid } = row
    return this.store.write(() => {
      this.touch(visitorid)
      this.store.run(query.insertInto('sessions').values(row as SessionTable))
      this.store.run(
        query.updateTable('visitors').set({ sessionid, listed: 1 }).where('visitorid', '=', visitorid),
      )
      const [session] = this.read(visitorid)
      this.byVisitor.set(visitorid, session!)
      return session!
    })
  }

  /** Puts a visitor back into the lists, with the newest conversation as it was left. */
  list(visitorid: string): LiveSession | undefined {
    return this.store.write(() => {
      const [session] = this.read(visitorid)
      if (!session) return undefined
      this.byVisitor.set(visitorid, session)
      this.changeVisitor(session, { listed: 1 })
      return session
    })
  }

  /** Writes to a visitor who may have left the lists: where `act` is refused they don't come back there. */
  writeTo<Result>(visitorid: string, act: (session: LiveSession) => Result): Result {
    const known = this.get(visitorid)
    const session = known ?? this.list(visitorid)
    if (!session) throw new ServiceError('visitorid_invalid')
    try {
      return act(session)
    } catch (error) {
      if (!known) this.drop(session)
      throw error
    }
  }

  /** Takes a visitor out of the lists; the conversations stay in the history. */
  drop(session: LiveSession): void {
    this.store.write(() => {
      this.changeVisitor(session, { listed: 0 })
      this.byVisitor.delete(session.visitorid)
    })
  }

  /** Those who left so long ago, or so many without a word, that they no longer belong into the lists. */
  outdated(): LiveSession[] {
    const limit = this.clock.now().getTime() - KEPT_AFTER_LEAVING
    const gone = this.all().filter(({ status }) => status === visitorStatus.leave)
    const silent = gone
      .filter(({ requesttime, lastmsgtime }) => !requesttime && !lastmsgtime)
      .sort((a, b) => b.createtime - a.createtime)
    const isOld = ({ lastmsgtime, endtime, createtime }: LiveSession) =>
      Math.max(lastmsgtime, endtime, createtime) < limit
    return [...new Set([...gone.filter(isOld), ...silent.slice(MOST_SILENT)])]
  }

  private change(session: LiveSession, changes: Partial<LiveSession>, write: () => void): void {
    this.store.write(() => {
      this.touch(session.visitorid)
      write()
      this.renew(session, changes)
    })
  }

  private renew(session: LiveSession, changes: Partial<LiveSession>): void {
    Object.assign(session, changes)
    this.copies.delete(session)
  }

  private touch(visitorid: string): void {
    if (!this.touched.size) this.store.afterCommit(() => this.touched.clear())
    this.touched.add(visitorid)
  }

  private restore(isWhole: boolean): void {
    for (const visitorid of this.touched) {
      const [stored] = this.read(visitorid)
      const shown = this.byVisitor.get(visitorid)
      if (!stored?.listed) this.byVisitor.delete(visitorid)
      else if (shown?.sessionid === stored.sessionid) this.renew(shown, stored)
      else this.byVisitor.set(visitorid, stored)
    }
    // What is left of the change may still fail.
    if (isWhole) this.touched.clear()
    else this.store.afterCommit(() => this.touched.clear())
  }

  private read(visitorid?: string): LiveSession[] {
    const rows = this.store
      .statement(
        `SELECT v.*, s.* FROM visitors v JOIN sessions s ON s.sessionid = v.sessionid
         WHERE ${visitorid === undefined ? 'v.listed = 1' : 'v.visitorid = ?'}`,
      )
      .all(...(visitorid === undefined ? [] : [visitorid])) as (VisitorTable & SessionTable)[]
    return rows.map((row) => ({ ...row, isblack: row.isblack === 1 }))
  }
}
