import { accessway, msgType } from '@/contract/enums'
import { bareName } from '@/contract/places/regions'
import { readable } from '@/cloud/conversations/chat/messages/messageSearch'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { newIdAt } from '@/cloud/ground/store/timeIds'
import { indexed } from '@/cloud/ground/store/words'
import { gradeOf, sessionType } from '@/cloud/conversations/figures/grade'
import { readPast, referTypeOf, responseOf, stayOf, type Past } from './past'
import type { HistoryDetailTable, HistoryTable } from './schema'

const insert = (store: Store, table: string, row: object) =>
  store
    .statement(
      `INSERT INTO ${table} (${Object.keys(row).join(', ')}) VALUES (${Object.keys(row).fill('?').join(', ')})`,
    )
    .run(...Object.values(row))

/** What the search has to learn of an entry: its texts, or none where the conversation is gone. */
interface Searched {
  id: number
  isKnown: boolean
  texts?: ReturnType<typeof textsOf>
}

/** Enters a conversation into the history, or brings its entry up to date. */
function enter(store: Store, sessionid: string): Searched[] {
  const known = store.statement('SELECT * FROM history WHERE sessionid = ?').get(sessionid) as
    HistoryTable | undefined
  if (known) remove(store, known.id)
  const past = readPast(store, sessionid)
  if (!past) {
    if (!known) return []
    // Another conversation can have this id next.
    store.statement('DELETE FROM history_details WHERE id = ?').run(known.id)
    return [{ id: known.id, isKnown: true }]
  }
  const id = known?.id ?? newIdAt(store, 'history', past.createtime)
  keepDetails(store, past, id)
  insert(store, 'history', rowOf(store, past, id, known))
  for (const mark of new Set(marksOf(past))) store.statement(MARK).run(mark, id)
  return [{ id, isKnown: Boolean(known), texts: textsOf(past) }]
}

/**
 * After all else of a change, and in the order of the ids: whatever comes in between makes the search write out what it
 * holds, which takes longer than everything here.
 */
function keepTexts(store: Store, entries: readonly Searched[]): void {
  for (const { id, isKnown, texts } of entries.toSorted((one, other) => one.id - other.id)) {
    if (isKnown) store.statement('DELETE FROM history_search WHERE rowid = ?').run(id)
    if (texts) insert(store, 'history_search', { rowid: id, ...texts })
  }
}

const MARK = 'INSERT INTO history_marks VALUES (?, ?)'

function remove(store: Store, id: number): void {
  store.statement('DELETE FROM history WHERE id = ?').run(id)
  store.statement('DELETE FROM history_marks WHERE id = ?').run(id)
}

const idsOf = (text: string) => text.split(',').filter(Boolean)

/** What was so at the time stays: the rules by which it was graded, and the group of its first agent. */
function rowOf(store: Store, past: Past, id: number, known?: HistoryTable): HistoryTable {
  const { vcount, ocount, robots, rated, requesttime } = past
  const firstchatoid = Number(idsOf(past.chatoperatorids)[0] ?? 0)
  const group =
    known?.firstchatoid === firstchatoid
      ? known.firstchatgid
      : store.statement('SELECT groupid FROM agents WHERE id = ?').pluck().get(firstchatoid)
  return {
    id,
    sessionid: past.sessionid,
    visitorid: past.visitorid,
    accessway: past.accessway,
    appid: past.appid,
    firstchatoid,
    firstchatgid: (group as number | undefined) ?? 0,
    firstchatrid: robots[0] ?? 0,
    servedby: firstchatoid ? 2 : robots.length ? 1 : 0,
    score: rated === undefined ? 0 : rated === 1 ? 1 : 2,
    sessiontype: known?.sessiontype || (requesttime ? gradeOf(store, vcount, ocount) : sessionType.visit),
    clued: past.lead.length ? 1 : 0,
    refertype: referTypeOf(past),
    stayspan: stayOf(past),
    responsetime: responseOf(past),
    vcount,
    ocount,
    ip: past.ip,
  }
}

