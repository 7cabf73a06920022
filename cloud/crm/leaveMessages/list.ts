/*
 * Finds left messages for the lists of agents and reads single records in the same shape. A search
 * becomes a list of SQL conditions that all have to hold, and what a reader may see is simply one
 * more of them, so counts and pages keep to it as well. Agents are matched through leave_agents,
 * where one message can have several.
 */
import type { LeavePage, LeaveQuery, LeaveSession } from '@/contract/leaveMessages'
import { idsIn } from '@/cloud/ground/idsIn'
import { beginOfDay } from '@/cloud/ground/clock'
import { among, numbersOf, where, whereAll, type Condition } from '@/cloud/ground/store/conditions'
import type { Store } from '@/cloud/ground/store/store'

/** Who reads: without the right to manage all, agents see what concerns them. */
export interface LeaveReader {
  id: number
  seesAll: boolean
}

type Wanted = LeaveQuery & { reader: LeaveReader }

/** Nothing chosen asks for nothing. */
const chosen = (column: string, ids: readonly number[]): Condition[] =>
  ids.length ? [among(column, ids)] : []

/**
 * Each condition gets its own subquery, so two of them may be met by different agents of one
 * message. No conditions give no subquery, and so no limit.
 */
const concerning = (part: string, conditions: Condition[]): Condition[] =>
  conditions.map(({ sql, values }) =>
    where(`m.id IN (SELECT a.leaveid FROM leave_agents a WHERE ${part} AND ${sql})`, ...values),
  )

function conditionsOf({ search, reader }: Wanted): Condition[] {
  const { status, oids, oid, gids, accessway, timebegin, timeend } = search
  const agents = idsIn(oids)
  // The part '1' accepts any tie to the message, a.handles and a.replied only that kind. The end
  // of a period is the begin of the day after, so the same day as begin and end finds that whole
  // day.
  return [
    ...(reader.seesAll ? [] : concerning('1', [where('a.agentid = ?', reader.id)])),
    ...chosen('m.status', idsIn(status)),
    ...concerning('a.handles', chosen('a.agentid', agents)),
    // Chosen agents come with the groups that they were chosen in.
    ...(agents.length ? [] : concerning('a.handles', inGroups(idsIn(gids)))),
    ...(oid === undefined ? [] : concerning('a.replied', [where('a.agentid = ?', oid)])),
    ...chosen('m.accessway', idsIn(accessway)),
    ...(timebegin === undefined ? [] : [where('m.createtime >= ?', beginOfDay(timebegin))]),
    ...(timeend === undefined ? [] : [where('m.createtime < ?', beginOfDay(timeend, 1))]),
  ]
}

const inGroups = (groups: readonly number[]): Condition[] =>
  chosen('groupid', groups).map(({ sql, values }) =>
    where(`a.agentid IN (SELECT id FROM agents WHERE ${sql})`, ...values),
  )

/**
 * The query ends before its WHERE, which whoever uses it has to add.
 */
const RECORD = `SELECT m.id, m.sessionid, m.visitorid, m.status, m.accessway, v.appkind, v.appname, v.avatar,
    CASE WHEN v.remark <> '' THEN v.remark ELSE v.nickname END AS nickname, m.lastmsg, m.createtime, m.operatorid,
    (SELECT COALESCE(group_concat(agentid), '') FROM leave_agents WHERE leaveid = m.id AND handles) AS operatorids,
    COALESCE((SELECT email FROM customers c WHERE c.visitorid = m.visitorid), '') AS email
  FROM leave_messages m JOIN visitors v ON v.visitorid = m.visitorid`

/** The record of a left message as lists show it. */
export const leaveSession = (store: Store, id: number): LeaveSession =>
  store.statement(`${RECORD} WHERE m.id = ?`).get(id) as LeaveSession

/** What is found behind the last one shown, or a page by its number; one past the end gives the last. */
export function findLeaveMessages(store: Store, wanted: Wanted): LeavePage {
  const { search, size, after } = wanted
  const isNewestFirst = search.order === '1'
  const conditions = conditionsOf(wanted)
  // Counted without the place to go on from, so the total stays the same for all pages.
  const [count] = numbersOf(store, 'count(*) FROM leave_messages m', conditions) as [number]
  // With 45 found and a size of 20, page 9 becomes 3; with none found it is 1, so the offset never
  // gets negative.
  const page = after ? wanted.page : Math.min(wanted.page, Math.max(1, Math.ceil(count / size)))
  // The id decides between equal times, so nothing is shown twice or skipped.
  const behind: Condition[] = after
    ? [where(`(m.createtime, m.id) ${isNewestFirst ? '<' : '>'} (?, ?)`, after.createtime, after.id)]
    : []
  const rest = whereAll([...conditions, ...behind])
  const order = isNewestFirst ? 'DESC' : 'ASC'
  // Used twice: inside it chooses the rows for the limit, outside it sorts them, as IN keeps no
  // order.
  const sorted = `ORDER BY m.createtime ${order}, m.id ${order}`
  const found = store
    .statement(
      `${RECORD} WHERE m.id IN (SELECT m.id FROM leave_messages m ${rest.sql} ${sorted} LIMIT ? OFFSET ?) ${sorted}`,
    )
    .all(...rest.values, size + 1, after ? 0 : (page - 1) * size) as LeaveSession[]
  // One row more than the size was asked for. If it came, there is more, and it is cut off here.
  return { sessions: found.slice(0, size), page, count, more: found.length > size }
}
