import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { EventContents, Message, MessageContents, MsgType } from '@/contract/message'
import { withoutTurns } from '@/contract/text/names'
import { saysGoodbye } from '@/cloud/language/words/smallTalk'
import { countSaid } from '../../figures/counting'
import type { Office } from '../../../office'
import { digestOf, shownInLists } from './digest'
import { forVisitor } from './forVisitor'
import type { LiveSession } from '../liveSessions'
import { keepPageVisit } from '../visitors/pageVisits'
import type { MessageRow } from '../schema'
import { toMessage } from './toMessage'
import { asked } from '../turn/turn'
import { isLastWord } from '../turn/unanswered'

interface NewMessage {
  msgtype: MsgType
  contenttype?: number
  /** The content as JSON text. */
  content: string
  clientmsgid?: string
  sender?: number
  receiver?: number
  nickname?: string
  avatar?: string
  translate?: string
  /** What a visitor wrote, where `content` has stars. It isn't stored, only heard. */
  original?: string
  /** The work order in which an agent wrote it; it isn't stored, only heard. */
  workorderid?: number
  about?: number
}

const { visitormsg, collectmsg, operatormsg, robotmsg } = msgType

const INSERT = `INSERT INTO messages
  (visitorid, sessionid, clientmsgid, msgtype, contenttype, content, createtime, sender, receiver, nickname, avatar, translate, about)
  VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?) ON CONFLICT DO NOTHING`

/** Stores a message; nothing where one has its client id already. */
function insert(
  { store, clock }: Office,
  { visitorid, sessionid }: Pick<MessageRow, 'visitorid' | 'sessionid'>,
  given: NewMessage,
): MessageRow | undefined {
  const { msgtype, contenttype = contentType.txt, clientmsgid = '' } = given
  const content = contenttype === contentType.file ? withoutTurns(given.content) : given.content
  const { sender = 0, receiver = 0, nickname = '', avatar = '', translate = '', about = null } = given
  const row = {
    visitorid,
    sessionid,
    clientmsgid,
    msgtype,
    contenttype,
    content,
    createtime: clock.now().getTime(),
    sender,
    receiver,
    nickname,
    avatar,
    translate,
    about,
  }
  const { changes, lastInsertRowid } = store.statement(INSERT).run(...Object.values(row))
  return changes ? { ...row, id: Number(lastInsertRowid), translatelng: '' } : undefined
}

/**
 * Stores a message of a visitor's live conversation and tells the windows that may see it. One that was already
 * stored under its client id, as after a lost answer, changes nothing and gives the stored copy.
 */
export function addMessage(office: Office, session: LiveSession, given: NewMessage): Message {
  const { store, chat } = office
  const { visitorid, sessionid } = session
  return store.write(() => {
    const row = insert(office, session, given)
    if (!row) return findMessage(office, visitorid, given.clientmsgid ?? '')!

    const { msgtype, contenttype } = row
    const message = toMessage(row)
    const isCounted = shownInLists.includes(msgtype) && contenttype !== contentType.score
    const shown = forVisitor(message)
    if (isCounted) count(office, session, message, Boolean(shown))
    if (msgtype === msgType.trackmsg) keepPageVisit(office, sessionid, message)
    chat.sync.messageAdded(session, message, isCounted, msgtype === visitormsg)
    const original = given.original === undefined ? undefined : { ...message, content: given.original }
    if (shown)
      office.events.tell('message', {
        visitorid,
        sessionid,
        message: shown,
        original,
        workorderid: given.workorderid,
        about: given.about,
      })
    return message
  })
}

/** Brings the conversation's last message and counters up to date. Notes among agents answer nobody. */
function count(office: Office, session: LiveSession, message: Message, isShown: boolean): void {
  const { store, chat } = office
  const { msgtype, contenttype, content, createtime } = message
  const { visitorid, status } = session
  const lastmsg = digestOf(contenttype, content, msgtype === visitormsg)
  const last = { lastmsg, lastmsgtime: createtime }
  if (session.accessway === accessway.colleague) {
    chat.live.count(session, { ...last, ocount: session.ocount + 1 })
    const other = message.sender === session.initiator ? session.receiver : session.initiator
    store
      .statement(
        `INSERT INTO colleague_unread VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET unread = unread + 1`,
      )
      .run(visitorid, other)
  } else if (msgtype === visitormsg || msgtype === collectmsg) {
    const isServed = status === visitorStatus.chat || status === visitorStatus.wait
    // Who waits already goes on waiting, whatever they say.
    const isWaiting = session.waitsince > 0 && session.askedsince > 0
    const isAsking = isServed && !isWaiting && !needsNothing(office, session, message)
    const { waitsince, askedsince } = isAsking ? asked(session, createtime) : session
    chat.live.count(session, {
      lastmsg,
      lastmsgtime: createtime,
      heardtime: createtime,
      saidtime: createtime,
      // Who fills in a form before the conversation has said nothing yet.
      vcount: session.vcount + (msgtype === visitormsg ? 1 : 0),
      unread: session.unread + 1,
      waitsince,
      askedsince,
    })
  } else {
    const isAnswer = msgtype === robotmsg || (msgtype === operatormsg && isShown)
    if (isAnswer) countSaid(store, session.sessionid, msgtype === robotmsg ? 1 : 0, Number(message.sender))
    const ocount = session.ocount + (isAnswer && msgtype === operatormsg ? 1 : 0)
    const unread =
      session.unread + (msgtype === operatormsg && !isShown && isLeft(office, session, message) ? 1 : 0)
    chat.live.count(session, { ...last, ocount, unread, ...(isAnswer && { saidtime: createtime }) })
  }
}

