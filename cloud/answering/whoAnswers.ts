import { isAskedByAutomation, isFeedback } from '../automations/questions'
import { isKeywordAnswered } from '../automations/triggers'
import type { Message } from '@/contract/message'
import { hasKeywordReply } from '../autoReplies/inForce'
import type { LiveSession } from '../chat/liveSessions'
import { hasButtonReply } from '../massSends/buttonReplies'
import type { Office } from '../office'
import { isAskedByRobot, isKnownToRobot } from './carryOut'

export type Answerer = 'template' | 'automationAsked' | 'robotAsked' | 'rule' | 'automation'

/** All who hear of a message ask within the change that stores it; the first of them finds out for all. */
const known = new WeakMap<Message, { by?: Answerer }>()

/**
 * The order in which a visitor's message finds who answers it. Only the first who has something to say to it speaks. Without
 * any of them the AI employee who serves does, or the agent, beside whom the channel's usual reply goes out.
 */
function find(office: Office, session: LiveSession, message: Message): Answerer | undefined {
  // A pressed button of a template has its own reply.
  if (hasButtonReply(office, session.visitorid, message)) return 'template'
  // Whoever asked last gets the answer.
  if (isAskedByAutomation(office, session, message)) return 'automationAsked'
  if (isAskedByRobot(office, session, message)) return 'robotAsked'
  // Keywords: of the channel, then of automations.
  if (hasKeywordReply(office, session, message)) return 'rule'
  if (isKeywordAnswered(office, session, message)) return 'automation'
  // A button behind which nothing was drawn needs no answer, unless the AI employee knows one.
  if (isFeedback(office, session, message) && !isKnownToRobot(office, session, message))
    return 'automationAsked'
  return undefined
}

export function whoAnswers(office: Office, session: LiveSession, message: Message): Answerer | undefined {
  const found = known.get(message) ?? { by: find(office, session, message) }
  known.set(message, found)
  return found.by
}
