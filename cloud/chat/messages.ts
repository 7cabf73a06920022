import { contentType, msgType } from '@/contract/enums'
import type { EventContents, Message, MessageContents } from '@/contract/message'
import type { Office } from '../office'
import { digestOf } from './digest'
import type { LiveSession } from './liveSessions'
import type { MessageRow } from './schema'

export interface NewMessage {
  msgtype: number
  contenttype?: number
  /** The content as JSON text. */
  content: string
  clientmsgid?: string
  sender?: number
  receiver?: number
  nickname?: string
  avatar?: string
}

const fromVisitor: readonly number[] = [msgType.visitormsg, msgType.collectmsg]
const fromAgents: readonly number[] = [msgType.operatormsg]
const shownInList: readonly number[] = [
  ...fromVisitor,
  ...fromAgents,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
  msgType.robottransfermsg,
]

const INSERT = `INSERT INTO messages
  (visitorid, sessionid, clientmsgid, msgtype, contenttype, content, createtime, sender, receiver, nickname, avatar, translate)
  VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, '') ON CONFLICT DO NOTHING`

const COUNT = `UPDATE sessions SET lastmsg = ?, lastmsgtime = ?, unread = ?, vcount = ?, ocount = ? WHERE sessionid = ?`

/**
 * Stores a message of a visitor's live conversation and tells the windows that may see it. One that was already
 * stored under its client id, as after a lost answer, changes nothing and gives the stored copy.
 */
export function addMessage({ store, clock, chat }: Office, session: LiveSession, given: NewMessage): Message {
  const { msgtype, contenttype = contentType.txt, content, clientmsgid = '' } = given
  const { sender = 0, receiver = 0, nickname = '', avatar = '' } = given
  const createtime = clock.now().getTime()
  const { visitorid, sessionid } = session
  return store.write(() => {
    const { changes, lastInsertRowid } = store
      .statement(INSERT)
      .run(
        visitorid,
        sessionid,
        clientmsgid,
        msgtype,
        contenttype,
        content,
        createtime,
        sender,
        receiver,
        nickname,
        avatar,
      )
    if (!changes) return findMessage({ store }, visitorid, clientmsgid)!

    const isVisitors = fromVisitor.includes(msgtype)
    if (shownInList.includes(msgtype)) {
      const reader = session.currentoperatorid
      session.lastmsg = digestOf(contenttype, content)
      session.lastmsgtime = createtime
      if (isVisitors) session.vcount++
      if (fromAgents.includes(msgtype)) session.ocount++
      if (isVisitors && !chat.sync.isOpen(reader, visitorid)) session.unread++
      const { lastmsg, lastmsgtime, unread, vcount, ocount } = session
      store.statement(COUNT).run(lastmsg, lastmsgtime, unread, vcount, ocount, sessionid)
    }
    const id = Number(lastInsertRowid)
    const row = { id, visitorid, sessionid, clientmsgid, msgtype, contenttype, content, createtime }
    const message = toMessage({ ...row, sender, receiver, nickname, avatar, translate: '' })
    chat.sync.messageAdded(session, message, isVisitors)
    for (const listener of chat.messageListeners) listener(session, message)
    return message
  })
}

/** An event of the conversation: accepted, transferred, ended and the like. */
export const addEvent = <Name extends keyof EventContents>(
  office: Office,
  session: LiveSession,
  name: Name,
  content: EventContents[Name],
): Message => addMessage(office, session, { msgtype: msgType[name], content: JSON.stringify(content) })

export const contentText = <Name extends keyof MessageContents>(
  _type: Name,
  content: MessageContents[Name] & { extra?: string },
): string => JSON.stringify(content)

/** The record as it travels. Only messages of earlier conversations carry the number of their row. */
export function toMessage(row: MessageRow, isHistory = false): Message {
  const { id, sessionid: _, sender, receiver, clientmsgid, ...message } = row
  return {
    ...message,
    ...(isHistory && { id }),
    msgid: String(id),
    clientmsgid,
    seqid: id,
    sender: sender || '',
    receiver: receiver || '',
    state: 1,
  } as Message
}

/** Finds a message of a visitor by its own id or by the one that its sender gave it. */
export function findMessage(
  { store }: Pick<Office, 'store'>,
  visitorid: string,
  msgid: string,
): Message | undefined {
  const row = findRow({ store }, visitorid, msgid)
  return row && toMessage(row)
}

export function findRow(
  { store }: Pick<Office, 'store'>,
  visitorid: string,
  msgid: string,
): MessageRow | undefined {
  if (!msgid) return undefined
  return store
    .statement(
      `SELECT * FROM messages WHERE visitorid = ? AND clientmsgid = ?
       UNION ALL SELECT * FROM messages WHERE visitorid = ? AND id = ? LIMIT 1`,
    )
    .get(visitorid, msgid, visitorid, Number(msgid) || 0) as MessageRow | undefined
}

/** A conversation's messages, oldest first; pages visited are messages too but stand apart. */
export function messagesOf({ store }: Office, sessionid: string, isHistory = false): Message[] {
  const rows = store
    .statement(`SELECT * FROM messages WHERE sessionid = ? ORDER BY id`)
    .all(sessionid) as MessageRow[]
  return rows.map((row) => toMessage(row, isHistory))
}
