import { contentType, msgType } from '@/contract/enums'
import type { MessageSettings } from '@/contract/flows/automations'
import type { Message, MessageContents } from '@/contract/message'
import { extraOf } from '../chat/forVisitor'
import type { LiveSession } from '../chat/liveSessions'
import { pressed } from '../flows/feedbacks'
import type { Office } from '../office'
import { automationsInUse } from './inUse'

/** Visitors who left stay in the lists for a day, too. */
const ANSWERED_WITHIN = 24 * 3_600_000

/** Buttons of a message wait for the visitor, also after a restart of the service. */
export function awaitAnswer({ store, clock }: Office, visitorid: string, flowid: number, node: string): void {
  store
    .statement(
      'INSERT OR REPLACE INTO automation_questions (visitorid, flowid, node, until) VALUES (?, ?, ?, ?)',
    )
    .run(visitorid, flowid, node, clock.now().getTime() + ANSWERED_WITHIN)
}

/** Where an answer leads. */
export interface Answered {
  flowid: number
  target?: string | null
}

interface Question {
  id: number
  flowid: number
  node: string
  answered: number
  until: number
}

export const textOf = ({ contenttype, content }: Message): string =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

const LAST_BUTTONS = `SELECT msgtype, content FROM messages
  WHERE sessionid = ? AND msgtype IN (${msgType.autoreply}, ${msgType.robotmsg}) AND content LIKE '%buttons%'
  ORDER BY id DESC`

/** Whether somebody has said something since: then the next word is an answer to that. */
const SPOKEN = `SELECT 1 FROM messages WHERE sessionid = ? AND createtime > ?
  AND msgtype IN (${msgType.operatormsg}, ${msgType.robotmsg}) LIMIT 1`

/** Whether an AI employee has since shown a button of the same words: the visitor presses the one below. */
function isRobotsButton({ store }: Office, { sessionid }: LiveSession, text: string): boolean {
  const shown = store.statement(LAST_BUTTONS).all(sessionid) as Pick<Message, 'msgtype' | 'content'>[]
  const last = shown.find(({ content }) =>
    pressed(
      (extraOf(content).buttons ?? []).map(({ title }) => ({ name: title })),
      text,
    ),
  )
  return last?.msgtype === msgType.robotmsg
}

/**
 * Finds what a visitor answers: the message that has such a button, otherwise the newest that goes on by any answer. Who
 * pressed one button can press another, until an agent has asked or said something else.
 */
function findAnswer(office: Office, session: LiveSession, message: Message) {
  const { visitorid, ocount } = session
  const { store, clock } = office
  const questions = store
    .statement(
      `SELECT id, flowid, node, answered, until FROM automation_questions
       WHERE visitorid = ? AND until > ? AND answered IN (-1, ?) ORDER BY id DESC`,
    )
    .all(visitorid, clock.now().getTime(), ocount) as Question[]
  if (!questions.length) return undefined
  const inUse = automationsInUse(office)
  const askedIn = ({ flowid, node }: Pick<Question, 'flowid' | 'node'>) => inUse.get(flowid)?.nodes.get(node)
  for (const question of questions) {
    const { feedbacks = [] } = (askedIn(question)?.data ?? {}) as MessageSettings
    const button = pressed(feedbacks, textOf(message))
    if (button && isRobotsButton(office, session, textOf(message))) return undefined
    if (button) return { ...question, target: button.target, isPressed: true }
  }
  const open = questions.find(
    ({ answered, until, ...question }) =>
      answered < 0 &&
      askedIn(question)?.target &&
      !store.statement(SPOKEN).get(session.sessionid, until - ANSWERED_WITHIN),
  )
  return open && { ...open, target: askedIn(open)!.target, isPressed: false }
}

/** Takes what a visitor writes as the answer to a message with buttons. All others wait on. */
export function takeAnswer(office: Office, session: LiveSession, message: Message): Answered | undefined {
  const answer = findAnswer(office, session, message)
  if (answer)
    office.store
      .statement('UPDATE automation_questions SET answered = ? WHERE id = ?')
      .run(session.ocount, answer.id)
  return answer
}

/** Whether the message answers what an automation has asked, and leads on. */
export const isAskedByAutomation = (office: Office, session: LiveSession, message: Message): boolean =>
  !!findAnswer(office, session, message)?.target

/** Whether the visitor pressed a button behind which the company has drawn nothing. */
export const isFeedback = (office: Office, session: LiveSession, message: Message): boolean =>
  findAnswer(office, session, message)?.isPressed === true

export const hasAnswered = ({ store }: Office, visitorid: string): boolean =>
  store
    .statement('SELECT 1 FROM automation_questions WHERE visitorid = ? AND answered >= 0')
    .get(visitorid) !== undefined

/** What was asked in a conversation is over with it. */
export const dropQuestions = ({ store }: Office, visitorid: string): void =>
  void store.statement('DELETE FROM automation_questions WHERE visitorid = ?').run(visitorid)

export const forgetQuestions = ({ store, clock }: Office): void =>
  void store.statement('DELETE FROM automation_questions WHERE until <= ?').run(clock.now().getTime())
