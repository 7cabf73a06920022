/*
 * Keeps the rows of left messages, their entries and the agents tied to them, and pushes changes
 * to agents' windows. A session id leads to the row, and the row's id leads to everything else.
 * Two circles of agents matter: readers get new entries and list updates, while those in charge
 * also get a fresh count of what waits. Both circles are queried at the moment of sending, so a
 * change of status or of `leave_agents` has to be written before `addEntry` and `announceLeft`
 * run.
 */
import type { Selectable } from 'kysely'
import type { LeaveMessageEntry } from '@/contract/leaveMessages'
import { ServiceError } from '@/contract/serviceError'
import type { EventTypes } from '../../events'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { leaveSession, type LeaveReader } from './list'
import type { LeaveEntryTable, LeaveMessageTable } from './schema'

export type LeftMessage = Selectable<LeaveMessageTable>

export const readerOf = ({ agent }: Desk): LeaveReader => ({ id: agent.id, seesAll: agent.may('k22') })

/**
 * `sessionid` is unique in the table, so there is one row at most, and undefined where the visit
 * left nothing.
 */
export const findLeft = (store: Store, sessionid: string): LeftMessage | undefined =>
  store.statement('SELECT * FROM leave_messages WHERE sessionid = ?').get(sessionid) as
    LeftMessage | undefined

/**
 * Needs at least one entry of msgtype 1, since max() over no rows gives NULL instead of a time.
 */
const LEFT_LAST = 'SELECT max(createtime) FROM leave_entries WHERE leaveid = ? AND msgtype = 1'

/** When the visitor last added to it. */
export const leftLast = (store: Store, leaveid: number): number =>
  store.statement(LEFT_LAST).pluck().get(leaveid) as number

/** The left message of a visit, if the agent may see it. */
export function leftFor(desk: Desk, sessionid: string): LeftMessage {
  const { store, agent } = desk
  const left = findLeft(store, sessionid)
  if (!left) throw new ServiceError('session_not_exist')
  const concerns = 'SELECT 1 FROM leave_agents WHERE agentid = ? AND leaveid = ?'
  // Any row in `leave_agents` is enough here, whether the agent handles the message or only
  // replied. With k22 the query is skipped.
  if (!agent.may('k22') && !store.statement(concerns).get(agent.id, left.id))
    throw new ServiceError('authorize_error')
  return left
}

const toEntry = (sessionid: string, row: Selectable<LeaveEntryTable>): LeaveMessageEntry => {
  // These two columns only link tables, so they are taken out before the entry goes to pages.
  const { leaveid: _, messageid: __, ...entry } = row
  return {
    ...entry,
    sessionid,
    msgid: String(row.id),
    nickname: '',
    avatar: '',
    timestamp: row.createtime,
    seqid: row.id,
  }
}

/** What agents have recalled in the conversation is gone here, too, and what they worded anew reads so. */
const ENTRIES = `SELECT e.id, e.leaveid, e.clientmsgid, e.msgtype, e.contenttype, coalesce(m.content, e.content) AS content,
    e.createtime, e.operatorid, e.state, e.messageid
  FROM leave_entries e LEFT JOIN messages m ON m.id = e.messageid
  WHERE e.leaveid = ? AND (e.messageid = 0 OR m.id IS NOT NULL) ORDER BY e.id`

/**
 * Ordered by id, which `changeStatus` relies on to find the latest line of a kind. An entry with
 * messageid 7 appears only while message 7 exists, and with that message's content; one with
 * messageid 0 shows its own.
 */
export const entriesOf = (store: Store, { id, sessionid }: LeftMessage): LeaveMessageEntry[] => {
  const rows = store.statement(ENTRIES).all(id)
  return (rows as Selectable<LeaveEntryTable>[]).map((row) => toEntry(sessionid, row))
}

type NewEntry = Pick<LeaveEntryTable, 'msgtype'> &
  Partial<
    Pick<
      Selectable<LeaveEntryTable>,
      'contenttype' | 'content' | 'clientmsgid' | 'createtime' | 'operatorid' | 'state' | 'messageid'
    >
  >

