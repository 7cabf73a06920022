import type { z } from 'zod'
import type { historyQuery } from '@/contract/history'
import { ServiceError } from '@/contract/serviceError'
import { bareName } from '@/contract/places/regions'
import { soughtName } from '@/contract/unnamed'
import { storedForms } from '@/cloud/conversations/chat/messages/messageSearch'
import { places } from '@/cloud/ground/store/conditions'
import type { Store } from '@/cloud/ground/store/store'
import { idAt } from '@/cloud/ground/store/timeIds'
import { matching } from '@/cloud/ground/store/words'
import type { HistoryTable, HistoryText } from './schema'

export type HistorySearch = z.output<typeof historyQuery>

/** What an agent may find: others' conversations, those of robots alone, or neither. */
export interface Reader {
  id: number
  seesAll: boolean
  seesRobots: boolean
}

/** What is asked of each conversation; `query.ts` puts it together. */
export type Condition =
  /** On a row `h` of the history. */
  | { row: string; values: unknown[] }
  /** One of the marks. */
  | { marks: string[] }
  /** A search in the texts; without one no text can fit. */
  | { match: string | undefined }
  | { from: number }
  | { before: number }

const row = (sql: string, ...values: unknown[]): Condition => ({ row: sql, values })

const ROBOTS_ALONE = 'h.servedby = 1'

function readable({ id, seesAll, seesRobots }: Reader): Condition[] {
  if (seesAll) return seesRobots ? [] : [row(`NOT ${ROBOTS_ALONE}`)]
  const own = `agent ${id}`
  if (!seesRobots) return [{ marks: [own] }]
  return [row(`(${ROBOTS_ALONE} OR h.id IN (SELECT id FROM history_marks WHERE mark = ?))`, own)]
}

type NumberColumn = 'stayspan' | 'responsetime' | 'vcount' | 'ocount'

/** Types: 1 from the first number to the second, 2 more than the first, 3 less than it. A limit of 0 is none. */
function span(column: NumberColumn, type: number, start: number, end: number): Condition[] {
  if (start < 0 || end < 0 || ![0, 1, 2, 3].includes(type)) throw new ServiceError('param_error')
  const least = start ? [row(`h.${column} >= ?`, start)] : []
  const most = end ? [row(`h.${column} <= ?`, end)] : []
  if (type === 1 && end && end < start) throw new ServiceError('param_error')
  if (type === 1) return [...least, ...most]
  if (type === 2) return [row(`h.${column} > ?`, start)]
  return type === 3 && start ? [row(`h.${column} < ?`, start)] : []
}

function period({ timebegin = 0, timeend = Infinity }: HistorySearch): Condition[] {
  if (timeend < timebegin) throw new ServiceError('param_error')
  return [
    ...(timebegin ? [{ from: idAt(timebegin) }] : []),
    // A day ends with its last second, and that second is part of it.
    ...(timeend < Infinity ? [{ before: idAt(Math.floor(timeend / 1_000) * 1_000 + 1_000) }] : []),
  ]
}

/** No condition is -1, an empty text or an empty list. */
const equal = (column: keyof HistoryTable, value: number | string): Condition[] =>
  value === -1 || value === '' ? [] : [row(`h.${column} = ?`, value)]
const anyOf = (column: keyof HistoryTable, values: readonly number[]): Condition[] =>
  values.length ? [row(`h.${column} IN (${places(values)})`, ...values)] : []

const anyMark = (marks: string[]): Condition[] => (marks.length ? [{ marks }] : [])
const marked = (kind: string, ids: readonly string[]): Condition[] =>
  anyMark(ids.map((id) => `${kind} ${id}`))
const idsIn = (text: string) =>
  text
    .split(/[,|]/)
    .map((id) => id.trim())
    .filter(Boolean)

const placeKinds = ['place', 'place', 'city']

/** Countries, provinces and cities between ","; one name that fits is enough. */
const area = (groups: string): Condition[] =>
  anyMark(
    groups.split(',').flatMap((names, level) =>
      names
        .split('，')
        .map((name) => name.trim())
        .filter(Boolean)
        .map((name) => `${placeKinds[level]} ${name === 'China' ? '中国' : bareName(name)}`),
    ),
  )

const EXACT = 2
const SEARCHKEY = '(SELECT s.searchkey FROM sessions s WHERE s.sessionid = h.sessionid)'

/** All that a search asks for and the agent may see. */
export function conditionsOf(store: Store, search: HistorySearch, reader: Reader): Condition[] {
  const words = (text: HistoryText, given: string, formsOf = (asked: string) => [asked]): Condition[] => {
    if (!given.trim()) return []
    const found = formsOf(given.trim()).flatMap((form) => matching(store, 'history_search', text, form) ?? [])
    return [{ match: found.length ? found.map((match) => `(${match})`).join(' OR ') : undefined }]
  }
  const { firstchatoid, firstchatrid, chatdevice, searchkey } = search
  const isExact = searchkey.trim() && search.searchkeymodel === EXACT
  return [
    ...readable(reader),
    ...period(search),
    ...equal('visitorid', search.visitorid.trim()),
    ...words('visitorname', soughtName(search.visitorname)),
    ...equal('clued', search.clued),
    ...equal('firstchatoid', firstchatoid),
    // Agents may have changed their group since.
    ...(firstchatoid === -1 ? equal('firstchatgid', search.firstchatgid) : []),
    ...(firstchatrid === 0 ? [row('h.firstchatrid > 0')] : equal('firstchatrid', firstchatrid)),
    ...marked('agent', idsIn(search.chatoperatorids ?? '')),
    ...marked('robot', idsIn(search.chatrobotids ?? '')),
    ...equal('accessway', search.accessway),
    ...equal('appid', search.appid),
    ...marked('device', chatdevice ? [String(chatdevice)] : []),
    ...area(search.area),
    ...anyOf('score', search.score),
    ...anyOf('sessiontype', search.sessiontype),
    ...span('stayspan', search.stayspan_type, search.startstayspan, search.endstayspan),
    ...span('responsetime', search.responsetime_type, search.startresponsetime, search.endresponsetime),
    ...anyOf('refertype', search.refertype),
    ...words('pagerefer', search.pagerefer),
    ...words('pageurl', search.pageurl),
    ...words('chatpage', search.chatpage),
    ...words('searchkey', searchkey),
    ...(isExact ? [row(`${SEARCHKEY} = ? COLLATE NOCASE`, searchkey.trim())] : []),
    ...equal('ip', search.ip.trim()),
    ...words('chatcontent', search.chatcontent, storedForms),
    ...marked('tag', idsIn(search.tagids)),
    ...marked('label', idsIn(search.stagids)),
    ...words('ssum', search.ssum),
    ...span('vcount', search.v_type, search.v_start_count, search.v_end_count),
    ...span('ocount', search.o_type, search.o_start_count, search.o_end_count),
  ]
}
