import { msgType } from '@/contract/enums'
import type { EventContents, Message } from '@/contract/message'
import {
  leavesOpen,
  putsOff,
  saysGoodbye,
  saysThanks,
  textOf,
  wantsAnswer,
} from '@/cloud/language/words/smallTalk'
import { asksForPerson } from '@/cloud/language/words/wishes'
import type { Office } from '../../../office'
import { extraOf, IS_SHOWN } from '../messages/forVisitor'
import type { LiveSession } from '../liveSessions'
import type { MessageRow } from '../schema'
import { toMessage } from '../messages/toMessage'

const { visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat } =
  msgType

const TOLD = [visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat]
const SAID = `SELECT * FROM messages m WHERE sessionid = ? AND msgtype IN (${TOLD.join(', ')}) AND ${IS_SHOWN} ORDER BY id DESC`

/** Agents who take a conversation over themselves pass nothing on, nor does an AI employee that has answered. */
function isPassedOn({ msgtype, content }: MessageRow): boolean {
  if (msgtype !== operatortransferchat) return msgtype === robottooperator
  const { sender, receiver, answered } = JSON.parse(content) as EventContents['operatortransferchat']
  return sender !== receiver && !answered
}

/** What an agent says in a text, also as they typed it in their own language. */
const wordsIn = (message: Message): string =>
  `${textOf(message)}\n${extraOf(message.content).original_text ?? ''}`

/** Whether an agent only tells that the answer is still to come. */
export const isPuttingOff = (message: Message): boolean =>
  message.msgtype === operatormsg && putsOff(wordsIn(message))

/**
 * What the visitor wrote and has no answer to; whether anybody owes them one, `turn.ts` tells. Notes among agents are none, nor
 * is "One moment", or what somebody says who then passes the conversation on: the message that led to it is still open, also where
 * the visitor had to ask for a person first. What answers something older, as from a work order, leaves open what came since. What
 * was written before the conversation was asked for is a left message.
 */
export function unansweredIn({ store }: Pick<Office, 'store'>, sessionid: string): Message[] {
  const open: Message[] = []
  let isLeadingOn = false
  let answeredUntil = 0
  for (const row of store.statement(SAID).iterate(sessionid) as Iterable<MessageRow>) {
    if (row.msgtype === visitorrequestchat) break
    if (isPassedOn(row)) isLeadingOn = true
    else if (row.msgtype === visitormsg) {
      const message = toMessage(row)
      isLeadingOn &&= asksForPerson(textOf(message))
      if (row.createtime > answeredUntil) open.unshift(message)
    } else if (!isLeadingOn && row.msgtype !== operatortransferchat) {
      if (row.about !== null) answeredUntil = Math.max(answeredUntil, row.about)
      else if (!isPuttingOff(toMessage(row))) break
    }
  }
  return open
}

/** Since when the visitor waits for an answer to something, of all or of what came `after` then; thanks and an "OK" need none. */
export const openSince = (office: Pick<Office, 'store'>, sessionid: string, after = 0): number | undefined =>
  unansweredIn(office, sessionid).find((message) => message.createtime > after && wantsAnswer(message))
    ?.createtime

const NEWEST = `SELECT * FROM messages m WHERE sessionid = @sessionid
  AND (msgtype IN (${visitormsg}, ${operatortransferchat}) OR (msgtype = ${operatormsg} AND sender <> @agentid))
  AND ${IS_SHOWN} ORDER BY id DESC LIMIT 1`

/** Whether the agent has just passed the conversation on: what they add, as who comes now, answers as little as before it. */
export function hasPassedOn({ store }: Pick<Office, 'store'>, sessionid: string, agentid: number): boolean {
  const row = store.statement(NEWEST).get({ sessionid, agentid }) as MessageRow | undefined
  if (row?.msgtype !== operatortransferchat || !isPassedOn(row)) return false
  return (JSON.parse(row.content) as EventContents['operatortransferchat']).sender === agentid
}

const FOR_ALL = `UPDATE messages SET receiver = 0
  WHERE sessionid = ? AND msgtype = ${visitormsg} AND createtime >= ? AND receiver <> 0`

/** Whoever shall answer may read what was written to somebody else; who had it before still can. */
export function openToNext(office: Office, { sessionid, askedsince }: LiveSession): void {
  if (!askedsince) return
  // Who presses the button for a person has asked before, in words.
  const [first] = unansweredIn(office, sessionid)
  office.store.statement(FOR_ALL).run(sessionid, Math.min(askedsince, first?.createtime ?? askedsince))
}

/** The newest visits are enough: what is over can have been thanked for already. */
const SPOKEN = `SELECT m.* FROM (
    SELECT sessionid FROM sessions WHERE visitorid = ? ORDER BY createtime DESC LIMIT 5
  ) JOIN messages m USING (sessionid)
  WHERE msgtype IN (${operatormsg}, ${robotmsg}) AND ${IS_SHOWN} ORDER BY id DESC LIMIT 1`

const WRITTEN = `SELECT 1 FROM sessions WHERE visitorid = @visitorid AND sessionid <> @sessionid AND vcount > 0
  UNION ALL SELECT 1 FROM messages WHERE sessionid = @sessionid AND msgtype = ${visitormsg} AND id < @id LIMIT 1`

/**
 * Whether a visitor's message is their last word, after which nobody owes them another: a goodbye, thanks for a full answer, or an
 * "OK" to what was over by then. It isn't behind "One moment" or an open question, nor where all begins with it.
 */
export function isLastWord(
  { store }: Pick<Office, 'store'>,
  { visitorid, sessionid }: Pick<LiveSession, 'visitorid' | 'sessionid'>,
  message: Pick<Message, 'content'> & { contenttype: number; seqid?: number },
): boolean {
  if (wantsAnswer(message)) return false
  const spoken = store.statement(SPOKEN).get(visitorid) as MessageRow | undefined
  const id = message.seqid ?? Number.MAX_SAFE_INTEGER
  if (saysGoodbye(message)) return !!spoken || !!store.statement(WRITTEN).get({ visitorid, sessionid, id })
  if (!spoken || openSince({ store }, sessionid)) return false
  return (saysThanks(message) || spoken.sessionid !== sessionid) && !leavesOpen(wordsIn(toMessage(spoken)))
}

const LATEST = `SELECT * FROM messages WHERE sessionid = ? AND msgtype = ${visitormsg} ORDER BY id DESC LIMIT 1`

/** Whether the visitor has had their last word. */
export function hasTakenLeave(
  office: Pick<Office, 'store'>,
  session: Pick<LiveSession, 'visitorid' | 'sessionid'>,
): boolean {
  const last = office.store.statement(LATEST).get(session.sessionid) as MessageRow | undefined
  return last !== undefined && isLastWord(office, session, toMessage(last))
}
