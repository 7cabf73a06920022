import type { MessageSettings } from '@/contract/automations'
import type { Message } from '@/contract/message'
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
  isPressed: boolean
}

interface Question {
  id: number
  flowid: number
  node: string
  answered: number
}

/**
 * Takes what a visitor writes as the answer to a message with buttons: to the one that has such a button, otherwise to
 * the newest that goes on by any answer. All others wait on. Who pressed one button can press another, until an agent
 * has asked or said something else.
 */
export function takeAnswer(office: Office, session: LiveSession, text: string): Answered | undefined {
  const { store, clock } = office
  const { visitorid, ocount } = session
  const questions = store
    .statement(
      `SELECT id, flowid, node, answered FROM automation_questions
       WHERE visitorid = ? AND until > ? AND answered IN (-1, ?) ORDER BY id DESC`,
    )
    .all(visitorid, clock.now().getTime(), ocount) as Question[]
  if (!questions.length) return undefined
  const take = ({ id }: Question, answer: Answered) => {
    store.statement('UPDATE automation_questions SET answered = ? WHERE id = ?').run(ocount, id)
    return answer
  }
  const inUse = automationsInUse(office)
  const askedIn = ({ flowid, node }: Question) => inUse.get(flowid)?.nodes.get(node)
  for (const question of questions) {
    const { feedbacks = [] } = (askedIn(question)?.data ?? {}) as MessageSettings
    const button = pressed(feedbacks, text)
    if (button) return take(question, { flowid: question.flowid, target: button.target, isPressed: true })
  }
  const open = questions.find((question) => question.answered < 0 && askedIn(question)?.target)
  return open && take(open, { flowid: open.flowid, target: askedIn(open)!.target, isPressed: false })
}

const taken = new WeakSet<Message>()

/** An automation answers the button that the visitor pressed, and nobody else does. */
export const takePress = (message: Message): void => void taken.add(message)
/** For those who hear of messages after the automations. */
export const isPressTaken = (message: Message): boolean => taken.has(message)

/** What was asked in a conversation is over with it. */
export const dropQuestions = ({ store }: Office, visitorid: string): void =>
  void store.statement('DELETE FROM automation_questions WHERE visitorid = ?').run(visitorid)

export const forgetQuestions = ({ store, clock }: Office): void =>
  void store.statement('DELETE FROM automation_questions WHERE until <= ?').run(clock.now().getTime())
