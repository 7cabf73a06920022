import { contentType, msgType, visitorStatus } from '@/contract/enums'
import { LONGEST_TEXT } from '@/contract/visitorRequests'
import { agent, robot } from '@/cloud/conversations/chat/acts/by'
import { transfer } from '@/cloud/conversations/chat/acts/transfer'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { extraIn, extraOf, IS_SHOWN } from '@/cloud/conversations/chat/messages/forVisitor'
import { helperIn } from '@/cloud/conversations/chat/turn/lastWord'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import { answeredByItself } from '@/cloud/conversations/chat/turn/turn'
import { unansweredIn } from '@/cloud/conversations/chat/turn/unanswered'
import { contactsTold } from '@/cloud/crm/customers/contacts'
import { nodeAbove } from '@/cloud/conversations/chat/messages/nodeAbove'
import { job } from '@/cloud/ground/jobs/job'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { EventTypes } from '../../../events'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { answer, greet } from '../answer'
import { carryOut, silence, visitorOf } from './carryOut'
import { offeredIn } from '../choosing'
import { handoverIn } from '../handingOver'
import type { Asked } from '../lookup/known'
import { countKnown, gather, tellLeads } from './leads'
import { forget, keepInMind, newMemory, remember } from '../memory'
import { answerMeanwhile } from './meanwhile'
import { served, showTyping, speak, whileTyping, type Served } from './speaking'
import { canUnderstand, understood } from '../models/understanding'
import { whoAnswers } from '../whoAnswers'
import { ownNameIn } from '@/cloud/language/words/names'
import { asksSomething } from '@/cloud/language/words/asking'
import { isQuestion, smallTalkIn, textOf } from '@/cloud/language/words/smallTalk'

interface Question extends Served {
  /** The visitor's message. */
  id: number
  asked: Asked
  /** Agents read stars in it; who answers doesn't. */
  hasStars?: boolean
  /** A rule or an automation of the company's has answered it. */
  isAnswered?: boolean
  /** An agent left it, who may have said something before they went. */
  isLeft?: boolean
}

/** How long it seems to think, by its rhythm: fast, usual, calm. */
const PAUSES = [0, 2_000, 5_000]

function pauseOf({ store }: Office, robotid: number): number {
  const { enabled, rhythm } = readSetting(store, 'reception_basic', robotid).humanlike
  return enabled ? PAUSES[rhythm]! : 0
}

/** Whether the company has drawn an answer to it, apart from the AI employee's own flow. */
const isDrawn = ({ by }: Pick<EventTypes['asked'], 'by'>): boolean => by !== undefined && by !== 'flow'

/** Orders the answer within the change that stores the question: neither is there without the other. */
export const hear = (office: Office, told: EventTypes['asked']): void =>
  hearWith(office, told, { isAnswered: isDrawn(told) })

function hearWith(
  office: Office,
  { visitorid, sessionid, message, original, by }: EventTypes['asked'],
  { isAnswered, isLeft }: Pick<Question, 'isAnswered' | 'isLeft'>,
): void {
  // The end of a long text is answered, where people put their question.
  if (message.msgtype !== msgType.visitormsg || extraOf(message.content).goesOn) return
  const session = office.chat.live.get(visitorid)
  if (!session) return
  const said = original ?? message
  const asked = { ...askedBy(said), above: nodeAbove(office.store, said) }
  if (session.status !== visitorStatus.chat || session.currentoperatortype !== 1) {
    if (!by) answerMeanwhile(office, session, message, asked)
    return
  }
  const robotid = session.currentoperatorid
  if (isExpired(office, session)) {
    const turn = { replies: [], memory: remember(office.store, sessionid), questionid: message.seqid }
    return carryOut(office, session, robotid, { ...turn, next: { to: 'agents', reason: 0 } })
  }
  if (isAnswered) answeredByItself(office, session)
  const pause = isAnswered ? 0 : pauseOf(office, robotid)
  if (pause) showTyping(office, { visitorid, sessionid, robotid })
  const hasStars = original !== undefined
  const talk = { visitorid, sessionid, robotid }
  const question = { ...talk, id: message.seqid, asked, hasStars, isAnswered, isLeft }
  office.jobs.add(answering, question, { after: pause, about: sessionid })
}

