import { visitorStatus } from '@/contract/enums'
import type { Session } from '@/contract/session'
import type { Clock } from '../clock'
import type { Store } from '../store/store'
import type { SessionTable, VisitorTable } from './schema'

/** A visitor with the newest conversation, as the service keeps it in memory. */
export type LiveSession = Omit<VisitorTable, 'isblack'> &
  Omit<SessionTable, 'status'> &
  Pick<Session, 'status' | 'isblack'>

/** Visitors who left stay in the lists for a day, so that agents can still write to them. */
const KEPT_AFTER_LEAVING = 24 * 3_600_000

type Changes<Row> = Partial<Omit<Row, 'visitorid' | 'sessionid'>>

/**
 * The visitors in the agents' lists. Each change is written to the database first and then shown here, so that
 * lists and counts never wait for a query.
 */
export class LiveSessions {
  private readonly byVisitor = new Map<string, LiveSession>()

  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
  ) {
    store.onRollback(() => this.load())
    this.load()
  }

  get(visitorid: string): LiveSession | undefined {
    return this.byVisitor.get(visitorid)
  }

  all(): LiveSession[] {
    return [...this.byVisitor.values()]
  }

  /** Changes a conversation's own fields, such as its state and counters. */
  changeSession(session: LiveSession, changes: Changes<SessionTable>): void {
    const { query } = this.store
    this.store.run(query.updateTable('sessions').set(changes).where('sessionid', '=', session.sessionid))
    Object.assign(session, changes)
  }

  /** Changes what is known of the visitor. */
  changeVisitor(session: LiveSession, changes: Changes<VisitorTable>): void {
    const { query } = this.store
    this.store.run(query.updateTable('visitors').set(changes).where('visitorid', '=', session.visitorid))
    Object.assign(session, changes)
    if (changes.isblack !== undefined) session.isblack = changes.isblack === 1
  }

  /** Begins a conversation or visit, which takes the place of the visitor's one before. */
  begin(
    row: Partial<SessionTable> & Pick<SessionTable, 'sessionid' | 'visitorid' | 'createtime'>,
  ): LiveSession {
    const { query } = this.store
    const { visitorid, sessionid } = row
    this.store.run(query.insertInto('sessions').values(row as SessionTable))
    this.store.run(
      query.updateTable('visitors').set({ sessionid, listed: 1 }).where('visitorid', '=', visitorid),
    )
    const [session] = this.read(visitorid)
    this.byVisitor.set(visitorid, session!)
    return session!
  }

  /** Takes a visitor out of the lists; the conversations stay in the history. */
  drop(session: LiveSession): void {
    this.changeVisitor(session, { listed: 0 })
    this.byVisitor.delete(session.visitorid)
  }

  /** Those who left so long ago that they no longer belong into the lists. */
  outdated(): LiveSession[] {
    const limit = this.clock.now().getTime() - KEPT_AFTER_LEAVING
    return this.all().filter(
      ({ status, lastmsgtime, endtime, createtime }) =>
        status === visitorStatus.leave && Math.max(lastmsgtime, endtime, createtime) < limit,
    )
  }

  private load(): void {
    this.byVisitor.clear()
    for (const session of this.read()) this.byVisitor.set(session.visitorid, session)
  }

  private read(visitorid?: string): LiveSession[] {
    const rows = this.store
      .statement(
        `SELECT v.*, s.* FROM visitors v JOIN sessions s ON s.sessionid = v.sessionid
         WHERE ${visitorid === undefined ? 'v.listed = 1' : 'v.visitorid = ?'}`,
      )
      .all(...(visitorid === undefined ? [] : [visitorid])) as (VisitorTable & SessionTable)[]
    return rows.map((row) => ({
      ...row,
      status: row.status as Session['status'],
      isblack: row.isblack === 1,
    }))
  }
}
