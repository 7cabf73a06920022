import { mayRead } from '@/contract/conversationRights'
import type { HistoryListPage, HistorySession } from '@/contract/history'
import { accessway, visitorStatus } from '@/contract/enums'
import type { Viewer } from '@/contract/sessionFilter'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { lastFor } from '@/cloud/conversations/chat/messages/lastRead'
import { findSaying } from '@/cloud/conversations/chat/messages/messageSearch'
import type { SessionTable, VisitorTable } from '@/cloud/conversations/chat/schema'
import type { Store } from '@/cloud/ground/store/store'
import { conditionsOf, type Condition, type HistorySearch, type Reader } from './conditions'
import { seconds } from './past'
import { queryFor, type Query } from './query'
import type { HistoryDetailTable, HistoryTable } from './schema'

export interface HistoryRequest {
  search: HistorySearch
  reader: Reader
  /** Whether the agent may read what others wrote. */
  readsAll: boolean
}

export const viewerOf = ({ reader, readsAll }: HistoryRequest): Pick<Viewer, 'id' | 'seesAll'> => ({
  id: reader.id,
  seesAll: readsAll,
})

function found(store: Store, request: HistoryRequest): Query {
  const { search, reader, readsAll } = request
  const conditions = conditionsOf(store, search, reader)
  const query = queryFor(conditions)
  const words = search.chatcontent.trim()
  return readsAll || !words ? query : queryFor([...conditions, readTo(store, query, words, request)])
}

/** The index of the history holds whole conversations, also what was said to others. */
function readTo(store: Store, query: Query, words: string, request: HistoryRequest): Condition {
  const { id, from, values } = query
  const within = `m.sessionid IN (SELECT sessionid FROM history WHERE id IN (SELECT ${id} ${from}))`
  const said = findSaying(store, words, { sql: within, parameters: values }, -1)
  const viewer = viewerOf(request)
  // Only talks between colleagues have other rules, and none of them stands in the history.
  const read = said.filter((row) => mayRead({ accessway: accessway.web }, row, viewer))
  const sessions = new Set(read.map(({ sessionid }) => sessionid))
  return { row: 'h.sessionid IN (SELECT value FROM json_each(?))', values: [JSON.stringify([...sessions])] }
}

function idsOf(store: Store, { id, from, values }: Query, count: number, offset = 0): number[] {
  const rows = store
    .statement(`SELECT ${id} AS id ${from} ORDER BY ${id} DESC LIMIT ? OFFSET ?`)
    .all(...values, count, offset) as { id: number }[]
  return rows.map((row) => row.id)
}

/** The ids of all that is found, the newest first, at most `count`. */
export const findIds = (store: Store, request: HistoryRequest, count: number): number[] =>
  idsOf(store, found(store, request), count)

/** A page of what is found, the newest first; a page past the end gives the last one. */
export function findPage(
  store: Store,
  request: HistoryRequest & { page: number; size: number },
): HistoryListPage {
  const query = found(store, request)
  const { total } = store.statement(`SELECT count(*) AS total ${query.from}`).get(...query.values) as {
    total: number
  }
  const { size } = request
  const page = Math.min(request.page, Math.max(1, Math.ceil(total / size)))
  const ids = total ? idsOf(store, query, size, (page - 1) * size) : []
  return {
    list: { Item1: total, Item2: sessionsOf(store, ids, viewerOf(request)) },
    page,
    size,
    thirds: boundAccounts(store),
  }
}

type Row = VisitorTable &
  SessionTable &
  HistoryDetailTable &
  Pick<HistoryTable, 'firstchatoid' | 'firstchatrid' | 'sessiontype' | 'stayspan' | 'responsetime'> & {
    rating: string | null
    robots: string | null
  }

const NOT_RATED = 3

const ROW = `SELECT v.*, s.*, d.*, h.firstchatoid, h.firstchatrid, h.sessiontype, h.stayspan, h.responsetime,
    (SELECT json_array(score, tags, remark) FROM scores WHERE scores.sessionid = h.sessionid) AS rating,
    (SELECT group_concat(agentid, '|') FROM session_agents a
     WHERE a.sessionid = h.sessionid AND a.agenttype = 1) AS robots
  FROM history h JOIN history_details d ON d.id = h.id JOIN sessions s ON s.sessionid = h.sessionid
  JOIN visitors v ON v.visitorid = h.visitorid WHERE h.id = ?`

/** The records of found conversations as an agent may see them, in the order of their ids. */
export function sessionsOf(
  store: Store,
  ids: readonly number[],
  viewer: Pick<Viewer, 'id' | 'seesAll'>,
): HistorySession[] {
  const statement = store.statement(ROW)
  return ids.flatMap((id) => {
    const row = statement.get(id) as Row | undefined
    return row ? [toSession(Object.assign(row, lastFor(store, row, viewer)))] : []
  })
}

/** The row becomes the record: copying its many fields would take longer than reading them. */
function toSession(row: Row): HistorySession {
  const { requesttime, endtime, firstreplytime, responsetime, leavetime, rating, robots } = row
  const [score, tags, remark] = (rating ? JSON.parse(rating) : []) as [number?, string?, string?]
  return Object.assign(row, {
    isblack: row.isblack === 1,
    istop: 0,
    // From here on the platform counts how long it takes answers.
    lastmsgtime: row.heardtime || row.lastmsgtime,
    status: visitorStatus.leave,
    leavetime: leavetime || endtime,
    chatstarttime: requesttime,
    chatendtime: endtime,
    chaspan: requesttime ? seconds(requesttime, endtime) : 0,
    // An AI employee's answer is none once the visitor waited in vain for an agent.
    accesstime: firstreplytime && responsetime !== null ? seconds(requesttime, firstreplytime) : null,
    chatoperatorids: between(row.chatoperatorids.replaceAll(',', '|')),
    chatrobotids: between(robots ?? ''),
    ssum: row.summary,
    score: score === undefined ? NOT_RATED : score === 1 ? 1 : 2,
    scoretags: tags ? (JSON.parse(tags) as string[]).join(',') : '',
    scoreremark: remark ?? '',
  })
}

const between = (ids: string) => ids && `|${ids}|`
