import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { Office } from '../office'
import { forVisitor } from './forVisitor'
import type { MessageRow } from './schema'
import { toMessage } from './toMessage'

const { visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat } =
  msgType

const SAID = `SELECT * FROM messages
  WHERE sessionid = ? AND msgtype IN (${[visitorrequestchat, visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat].join(', ')})
  ORDER BY id`

/**
 * What the visitor wrote since the last answer. Notes among agents are none, nor is what an AI employee says as it gives
 * up: the message that led to it is still open. What was written before the conversation was asked for is a left message.
 */
export function unansweredIn({ store }: Pick<Office, 'store'>, sessionid: string): Message[] {
  const said = (store.statement(SAID).all(sessionid) as MessageRow[]).map((row) => toMessage(row))
  const gaveUp = said.findLastIndex(
    ({ msgtype }) => msgtype === robottooperator || msgtype === operatortransferchat,
  )
  const reason = said.findLastIndex(({ msgtype }, place) => place < gaveUp && msgtype === visitormsg)
  const answer = said.findLastIndex(
    (message, place) =>
      message.msgtype === visitorrequestchat ||
      ((message.msgtype === robotmsg || (message.msgtype === operatormsg && forVisitor(message))) &&
        (place < reason || place > gaveUp)),
  )
  return said.slice(answer + 1).filter(({ msgtype }) => msgtype === visitormsg)
}