/** Adds to what was left, and shows it in every window that has it open. */
export function addEntry(office: Office, left: LeftMessage, given: NewEntry): LeaveMessageEntry {
  const { store, clock } = office
  // `given` comes last and so wins over the defaults: { msgtype: 4, operatorid: 9 } keeps content
  // '{}' and messageid 0. A key passed as undefined would override its default too.
  const row = {
    leaveid: left.id,
    clientmsgid: '',
    contenttype: 0,
    content: '{}',
    operatorid: 0,
    state: 1,
    messageid: 0,
    createtime: clock.now().getTime(),
    ...given,
  }
  const { id } = store.run(store.query.insertInto('leave_entries').values(row))
  const entry = toEntry(left.sessionid, { ...row, id })
  // Read once into a set, so that the check for each agent needs no query. An agent involved only
  // after this point doesn't get the entry, which is why `changeStatus` calls `involve` first.
  const mayRead = readersOf(store, left.id)
  office.hub.toAgents((agentid) => mayRead.has(agentid), 'JSLeave.appendLeaveMessage', entry)
  return entry
}

/** Counts an agent among those who have to do with it: `handles` whoever is in charge, `replied` who wrote to it. */
export function involve(
  { store }: Office,
  leaveid: number,
  agentid: number,
  part: 'handles' | 'replied',
): void {
  // A column can't be a bound parameter, so `part` is put into the text; its type admits just two
  // names. A second call for the same pair sets its own flag and keeps the other: replied first,
  // then handles, leaves both at 1.
  store
    .statement(
      `INSERT INTO leave_agents (agentid, leaveid, ${part}) VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET ${part} = 1`,
    )
    .run(agentid, leaveid)
}

/**
 * The added commas make LIKE match whole rights: 'k210,k22' becomes ',k210,k22,', which doesn't
 * contain ',k21,'. k21 is required of everybody; beyond it, either k22 or a row in `leave_agents`
 * opens the message.
 */
const READERS = `SELECT a.id FROM agents a JOIN roles r ON r.id = a.roleid
  WHERE a.deleted = 0 AND ',' || r.permissions || ',' LIKE '%,k21,%' AND (
    ',' || r.permissions || ',' LIKE '%,k22,%' OR EXISTS (SELECT 1 FROM leave_agents WHERE agentid = a.id AND leaveid = ?)
  )`

const readersOf = (store: Store, leaveid: number): ReadonlySet<number> =>
  new Set(store.statement(READERS).pluck().all(leaveid) as number[])

const IN_CHARGE = 'SELECT agentid FROM leave_agents WHERE leaveid = ? AND handles'

export const inCharge = (store: Store, leaveid: number): number[] =>
  store.statement(IN_CHARGE).pluck().all(leaveid) as number[]

/** Brings lists and badges up to date after a change. */
export function announceLeft(office: Office, leaveid: number): void {
  const { store, hub } = office
  const mayRead = readersOf(store, leaveid)
  hub.toAgents((id) => mayRead.has(id), 'JSLeave.updateSession', leaveSession(store, leaveid))
  // The count depends on the status, so it can change for everyone in charge, not just for the
  // agent who acted.
  for (const id of inCharge(store, leaveid)) announceWaiting(office, id)
}

export const announceWaiting = ({ store, hub }: Office, agentid: number): void =>
  hub.toAgent(agentid, 'JSMain.noticeUpdate', { lmcount: waitingFor(store, agentid) })

/** Lists show what the company calls the customer. */
export function showNames(
  office: Office,
  { visitorid, fields }: Pick<EventTypes['customerChanged'], 'visitorid' | 'fields'>,
): void {
  // Changes to other fields send nothing. One customer can have several left messages, one for
  // each visit, and each is announced.
  if (!fields.some((field) => field === 'name' || field === 'email')) return
  const ids = office.store
    .statement('SELECT id FROM leave_messages WHERE visitorid = ?')
    .pluck()
    .all(visitorid)
  for (const id of ids as number[]) announceLeft(office, id)
}

/** How many left messages wait for an agent. */
export function waitingFor(store: Store, agentid: number): number {
  // In SQLite, CROSS JOIN fixes the order of the loops: first the messages with status 0 by their
  // index, then the agent's row by primary key. A message opened again has status 1 and isn't
  // counted.
  const waiting = `SELECT count(*) FROM leave_messages m CROSS JOIN leave_agents a
    WHERE m.status = 0 AND a.agentid = ? AND a.leaveid = m.id AND a.handles`
  return store.statement(waiting).pluck().get(agentid) as number
}
