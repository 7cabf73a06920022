import { contentType, msgType } from '@/contract/enums'
import type { Office } from '../office'
import type { Store } from '../store/store'

const { txt, file, imgtxtlink } = contentType

/** What a message `m` says, for messages that say something. */
const TEXT = `CASE m.contenttype
  WHEN ${txt} THEN coalesce(
    CASE WHEN json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> 'edited_content' END,
    m.content ->> 'content')
  WHEN ${file} THEN m.content ->> 'name'
  WHEN ${imgtxtlink} THEN (m.content ->> 'title') || ' ' || (m.content ->> 'description')
END`
const SAYS = `m.contenttype IN (${txt}, ${file}, ${imgtxtlink}) AND m.msgtype IN (${[
  msgType.visitormsg,
  msgType.operatormsg,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
].join(', ')})`

const IS_NOTE = `coalesce(
  CASE WHEN json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> 'replytype' END = 1, 0)`

const ADD = `INSERT INTO message_search (rowid, text)
  SELECT m.id, ${TEXT} FROM messages m WHERE m.id BETWEEN ? AND ? AND ${SAYS}`

/** The index knows texts by their triples of characters. */
const SHORTEST = 3

export interface Condition {
  sql: string
  parameters: unknown[]
}

/**
 * The condition that a message `m` holds the words, in any case. Short words are looked for in the texts themselves,
 * as are messages so new that the index doesn't have them yet.
 */
export function says(words: string): Condition {
  const like = `%${words.replace(/[\\%_]/g, '\\$&')}%`
  const plain = `${SAYS} AND ${TEXT} LIKE ? ESCAPE '\\'`
  if ([...words].length < SHORTEST) return { sql: plain, parameters: [like] }
  return {
    sql: `(m.id IN (SELECT rowid FROM message_search WHERE message_search MATCH ?)
      OR (m.id > (SELECT upto FROM message_search_state) AND ${plain}))`,
    parameters: [`"${words.replaceAll('"', '""')}"`, like],
  }
}

/** What was said in a conversation, a line for each message: "visitor: …". Notes among agents stay out. */
export function transcript(store: Store, sessionid: string): string {
  const rows = store
    .statement(
      `SELECT m.msgtype, ${TEXT} AS text FROM messages m
       WHERE m.sessionid = ? AND ${SAYS} AND NOT ${IS_NOTE} ORDER BY m.id`,
    )
    .all(sessionid) as { msgtype: number; text: string }[]
  return rows
    .map(({ msgtype, text }) => `${msgtype === msgType.visitormsg ? 'visitor' : 'agent'}: ${text}`)
    .join('\n')
}

const indexedUpTo = (store: Store) =>
  (store.statement('SELECT upto FROM message_search_state').get() as { upto: number }).upto

/** A message that was edited or recalled is found by what it says now. */
export function indexAgain(store: Store, id: number): void {
  if (id > indexedUpTo(store)) return
  store.statement('DELETE FROM message_search WHERE rowid = ?').run(id)
  store.statement(ADD).run(id, id)
}

const BATCH = 200
const PAUSE = 1_000

/** Adds the next messages; false when the index has them all. */
export function indexMessages(store: Store): boolean {
  const from = indexedUpTo(store)
  const last = store.statement('SELECT max(id) AS id FROM messages').get() as { id: number | null }
  const upto = Math.min(from + BATCH, last.id ?? 0)
  if (upto <= from) return false
  store.write(() => {
    store.statement(ADD).run(from + 1, upto)
    store.statement('UPDATE message_search_state SET upto = ?').run(upto)
  })
  return true
}

/** Fills the index between other work, so that storing a message never waits for it. */
export function followMessages({ store }: Office): () => void {
  let timer: NodeJS.Timeout
  const fill = () => {
    timer = setTimeout(fill, indexMessages(store) ? 0 : PAUSE)
    timer.unref()
  }
  timer = setTimeout(fill, PAUSE)
  timer.unref()
  return () => clearTimeout(timer)
}
