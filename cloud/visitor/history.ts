import type { MessagePage, ShownMessage } from '@/contract/visitorLink'
import { toMessage } from '@/cloud/conversations/chat/messages/toMessage'
import type { MessageRow } from '@/cloud/conversations/chat/schema'
import type { Office } from '../office'
import { toShown } from './shown'

const PAGE = 30

const OF_VISITOR = `SELECT m.* FROM sessions s CROSS JOIN messages m ON m.sessionid = s.sessionid
  WHERE s.visitorid = ? AND m.id < ? ORDER BY s.createtime DESC, s.sessionid DESC, m.id DESC`
const OF_SESSION = `SELECT * FROM messages WHERE sessionid = ? AND id < ? ORDER BY id DESC`

interface Wanted {
  /** The language of the page that shows it. */
  lng: string
  /** Only what came before this message. */
  before?: number
  /** Stops where an earlier conversation ends. */
  newestOnly?: boolean
  /** Keeps earlier conversations closed to the visitor. */
  sessionid?: string
}

/** One page of what a visitor and the company said, read only as far as it is shown. */
export function messagePage(office: Office, visitorid: string, wanted: Wanted): MessagePage {
  const { before = Number.MAX_SAFE_INTEGER, newestOnly, sessionid, lng } = wanted
  const statement = office.store.statement(sessionid ? OF_SESSION : OF_VISITOR)
  const messages: ShownMessage[] = []
  let conversation: string | undefined
  for (const row of statement.iterate(sessionid ?? visitorid, before) as Iterable<MessageRow>) {
    const shown = toShown(office, toMessage(row), lng)
    if (!shown) continue
    conversation ??= row.sessionid
    const waits = newestOnly && row.sessionid !== conversation
    if (messages.length === PAGE || waits) return { messages: messages.reverse(), more: true, waits }
    messages.push(shown)
  }
  return { messages: messages.reverse(), more: false }
}

/** The number of the newest message in the visitor's conversation. */
export function newestId({ store, chat }: Office, visitorid: string): number {
  const newest = store.statement('SELECT max(id) AS id FROM messages WHERE sessionid = ?')
  return (newest.get(chat.live.get(visitorid)?.sessionid ?? '') as { id: number | null }).id ?? 0
}
