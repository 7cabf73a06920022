import { msgType } from '@/contract/enums'
import type { AutomationNode, MessageSettings } from '@/contract/flows/automations'
import type { Message } from '@/contract/message'
import { textOf } from '@/cloud/language/words/smallTalk'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { extraOf, IS_SHOWN } from '@/cloud/conversations/chat/messages/forVisitor'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { nodeAbove } from '@/cloud/conversations/chat/messages/nodeAbove'
import type { MessageRow } from '@/cloud/conversations/chat/schema'
import { toMessage } from '@/cloud/conversations/chat/messages/toMessage'
import { pressed, renamed, type Feedback } from '../flows/feedbacks'
import { isTemplateButton } from '@/cloud/platforms/massSends/buttonReplies'
import type { Office } from '../../office'
import { automationsInUse } from './inUse'

/** Visitors who left stay in the lists for a day, too. */
const ANSWERED_WITHIN = 24 * 3_600_000

/** Buttons of a message wait for the visitor, also after a restart of the service. */
export function awaitAnswer(office: Office, visitorid: string, flowid: number, node: string): void {
  const { store, clock } = office
  const shown = JSON.stringify(buttonsOf(automationsInUse(office).get(flowid)?.nodes.get(node)))
  store
    .statement(
      'INSERT OR REPLACE INTO automation_questions (visitorid, flowid, node, until, shown) VALUES (?, ?, ?, ?, ?)',
    )
    .run(visitorid, flowid, node, clock.now().getTime() + ANSWERED_WITHIN, shown)
}

const buttonsOf = (node: AutomationNode | undefined): readonly Feedback[] =>
  (node?.data as MessageSettings | undefined)?.feedbacks ?? []

/** What is `answered` by a press of its buttons alone. */
const BY_PRESS = -2

/** Whatever visitors type next answers what the company has sent them since. */
export const hearPressesAlone = ({ store }: Office, { visitorid }: ChatEvents['reachedOut']): void =>
  void store
    .statement('UPDATE automation_questions SET answered = ? WHERE visitorid = ? AND answered = -1')
    .run(BY_PRESS, visitorid)

/** Where an answer leads. */
export interface Found {
  id: number
  flowid: number
  target?: string | null
  /** By one of the buttons, not by another text. */
  isPressed: boolean
  /** When it was asked. */
  time: number
}

interface Question {
  id: number
  flowid: number
  node: string
  answered: number
  until: number
  shown: string
}

const LAST_BUTTONS = `SELECT msgtype, content FROM messages
  WHERE sessionid = ? AND msgtype IN (${msgType.autoreply}, ${msgType.robotmsg}) AND content LIKE '%buttons%'
  ORDER BY id DESC`

const SINCE = `SELECT msgtype FROM messages m
  WHERE sessionid = ? AND createtime > ? AND msgtype IN (${msgType.operatormsg}, ${msgType.robotmsg}) AND ${IS_SHOWN}`

/** Whether somebody has spoken since: then what the visitor writes is meant for them. Greetings come with the first word. */
function isOutdated({ store }: Office, { sessionid, vcount }: LiveSession, { until }: Question): boolean {
  const since = store
    .statement(SINCE)
    .pluck()
    .all(sessionid, until - ANSWERED_WITHIN)
  return since.some((msgtype) => msgtype !== msgType.robotmsg || vcount > 1)
}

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

/** What was asked of the visitor before they wrote the message, the newest first. */
const ASKED = `SELECT id, flowid, node, answered, until, shown FROM automation_questions
  WHERE visitorid = ? AND until > ? AND until <= ? AND (answered < 0 OR answered = ?) ORDER BY id DESC`

/** The questions as they are drawn now. */
function drawn(office: Office, questions: readonly Question[]) {
  if (!questions.length) return []
  const inUse = automationsInUse(office)
  return questions.map((question) => {
    const node = inUse.get(question.flowid)?.nodes.get(question.node)
    const time = question.until - ANSWERED_WITHIN
    return { ...question, time, target: node?.target, buttons: buttonsOf(node) }
  })
}

/** What a text presses: a button as it is called today, or else one as the visitor saw it. */
function pressedIn(questions: ReturnType<typeof drawn>, text: string) {
  const ways = [
    ({ buttons }: (typeof questions)[number]) => pressed(buttons, text),
    ({ buttons, shown }: (typeof questions)[number]) =>
      renamed(buttons, JSON.parse(shown) as Feedback[], text),
  ]
  for (const way of ways)
    for (const question of questions) {
      const button = way(question)
      if (button) return { question, button }
    }
  return undefined
}

/**
 * Finds what a visitor answers: the message that has such a button, otherwise the newest that goes on by any answer. Who
 * pressed one button can press another, until an agent has asked or said something else.
 */
export function findAnswer(office: Office, session: LiveSession, message: Message): Found | undefined {
  // The button of a template is none of theirs, whatever it says.
  if (isTemplateButton(message)) return undefined
  const { visitorid, ocount } = session
  const latest = message.createtime + ANSWERED_WITHIN
  const asked = office.store.statement(ASKED).all(visitorid, office.clock.now().getTime(), latest, ocount)
  if (!asked.length) return undefined
  const above = nodeAbove(office.store, message)
  const questions = drawn(
    office,
    (asked as Question[]).filter(({ node }) => !above || node === above),
  )
  const found = pressedIn(questions, textOf(message))
  if (found && !above && isRobotsButton(office, session, textOf(message))) return undefined
  if (found) return { ...found.question, target: found.button.target, isPressed: true }
  const open = questions.find(({ answered, target }) => answered === -1 && target)
  return open && !isOutdated(office, session, open) ? { ...open, isPressed: false } : undefined
}

/** Takes what a visitor writes as the answer to a message with buttons. All others wait on. */
export function takeAnswer(office: Office, session: LiveSession, message: Message): Found | undefined {
  const answer = findAnswer(office, session, message)
  if (answer)
    office.store
      .statement('UPDATE automation_questions SET answered = ? WHERE id = ?')
      .run(session.ocount, answer.id)
  return answer
}

const ANSWERED = 'SELECT * FROM automation_questions WHERE visitorid = ? AND answered >= 0'
const WRITTEN = `SELECT * FROM messages WHERE sessionid = ? AND msgtype = ${msgType.visitormsg}`

/** The automation whose button was all that the visitor had to say in a conversation. */
export function onlyPressed(
  office: Office,
  { visitorid, sessionid, vcount }: LiveSession,
): number | undefined {
  const { store } = office
  if (vcount !== 1) return undefined
  const answered = drawn(office, store.statement(ANSWERED).all(visitorid) as Question[])
  if (!answered.length) return undefined
  const text = textOf(toMessage(store.statement(WRITTEN).get(sessionid) as MessageRow))
  return pressedIn(answered, text)?.question.flowid
}

/** What was asked in a conversation is over with it. */
export const dropQuestions = ({ store }: Office, visitorid: string): void =>
  void store.statement('DELETE FROM automation_questions WHERE visitorid = ?').run(visitorid)

export const forgetQuestions = ({ store, clock }: Office): void =>
  void store.statement('DELETE FROM automation_questions WHERE until <= ?').run(clock.now().getTime())