/** Some signs stand for a whole phrase, and are read as that. Of a text full of them no more is read than of long ones. */
function withoutGrowth(text: string): string {
  const whole = text.normalize('NFKC')
  const most = Math.max(2 * text.length, LONGEST_TEXT)
  return whole.length > most ? whole.slice(0, most) : text
}

function askedBy({ contenttype, content }: ChatEvents['message']['message']): Asked {
  const { content: text = '', url } = JSON.parse(content) as { content?: string; url?: string }
  // A comment is a text that others can read, too.
  const isText = contenttype === contentType.txt || contenttype === contentType.xhscommentmsg
  return isText ? { text: withoutGrowth(text), contenttype: contentType.txt } : { text: '', contenttype, url }
}

export const answering = job<Question>({
  name: 'robot answer',
  change(office, question) {
    const { sessionid, robotid, asked } = question
    if (canUnderstand(office, robotid, asked)) office.jobs.add(understanding, question, { about: sessionid })
    else reply(office, question)
  },
})

/** Puts a picture or a voice message into words, and answers these. */
export const understanding = job<Question>({
  name: 'robot understands',
  atOnce: 10,
  work: (office, question, { signal, finish }) =>
    whileTyping(office, question, async () => {
      const text = served(office, question) && (await understood(office, question, question.asked, signal))
      const asked = text ? { text, contenttype: contentType.txt } : question.asked
      finish(() => reply(office, { ...question, asked }, text))
    }),
})

function reply(
  office: Office,
  { id, asked, hasStars, isAnswered, isLeft, ...talk }: Question,
  understoodAs = hasStars ? asked.text : '',
): void {
  const session = served(office, talk)
  if (!session) return
  const name = ownNameIn(asked.text)
  gather(office, talk, { ...contactsTold(asked.text), ...(name && { name }) })
  // It says nothing more, but still lets go whoever wants a person.
  if (isAnswered) {
    const handover = handoverIn(office.store, talk.robotid, asked.text)
    const turn = { replies: [], memory: newMemory(), next: handover?.next, questionid: id }
    if (handover) carryOut(office, session, talk.robotid, turn)
    return
  }
  const since = office.store.statement(SAID_SINCE).pluck().all(talk.sessionid, id)
  // An agent was faster.
  if (!isLeft && since.includes(msgType.operatormsg)) return
  const before = remember(office.store, talk.sessionid)
  const memory = understoodAs
    ? { ...before, understood: { ...before.understood, [id]: understoodAs } }
    : before
  const visitor = visitorOf(office, session)
  // Who writes several messages in a row answers no question that came in between.
  const isTalking = visitor.isTalking || since.includes(msgType.robotmsg)
  const turn = answer(office.store, talk.robotid, asked, memory, { ...visitor, isTalking })
  // What says nothing to it was meant for the agent who has helped it out.
  const isOpen = turn.open !== undefined || turn.memory.misses > before.misses
  const helper = isOpen ? helperIn(office, session) : undefined
  if (helper) return transfer(office, session, robot(talk.robotid), agent(helper))
  carryOut(office, session, talk.robotid, { ...turn, questionid: id })
}

/** What answers something older doesn't count. */
const SAID_SINCE = `SELECT msgtype FROM messages m WHERE sessionid = ? AND id > ?
  AND msgtype IN (${msgType.robotmsg}, ${msgType.operatormsg}) AND about IS NULL AND ${IS_SHOWN}`

