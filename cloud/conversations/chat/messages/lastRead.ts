/*
 * Finds the last message that a list may show to one agent. `lastFor` hands back what the session
 * already holds where it can, and otherwise walks through the stored messages from the newest back
 * until `mayRead` allows one, which `shown` turns into a digest.
 */
import { mayRead } from '@/contract/conversationRights'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Viewer } from '@/contract/sessionFilter'
import type { Store } from '@/cloud/ground/store/store'
import { digestOf, shownInLists } from './digest'
import { extraOf } from './forVisitor'
import type { LiveSession } from '../liveSessions'
import type { MessageRow } from '../schema'

const NEWEST_FIRST = `SELECT msgtype, contenttype, content, createtime, sender, receiver FROM messages
  WHERE sessionid = ? AND msgtype IN (${shownInLists.join(', ')}) AND contenttype <> ${contentType.score}
  ORDER BY id DESC`

type Row = Pick<MessageRow, 'msgtype' | 'contenttype' | 'content' | 'createtime' | 'sender' | 'receiver'>

/** What lists show of a conversation: its last message, or the last that the agent may read. */
export function lastFor(
  store: Store,
  session: Pick<LiveSession, 'accessway' | 'sessionid' | 'lastmsg' | 'lastmsgtime'>,
  viewer: Pick<Viewer, 'id' | 'seesAll'>,
): Pick<LiveSession, 'lastmsg' | 'lastmsgtime'> {
  const { accessway: channel, sessionid, lastmsg, lastmsgtime } = session
  const last = { lastmsg, lastmsgtime }
  if (viewer.seesAll || channel === accessway.colleague || !lastmsg) return last
  // While this is true, no message has been withheld, so the session's own digest still fits.
  let isNewest = true
  // Rows are read one at a time, so a long conversation costs only as many as the agent may not
  // read.
  for (const row of store.statement(NEWEST_FIRST).iterate(sessionid) as Iterable<Row>) {
    if (mayRead(session, row, viewer)) return isNewest ? last : shown(row)
    isNewest = false
  }
  // Without any row nothing was withheld and the session's values stand; if all were, the list
  // gets an empty text and time 0.
  return isNewest ? last : { lastmsg: '', lastmsgtime: 0 }
}

function shown({ msgtype, contenttype, content, createtime }: Row) {
  // An edited text replaces the stored one, wrapped as JSON again because `digestOf` parses its
  // content.
  const edited = extraOf(content).edited_content
  const text = edited === undefined ? content : JSON.stringify({ content: edited })
  return { lastmsg: digestOf(contenttype, text, msgtype === msgType.visitormsg), lastmsgtime: createtime }
}
