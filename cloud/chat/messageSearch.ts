import { contentType, msgType } from '@/contract/enums'
import type { MessageExtra } from '@/contract/message'
import { withoutTags } from '@/contract/text/markupWords'
import type { Store } from '../store/store'
import { extraOf } from './forVisitor'
import type { MessageRow } from './schema'

const { txt, file, imgtxtlink } = contentType

/** What a message `m` says, for messages that say something. One that can't be read says nothing. */
export const TEXT = `CASE WHEN json_valid(m.content) THEN CASE m.contenttype
  WHEN ${txt} THEN coalesce(
    CASE WHEN json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> 'edited_content' END,
    m.content ->> 'content')
  WHEN ${file} THEN m.content ->> 'name'
  WHEN ${imgtxtlink} THEN (m.content ->> 'title') || ' ' || (m.content ->> 'description')
END END`
export const SAYS = `m.contenttype IN (${txt}, ${file}, ${imgtxtlink}) AND m.msgtype IN (${[
  msgType.visitormsg,
  msgType.operatormsg,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
].join(', ')})`

const option = (name: keyof MessageExtra) => `coalesce(CAST(
  CASE WHEN json_valid(m.content) AND json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> '${name}' END
  AS INTEGER), 0)`
const IS_NOTE = `${option('replytype')} = 1`
/** Of what visitors write, only the words are hidden. */
const IS_HELD = `(m.msgtype != ${msgType.visitormsg} AND ${option('entsenshit')})`

const ADD = `INSERT INTO message_search (rowid, text)
  SELECT m.id, ${TEXT} FROM messages m WHERE m.id BETWEEN ? AND ? AND ${SAYS}`

/** The index knows texts by their triples of characters. */
const SHORTEST = 3

export interface Condition {
  sql: string
  parameters: unknown[]
}

const escaped = (words: string) => words.replace(/[\\%_]/g, '\\$&')

/** Looks into the texts themselves. Most messages are passed over without being read as JSON. */
function inTexts(words: string): Condition {
  const like = `%${escaped(words)}%`
  const mayStand = /["\\\p{Cc}]/u.test(words) ? '%' : like
  return {
    sql: `${SAYS} AND m.content LIKE ? ESCAPE '\\' AND ${TEXT} LIKE ? ESCAPE '\\'`,
    parameters: [mayStand, like],
  }
}

function isSaid({ msgtype, contenttype, content }: MessageRow, words: string): boolean {
  if (msgtype === msgType.visitormsg || contenttype !== txt || !content.includes('<')) return true
  const text = extraOf(content).edited_content || (JSON.parse(content) as { content?: string }).content
  return withoutTags(String(text)).toLowerCase().includes(words.toLowerCase())
}

const phrase = (words: string) => `"${words.replaceAll('"', '""')}"`

/**
 * The newest messages that hold the words, in any case, and fulfil a condition on `m`. Short words are looked for in the
 * texts themselves, as are messages so new that the index doesn't have them yet.
 */
export const findSaying = (store: Store, words: string, condition: Condition, count: number): MessageRow[] =>
  findHolding(store, words, condition, count).filter((row) => isSaid(row, words))

function findHolding(store: Store, words: string, condition: Condition, count: number): MessageRow[] {
  const plain = inTexts(words)
  const isIndexed = [...words].length >= SHORTEST
  const recent = store
    .statement(
      `SELECT m.* FROM messages m WHERE m.id > ? AND ${condition.sql} AND ${plain.sql}
       ORDER BY m.id DESC LIMIT ?`,
    )
    .all(isIndexed ? indexedUpTo(store) : 0, ...condition.parameters, ...plain.parameters, count)
  if (!isIndexed || recent.length === count) return recent as MessageRow[]
  const earlier = store
    .statement(
      `SELECT m.* FROM message_search s CROSS JOIN messages m ON m.id = s.rowid
       WHERE s.message_search MATCH ? AND ${condition.sql} ORDER BY s.rowid DESC LIMIT ?`,
    )
    .all(phrase(words), ...condition.parameters, count - recent.length)
  return [...recent, ...earlier] as MessageRow[]
}

/** What was said in a conversation, a line for each message: "visitor: …". What the visitor never saw stays out. */
export function transcript(store: Store, sessionid: string): string {
  const rows = store
    .statement(
      `SELECT m.msgtype, ${TEXT} AS text FROM messages m
       WHERE m.sessionid = ? AND ${SAYS} AND NOT ${IS_NOTE} AND NOT ${IS_HELD} ORDER BY m.id`,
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

/**
 * Adds the next messages; false when the index has them all. It is filled between other work, so that storing a message
 * never waits for it.
 */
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
