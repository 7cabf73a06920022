import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Answered, Message, MessageContents } from '@/contract/message'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { digestOf } from '@/cloud/conversations/chat/messages/digest'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isLastWord, unansweredIn } from '@/cloud/conversations/chat/turn/unanswered'
import type { Office } from '../../office'
import { keepInHands, whoAnswers } from './allotting'
import { addEntry, announceLeft, findLeft, involve, type LeftMessage } from './records'

/** Whether nobody takes the conversation now, so that the visitor can only leave a message. */
export const isUnserved = ({ unserved, status }: LiveSession): boolean =>
  unserved > 0 && status !== visitorStatus.wait && status !== visitorStatus.chat

type Written = Pick<Message, 'contenttype' | 'content' | 'clientmsgid' | 'createtime'>

/** What a visitor writes while nobody takes the conversation waits for an agent as a left message. */
export function keepUnserved(office: Office, { visitorid, sessionid, message }: ChatEvents['message']): void {
  if (message.msgtype !== msgType.visitormsg) return
  const session = office.chat.live.get(visitorid)
  if (session?.sessionid !== sessionid || !isUnserved(session)) return
  if (!isLastWord(office, session, message)) leave(office, session, [message])
}

/** What was still open in a conversation with which nobody went on is left as well, but for what blocked visitors wrote. */
export function keepOpen(office: Office, { visitorid, after }: ChatEvents['unserved']): void {
  const session = office.chat.live.get(visitorid)
  const open = after ? unansweredIn(office, after) : []
  if (session && !session.isblack && open.length) leave(office, session, open)
}

function leave(office: Office, session: LiveSession, messages: readonly Written[]): void {
  const { store } = office
  store.write(() => {
    const left = leftIn(office, session) ?? begin(office, session)
    if (left.status > 1) addEntry(office, left, { msgtype: 4 })
    for (const { contenttype, content, clientmsgid, createtime } of messages)
      addEntry(office, left, { msgtype: 1, contenttype, content, clientmsgid, createtime })
    // What is added to an answered one has no answer yet.
    store
      .statement('UPDATE leave_messages SET status = 0, settledtime = 0, lastmsg = ? WHERE id = ?')
      .run(digestOfLeft(messages.at(-1)!), left.id)
    keepInHands(office, left)
    announceLeft(office, left.id)
  })
}

const OPEN_BEFORE = `SELECT l.* FROM leave_messages l JOIN sessions s ON s.sessionid = l.sessionid
  WHERE l.visitorid = ? AND l.status = 0 AND ? IN (s.sessionid, s.visitsid) ORDER BY l.id DESC LIMIT 1`

/** Nobody has answered what stayed open in a conversation before, of the same visit: what the visitor adds belongs to it. */
const openBefore = ({ store }: Office, { visitorid, visitsid }: LiveSession) =>
  visitsid ? (store.statement(OPEN_BEFORE).get(visitorid, visitsid) as LeftMessage | undefined) : undefined

/** Where what the visitor leaves in this conversation is kept. */
export const leftIn = (office: Office, session: LiveSession): LeftMessage | undefined =>
  findLeft(office.store, session.sessionid) ?? openBefore(office, session)

/** What stayed open in a conversation is left from its end on. */
function begin(office: Office, { sessionid, visitorid, accessway, endtime }: LiveSession): LeftMessage {
  const { store, clock } = office
  const operatorid = whoAnswers(office, visitorid)
  const createtime = endtime || clock.now().getTime()
  const row = { sessionid, visitorid, accessway, status: 0 as const, operatorid, lastmsg: '', createtime }
  const { id } = store.run(store.query.insertInto('leave_messages').values({ ...row, settledtime: 0 }))
  if (operatorid) involve(office, id, operatorid, 'handles')
  return { ...row, settledtime: 0, id }
}

/** Of a form its last row, which holds what the visitor has to say: lists shall tell more than that there is one. */
function digestOfLeft({ contenttype, content }: Written): string {
  if (contenttype !== contentType.leaveform) return digestOf(contenttype, content, true)
  const rows = JSON.parse((JSON.parse(content) as MessageContents['leaveform']).content) as Answered[]
  return digestOf(contentType.txt, JSON.stringify({ content: rows.at(-1)?.value ?? '' }), true)
}
