import { isPressAnswered } from '../automations/questions'
import { isKeywordAnswered } from '../automations/triggers'
import type { Message } from '@/contract/message'
import type { LiveSession } from '../chat/liveSessions'
import { hasButtonReply } from '../massSends/pressing'
import type { Office } from '../office'
import { hasKeywordReply } from './replying'

/** Whether a message has its answer from a rule or an automation of the company, so that nobody else gives one. */
export const isAnsweredByItself = (office: Office, session: LiveSession, message: Message): boolean =>
  hasKeywordReply(office, session, message) ||
  hasButtonReply(office, session.visitorid, message) ||
  isPressAnswered(office, session, message) ||
  isKeywordAnswered(office, session, message)