/** Keeps where the visitor was and with which machine; a later visit changes that no more. */
function keepDetails(store: Store, past: Past, id: number): void {
  const clueinfo = past.lead.length ? JSON.stringify(past.lead) : ''
  const currentvisitpages = past.messages.filter(({ msgtype }) => msgtype === msgType.trackmsg).length
  const kept = store
    .statement('UPDATE history_details SET clueinfo = ?, currentvisitpages = ? WHERE id = ? RETURNING *')
    .get(clueinfo, currentvisitpages, id) as HistoryDetailTable | undefined
  if (kept) {
    const { ip, iplocation, country, province, city } = kept
    Object.assign(past, { ip, iplocation, country, province, city })
    return
  }
  const { ip, iplocation, country, province, city, os, browser, useragent, lng } = past
  const place = { ip, iplocation, country, province, city }
  const details = { id, clueinfo, currentvisitpages, ...place, os, browser, useragent, lng }
  insert(store, 'history_details', details satisfies HistoryDetailTable)
}

/** Only browsers tell what they run on: 1 a computer, 2 a phone. */
const deviceOf = ({ accessway: channel, useragent }: Past): string[] =>
  channel === accessway.web ? [`device ${/Mobi|Android/i.test(useragent) ? 2 : 1}`] : []

const marksOf = (past: Past): string[] => [
  ...idsOf(past.chatoperatorids).map((id) => `agent ${id}`),
  ...past.robots.map((id) => `robot ${id}`),
  ...idsOf(past.tagids).map((id) => `tag ${id}`),
  ...idsOf(past.stagids).map((id) => `label ${id}`),
  ...deviceOf(past),
  ...[past.country, past.province].filter(Boolean).map((name) => `place ${bareName(name)}`),
  // Apart, as a city can have the name of its province.
  ...(past.city ? [`city ${bareName(past.city)}`] : []),
]

/** Pages are found by what the list shows of them: title and address. */
const said = (message: Past['messages'][number]) => readable(message, message.text ?? '')

const textsOf = (past: Past) => ({
  visitorname: indexed(past.remark, past.nickname),
  pagerefer: indexed(past.pagerefer),
  pageurl: indexed(past.pagetitle, past.pageurl),
  chatpage: indexed(past.chatpagetitle, past.chatpage),
  searchkey: indexed(past.searchkey),
  ssum: indexed(past.summary),
  chatcontent: indexed(...past.messages.map(said)),
})

const BATCH = 100

/**
 * Enters what has ended or changed since, at most `count` conversations; false when nothing is left. It is done between
 * other work, so that ending a conversation never waits for it. One that can't be entered holds up no other.
 */
export function catchUp({ store, log }: Pick<Office, 'store' | 'log'>, count = BATCH): boolean {
  const waiting = store.statement('SELECT sessionid FROM history_changes LIMIT ?').all(count) as {
    sessionid: string
  }[]
  if (!waiting.length) return false
  const enterAll = (ids: readonly string[]) =>
    store.attempt(() =>
      keepTexts(
        store,
        ids.flatMap((id) => enter(store, id)),
      ),
    )
  store.write(() => {
    const ids = waiting.map(({ sessionid }) => sessionid)
    // One by one only where something fails.
    if (enterAll(ids))
      for (const id of ids) {
        const error = enterAll([id])
        if (!error) continue
        log.error(`history of ${id}`, error)
        store.statement('INSERT OR IGNORE INTO history_failures VALUES (?)').run(id)
      }
    for (const id of ids) store.statement('DELETE FROM history_changes WHERE sessionid = ?').run(id)
  })
  return waiting.length === count
}

/** What failed may have been mended since. */
export function tryAgain({ store }: Pick<Office, 'store'>): void {
  store.write(() => {
    store.statement('INSERT OR IGNORE INTO history_changes SELECT sessionid FROM history_failures').run()
    store.statement('DELETE FROM history_failures').run()
  })
}