/** It takes a visitor: greets who begins, and answers what somebody asked who has waited, or whose agent is gone. */
export function receive(office: Office, { visitorid, by, isFirst, isWelcome }: ChatEvents['accepted']): void {
  const session = office.chat.live.get(visitorid)
  if (by.type !== 1 || !session) return
  if (isFirst) countKnown(office, { visitorid, sessionid: session.sessionid, robotid: by.id })
  const greeting = isWelcome ? greet(office.store, by.id) : []
  // An agent who answered before leaves nothing to answer.
  const open = session.waitsince ? openIn(office, session, greeting.length > 0) : undefined
  if (isWelcome) {
    const { sessionid } = session
    keepInMind(office.store, sessionid, { ...remember(office.store, sessionid), ...offeredIn(greeting) })
    // It answers a "Hello", but nothing else.
    speak(office, session, by.id, greeting, open && 0)
  }
  if (open) hearWith(office, open, { isAnswered: open.isAnswered, isLeft: true })
}

/** What it answers first: nobody asks again whom no one has answered. */
function openIn(office: Office, session: LiveSession, isGreeted: boolean) {
  const { visitorid, sessionid } = session
  const all = unansweredIn(office, sessionid)
    .filter((message) => !isGreeted || smallTalkIn(textOf(message)) !== 'greeting')
    .map((message, place, list) => {
      const told = { visitorid, sessionid, message, by: whoAnswers(office, session, message) }
      const next = list[place + 1]?.seqid
      return { ...told, isAnswered: isDrawn(told) && hasReply(office, sessionid, message.seqid, next) }
    })
  const open = all.filter(({ isAnswered }) => !isAnswered)
  return open.findLast(({ message }) => isQuestion(message)) ?? open.at(-1) ?? all.at(-1)
}

/** Who is told that they wait, or that their agent is at lunch, has no answer by it. */
const REPLY = `SELECT 1 FROM messages m WHERE sessionid = ? AND id > ? AND id < ?
  AND msgtype IN (${msgType.autoreply}, ${msgType.keywordmsg}) AND sender = 0 AND ${extraIn('unserved')} IS NULL LIMIT 1`

/** Whether something has answered by itself. It can't where the platform took nothing, or be switched on only since. */
const hasReply = (
  { store }: Office,
  sessionid: string,
  after: number,
  before = Number.MAX_SAFE_INTEGER,
): boolean => !!store.statement(REPLY).get(sessionid, after, before)

/** Whatever they write next answers what they were sent, and no question of before. Buttons still stand in the chat. */
export function askNoMore(
  { store, jobs, chat }: Office,
  { visitorid, sessionid }: ChatEvents['reachedOut'],
): void {
  forget(store, chat.live.get(visitorid)!.lastsid)
  const { flow, offered, ...memory } = remember(store, sessionid)
  if (!flow && !offered) return
  const over = { at: undefined, left: undefined, late: undefined, answered: undefined }
  keepInMind(store, sessionid, { ...memory, flow: flow && { ...flow, ...over } })
  jobs.cancel(silence, sessionid)
}

/** The same for whom an agent asks something who helps it out. */
export function hearAgent(office: Office, { visitorid, sessionid, message }: ChatEvents['message']): void {
  const isAsking = message.msgtype === msgType.operatormsg && asksSomething(textOf(message))
  const session = isAsking ? office.chat.live.get(visitorid) : undefined
  if (session?.sessionid === sessionid && session.currentoperatortype === 1)
    askNoMore(office, { visitorid, sessionid })
}

/** So long a question of its flow can still be answered after a rule has ended the conversation, as an agent's can. */
const HOUR = 3_600_000

export const forgetting = job<string>({
  name: 'robot forgets',
  change: ({ store }, sessionid) => forget(store, sessionid),
})

export function leave(office: Office, { visitorid, sessionid, endtype, by }: ChatEvents['ended']): void {
  const { leads, flow } = remember(office.store, sessionid)
  if (leads) tellLeads(office, { visitorid, sessionid, robotid: leads.robotid }, true)
  const isByRule = endtype === msgType.systemclosechat && !by.id
  if (isByRule && flow) office.jobs.add(forgetting, sessionid, { after: HOUR })
  else forget(office.store, sessionid)
}
