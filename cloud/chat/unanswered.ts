import { msgType } from '@/contract/enums'
import type { EventContents, Message } from '@/contract/message'
import { saysGoodbye } from '../answering/smallTalk'
import type { Office } from '../office'
import { forVisitor } from './forVisitor'
import type { MessageRow } from './schema'
import { toMessage } from './toMessage'

const { visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat } =
  msgType

const TOLD = [visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat]
/** What was said while the visitor waited on was about something else, or it would have ended the wait. */
const SAID = `SELECT m.* FROM messages m JOIN sessions s ON s.sessionid = m.sessionid
  WHERE m.sessionid = ? AND m.msgtype IN (${TOLD.join(', ')})
  AND NOT (m.msgtype IN (${operatormsg}, ${robotmsg}) AND s.askedsince > 0 AND m.createtime > s.askedsince)
  ORDER BY m.id`

/** Agents who take a conversation over themselves pass nothing on. */
function isPassedOn({ msgtype, content }: Message): boolean {
  if (msgtype !== operatortransferchat) return msgtype === robottooperator
  const { sender, receiver } = JSON.parse(content) as EventContents['operatortransferchat']
  return sender !== receiver
}

const isSaid = (message: Message) =>
  message.msgtype === robotmsg || (message.msgtype === operatormsg && forVisitor(message) !== undefined)

/** Where the last answer stands among what was said. What somebody says who then passes the conversation on is none. */
function lastAnswer(said: readonly Message[]): number {
  let isLeadingOn = false
  for (let place = said.length - 1; place >= 0; place--) {
    const message = said[place]!
    if (message.msgtype === visitorrequestchat) return place
    if (isPassedOn(message)) isLeadingOn = true
    else if (message.msgtype === visitormsg) isLeadingOn = false
    else if (!isLeadingOn && isSaid(message)) return place
  }
  return -1
}

/**
 * What the visitor wrote since the last answer; whether anybody owes them one, `turn.ts` tells. Notes among agents are none,
 * and the message that led to a transfer is still open. What was written before the conversation was asked for is a left
 * message.
 */
export function unansweredIn({ store }: Pick<Office, 'store'>, sessionid: string): Message[] {
  const said = (store.statement(SAID).all(sessionid) as MessageRow[]).map((row) => toMessage(row))
  return said.slice(lastAnswer(said) + 1).filter(({ msgtype }) => msgtype === visitormsg)
}

const LAST_WORD = `SELECT * FROM messages WHERE sessionid = ? AND msgtype = ${visitormsg} ORDER BY id DESC LIMIT 1`

/** Whether the visitor's last word was a goodbye, after which nobody waits for another. */
export function hasTakenLeave({ store }: Pick<Office, 'store'>, sessionid: string): boolean {
  const last = store.statement(LAST_WORD).get(sessionid) as MessageRow | undefined
  return last !== undefined && saysGoodbye(toMessage(last))
}
