import { msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../office'
import type { VisitorNews } from './chat'
import { beginVisit, endChat, requestChat } from './conversation'
import type { LiveSession } from './liveSessions'
import { addMessage, findMessage } from './messages'
import { sendAwayReply } from './welcome'

/** The visitor's live conversation; after an ended one the next visit or message begins another. */
export function currentSession(office: Office, visitorid: string): LiveSession {
  const session = office.chat.live.get(visitorid)
  return !session || session.endtime ? beginVisit(office, visitorid) : session
}

/** A visitor sends something: the first message asks for the conversation. */
export function visitorWrites(
  office: Office,
  visitorid: string,
  message: { contenttype: number; content: string; clientmsgid: string },
): Message {
  return office.store.write(() => {
    // Sent again after a lost answer: by now the conversation may be over, and this must not begin another.
    const known = findMessage(office, visitorid, message.clientmsgid)
    if (known) return known
    const session = currentSession(office, visitorid)
    if (session.isblack) throw new ServiceError('block_error')
    requestChat(office, session)
    const receiver = session.status === visitorStatus.chat ? session.currentoperatorid : 0
    const stored = addMessage(office, session, { ...message, msgtype: msgType.visitormsg, receiver })
    sendAwayReply(office, session)
    return stored
  })
}

/** What the visitor is typing shows in the window that has the conversation open. */
export function visitorTypes({ chat }: Office, visitorid: string, text: string): void {
  const session = chat.live.get(visitorid)
  if (!session) return
  const message = { msgtype: msgType.visitorinputting, visitorid, content: JSON.stringify({ content: text }) }
  chat.sync.push(session, 'JSChat.onVisitorInputting', message, 'openers')
}

/** The visitor has seen the messages up to `seqid`. */
export function visitorReads({ chat }: Office, visitorid: string, seqid: number): void {
  const session = chat.live.get(visitorid)
  if (!session || seqid <= session.maxseqid) return
  chat.live.changeSession(session, { maxseqid: seqid })
  chat.sync.push(session, 'JSChat.onCSeqIdUpdate', { maxseqid: seqid }, 'openers')
}

/** The visitor ends the conversation and stays on the page. */
export function visitorEnds(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  if (session) endChat(office, session, 'visitorendchat', {})
}

/** The visitor is gone from the page. */
export function visitorLeaves(office: Office, visitorid: string): void {
  const { store, chat } = office
  const session = chat.live.get(visitorid)
  if (!session) return
  store.write(() => {
    endChat(office, session, 'visitorendchat', {}, { isGone: true })
    if (session.status === visitorStatus.leave) return
    chat.live.changeSession(session, { status: visitorStatus.leave })
    chat.sync.sessionChanged(session)
  })
}

/** Tells the visitor's page that an agent types, has read, edited or recalled something, once it is stored. */
export function tellVisitor({ store, chat }: Office, session: LiveSession, news: VisitorNews): void {
  store.afterCommit(() => {
    for (const listener of chat.newsListeners) listener(session, news)
  })
}