/** An answer to thanks counts as one, but not where they begin the next conversation. */
function needsNothing(office: Office, session: LiveSession, message: Message): boolean {
  const isNew = !session.askedsince && !session.ocount && !session.firstreplytime
  return isNew ? isLastWord(office, session, message) : saysGoodbye(message)
}

/** Whether a colleague leaves a note for the agent, who has another conversation open. */
function isLeft({ chat }: Office, session: LiveSession, { sender }: Message): boolean {
  const { visitorid, status, currentoperatorid, currentoperatortype } = session
  if (status !== visitorStatus.chat || currentoperatortype !== 0 || sender === currentoperatorid) return false
  return chat.sync.watcher(currentoperatorid)?.open !== visitorid
}

/** An event of the conversation: accepted, transferred, ended and the like. */
export const addEvent = <Name extends keyof EventContents>(
  office: Office,
  session: LiveSession,
  name: Name,
  content: EventContents[Name],
): Message => addMessage(office, session, { msgtype: msgType[name], content: JSON.stringify(content) })

/** The same for one that is over, which no window shows as it goes on. */
export const addPastEvent = <Name extends keyof EventContents>(
  office: Office,
  past: Pick<MessageRow, 'visitorid' | 'sessionid'>,
  name: Name,
  content: EventContents[Name],
): void => void insert(office, past, { msgtype: msgType[name], content: JSON.stringify(content) })

export const contentText = <Name extends keyof MessageContents>(
  _type: Name,
  content: MessageContents[Name] & { extra?: string; sendertype?: number },
): string => JSON.stringify(content)

/** Finds a message of a visitor by its own id or by the one that its sender gave it, which can't take the place of the first. */
export function findMessage(
  office: Pick<Office, 'store'>,
  visitorid: string,
  msgid: string,
): Message | undefined {
  const row = findRow(office, visitorid, msgid)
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
      `SELECT * FROM messages WHERE visitorid = ? AND id = ?
       UNION ALL SELECT * FROM messages WHERE visitorid = ? AND clientmsgid = ? AND clientmsgid <> '' LIMIT 1`,
    )
    .get(visitorid, Number(msgid) || 0, visitorid, msgid) as MessageRow | undefined
}

/** A conversation with those before it in the same visit. */
const VISIT = `SELECT b.sessionid FROM sessions a JOIN sessions b ON b.visitorid = a.visitorid AND b.createtime <= a.createtime
  WHERE a.sessionid = ? AND (b.sessionid IN (a.sessionid, a.visitsid) OR b.visitsid = a.visitsid AND a.visitsid <> '')`

/** The messages that tell which pages the visitor opened until then, oldest first. */
export function pageVisits({ store }: Office, sessionid: string): Message[] {
  const rows = store
    .statement(`SELECT * FROM messages WHERE sessionid IN (${VISIT}) AND msgtype = ? ORDER BY id`)
    .all(sessionid, msgType.trackmsg) as MessageRow[]
  return rows.map((row) => toMessage(row))
}

/** All messages of a conversation, oldest first. */
export function messagesOf(
  { store }: Pick<Office, 'store'>,
  sessionid: string,
  isHistory = false,
): Message[] {
  const rows = store
    .statement(`SELECT * FROM messages WHERE sessionid = ? ORDER BY id`)
    .all(sessionid) as MessageRow[]
  return rows.map((row) => toMessage(row, isHistory))
}

/** The newest messages of a conversation, or those before `seqid`, oldest first; at most `count`. */
export function latestMessages(
  { store }: Office,
  sessionid: string,
  count: number,
  seqid = Number.MAX_SAFE_INTEGER,
): Message[] {
  const rows = store
    .statement(`SELECT * FROM messages WHERE sessionid = ? AND id < ? ORDER BY id DESC LIMIT ?`)
    .all(sessionid, seqid, count) as MessageRow[]
  return rows.reverse().map((row) => toMessage(row))
}
