import { mayRead } from '@/contract/conversationRights'
import { contentType, msgType } from '@/contract/enums'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { findable, mentions } from '@/contract/text/accents'
import { linesOf } from '@/contract/text/markupWords'
import type { Store } from '@/cloud/ground/store/store'
import { extraIn, extraOf, IS_SHOWN } from './forVisitor'
import type { LiveSession } from '../liveSessions'
import type { MessageRow } from '../schema'

const { txt, file, imgtxtlink, appcard, dymsgcard, xhscommentmsg } = contentType

/** What a message `m` says, for messages that say something. One that can't be read says nothing. */
export const TEXT = `CASE WHEN json_valid(m.content) THEN CASE m.contenttype
  WHEN ${txt} THEN coalesce(
    CASE WHEN json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> 'edited_content' END,
    m.content ->> 'content')
  WHEN ${xhscommentmsg} THEN m.content ->> 'content'
  WHEN ${file} THEN m.content ->> 'name'
  WHEN ${appcard} THEN m.content ->> 'title'
  WHEN ${imgtxtlink} THEN (m.content ->> 'title') || ' ' || (m.content ->> 'description')
END END`
export const SAYS = `m.contenttype IN (${txt}, ${xhscommentmsg}, ${file}, ${imgtxtlink}, ${appcard}) AND m.msgtype IN (${[
  msgType.visitormsg,
  msgType.operatormsg,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
].join(', ')})`

/** What a message is found by: also by the words that the agent typed or read, where it was translated. */
export const SOUGHT = `${TEXT} || coalesce(' ' || ${extraIn('original_text')}, '') || ' ' || m.translate`

const NEXT = `SELECT m.id, ${SOUGHT} AS text FROM messages m WHERE m.id BETWEEN ? AND ? AND ${SAYS}`
const ADD = 'INSERT INTO message_search (rowid, text) VALUES (?, ?)'

function add(store: Store, from: number, upto: number): void {
  const said = store.statement(NEXT).all(from, upto) as { id: number; text: string | null }[]
  for (const { id, text } of said) if (text) store.statement(ADD).run(id, findable(text).join('\n'))
}

/** The index knows texts by their triples of characters. */
const SHORTEST = 3

export interface Condition {
  sql: string
  parameters: unknown[]
}

const escaped = (words: string) => words.replace(/[\\%_]/g, '\\$&')

const references: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '©': '&copy;',
  '®': '&reg;',
  '™': '&trade;',
}

/** Words as messages may hold them: as they are, or as markup that was typed, comes from an editor, or from a browser. */
export const storedForms = (words: string): string[] => [
  ...new Set([
    words,
    plainAsMarkup(words),
    ...[/[<>©®™]/g, /[&<>]/g].map((signs) => words.replace(signs, (sign) => references[sign]!)),
  ]),
]

/** Looks into the texts themselves. Most messages are passed over without being read as JSON. */
function inTexts(words: string): Condition {
  const forms = storedForms(words).map((form) => {
    const like = `%${escaped(form)}%`
    return [/["\\\p{Cc}]/u.test(words) ? '%' : like, like]
  })
  const one = `m.content || m.translate LIKE ? ESCAPE '\\' AND ${SOUGHT} LIKE ? ESCAPE '\\'`
  return { sql: `${SAYS} AND (${forms.map(() => one).join(' OR ')})`, parameters: forms.flat() }
}

/** What a message says, as it is read: of all texts, those that visitors wrote are no markup. */
export const readable = (message: Pick<MessageRow, 'msgtype' | 'contenttype'>, text: string): string =>
  message.contenttype === txt && message.msgtype !== msgType.visitormsg ? linesOf(text) : text

function isSaid(row: MessageRow, words: string): boolean {
  const { contenttype, content, translate } = row
  if (contenttype !== txt || !/[&<]/.test(content + translate)) return true
  const { edited_content, original_text = '' } = extraOf(content)
  const text = edited_content || (JSON.parse(content) as { content?: string }).content
  return [readable(row, String(text)), readable(row, original_text), linesOf(translate)].some((one) =>
    mentions(one, words.trim().toLowerCase()),
  )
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
    .all(storedForms(words).map(phrase).join(' OR '), ...condition.parameters, count - recent.length)
  return [...recent, ...earlier] as MessageRow[]
}

/** The visitor's answers to a card that asks for them. */
const IS_LEAD = `(m.contenttype = ${dymsgcard} AND m.msgtype = ${msgType.visitormsg})`

function answersOn(card: string): string {
  const { clist = [] } = JSON.parse(card) as { clist?: { label: string; value: string }[] }
  return clist.map(({ label, value }) => `${label}: ${value}`).join(', ')
}

type Said = Pick<MessageRow, 'msgtype' | 'contenttype' | 'sender' | 'receiver'> & { text: string }

/**
 * What was said in a conversation as far as the agent may read it, a line for each message: "visitor: …". What the visitor never
 * saw stays out.
 */
export function transcript(
  store: Store,
  session: LiveSession,
  viewer: Parameters<typeof mayRead>[2],
): string {
  const rows = store
    .statement(
      `SELECT m.msgtype, m.contenttype, m.sender, m.receiver,
         CASE WHEN ${IS_LEAD} THEN m.content ->> 'content' ELSE ${TEXT} END AS text
       FROM messages m WHERE m.sessionid = ? AND (${SAYS} OR ${IS_LEAD}) AND ${IS_SHOWN}
       ORDER BY m.id`,
    )
    .all(session.sessionid) as Said[]
  return rows
    .filter((row) => mayRead(session, row, viewer))
    .map((row) => {
      const text = row.contenttype === dymsgcard ? answersOn(row.text) : readable(row, row.text)
      return `${row.msgtype === msgType.visitormsg ? 'visitor' : 'agent'}: ${text}`
    })
    .join('\n')
}

const indexedUpTo = (store: Store) =>
  (store.statement('SELECT upto FROM message_search_state').get() as { upto: number }).upto

/** A message that was edited, recalled or translated is found by what it says now. */
export function indexAgain(store: Store, id: number): void {
  if (id > indexedUpTo(store)) return
  store.statement('DELETE FROM message_search WHERE rowid = ?').run(id)
  add(store, id, id)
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
    add(store, from + 1, upto)
    store.statement('UPDATE message_search_state SET upto = ?').run(upto)
  })
  return true
}
