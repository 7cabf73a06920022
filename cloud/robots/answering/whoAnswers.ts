import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { hasKeywordReply } from '@/cloud/platforms/autoReplies/inForce'
import { automationsInUse } from '../automations/inUse'
import { findAnswer, type Found } from '../automations/questions'
import { isKeywordAnswered, speaksAt } from '../automations/triggers'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { buttonReply } from '@/cloud/platforms/massSends/buttonReplies'
import type { Office } from '../../office'
import { isExpected, isKnown, takeUpFlow } from './expecting'
import { isQuestion } from '@/cloud/language/words/smallTalk'

/** Who answers by the company's orders. `nobody`: there is nothing to say. */
export type Answerer = 'template' | 'question' | 'flow' | 'rule' | 'automation' | 'nobody'

/**
 * Who answers a visitor's message. The first who has something to say does, and nobody below. Where none of them has, whoever
 * serves answers: the AI employee, or the agent, before whose first words the channel's usual reply goes out.
 */
export function whoAnswers(office: Office, session: LiveSession, message: Message): Answerer | undefined {
  // The template whose button was pressed, with the button's own reply.
  if (buttonReply(office, session, message)) return 'template'
  // The automation that asked.
  const answer = findAnswer(office, session, message)
  if (answer && goesOn(office, session, answer)) return 'question'
  // The flow of the AI employee, where that asked.
  if (isExpected(office, session, message)) return 'flow'
  // A keyword: first one of the channel's, then one of an automation.
  if (hasKeywordReply(office, session, message)) return 'rule'
  if (isKeywordAnswered(office, session, message)) return 'automation'
  // A button behind which nothing was drawn, such as "Solved". With "Not solved" after the end somebody asks for more.
  const isOver = answer?.isPressed && !(answer.time < session.requesttime && isQuestion(message))
  if (isOver && !isKnown(office, session, message)) return 'nobody'
  return undefined
}

/** A pressed button is answered by whatever lies behind it, any other text only by words. */
function goesOn(office: Office, session: LiveSession, { flowid, target, isPressed }: Found): boolean {
  const automation = automationsInUse(office).get(flowid)
  return !!target && !!automation && (isPressed || speaksAt(office, session, automation, target))
}

export function tellWhoAnswers(office: Office, told: ChatEvents['message']): void {
  const session = office.chat.live.get(told.visitorid)
  if (!session || told.message.msgtype !== msgType.visitormsg) return
  const message = told.original ?? told.message
  takeUpFlow(office, session, message)
  office.events.tell('asked', { ...told, by: whoAnswers(office, session, message) })
}
