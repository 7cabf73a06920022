import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { robot } from '../chat/acts/by'
import { end } from '../chat/acts/end'
import { deliver } from '../chat/acts/say'
import { tagSession } from '../chat/acts/tag'
import { handOver } from '../chat/acts/transfer'
import { circumstancesOf } from '../chat/circumstances'
import type { ChatEvents } from '../chat/events'
import type { LiveSession } from '../chat/liveSessions'
import type { Decision } from '../chat/routing/step'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { changeCustomer, customerRecord } from '../customers/records'
import { tagVisitor } from '../customers/tags'
import {
  answer,
  breakSilence,
  greet,
  type Asked,
  type Next,
  type Reply,
  type Turn,
  type Visitor,
} from './answer'
import { countFlood } from './flood'
import type { Act } from './flow'
import { forget, keepInMind, remember } from './memory'

interface Question {
  visitorid: string
  sessionid: string
  robotid: number
  asked: Asked
}

/** How long it seems to think, by its rhythm: fast, usual, calm. */
const PAUSES = [0, 2_000, 5_000]

function pauseOf({ store }: Office, robotid: number): number {
  const { enabled, rhythm } = readSetting(store, 'reception_basic', robotid).humanlike
  return enabled ? PAUSES[rhythm]! : 0
}

/** Orders the answer within the change that stores the question: neither is there without the other. */
export function hear(office: Office, { visitorid, sessionid, message }: ChatEvents['message']): void {
  if (message.msgtype !== msgType.visitormsg) return
  const session = office.chat.live.get(visitorid)
  if (session?.status !== visitorStatus.chat || session.currentoperatortype !== 1) return
  const robotid = session.currentoperatorid
  const asked = { text: textOf(message), contenttype: message.contenttype }
  const pause = pauseOf(office, robotid)
  const at = office.clock.now().getTime() + pause
  if (pause && readSetting(office.store, 'reception_basic', robotid).humanlike.typing)
    office.events.tell('news', {
      visitorid,
      sessionid,
      news: { kind: 'typing', agentid: robotid, typing: true },
    })
  office.jobs.add(answering, { visitorid, sessionid, robotid, asked }, { at, about: sessionid })
}

const textOf = ({ contenttype, content }: ChatEvents['message']['message']) =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

export const answering = job<Question>({
  name: 'robot answer',
  change(office, { visitorid, sessionid, robotid, asked }) {
    const session = office.chat.live.get(visitorid)
    // An agent may have taken over meanwhile, or the conversation is another one.
    if (session?.sessionid !== sessionid || session.currentoperatortype !== 1) return
    if (session.currentoperatorid !== robotid) return
    const memory = remember(office.store, sessionid)
    carryOut(
      office,
      session,
      robotid,
      answer(office.store, robotid, asked, memory, visitorOf(office, session)),
    )
  },
})

interface Silence {
  visitorid: string
  sessionid: string
  robotid: number
  target: string
  /** The last message then; another one ends the silence. */
  after: number
}

function lastMessage({ store }: Office, sessionid: string): number {
  const sql = 'SELECT MAX(id) AS id FROM messages WHERE sessionid = ?'
  return (store.statement(sql).get(sessionid) as { id: number | null }).id ?? 0
}

/** Goes on with a flow when its question stays without an answer. */
export const silence = job<Silence>({
  name: 'robot after silence',
  change(office, { visitorid, sessionid, robotid, target, after }) {
    const session = office.chat.live.get(visitorid)
    if (session?.sessionid !== sessionid || session.currentoperatortype !== 1) return
    if (session.currentoperatorid !== robotid || lastMessage(office, sessionid) !== after) return
    const memory = remember(office.store, sessionid)
    const turn = breakSilence(office.store, robotid, target, memory, visitorOf(office, session))
    carryOut(office, session, robotid, turn)
  },
})

const visitorOf = (office: Office, session: LiveSession): Visitor => ({
  now: office.clock.now(),
  visitor: circumstancesOf(session),
  fields: customerRecord(office, session.visitorid) as unknown as Record<string, string>,
})

/** Says and does what an AI employee decided. */
function carryOut(office: Office, session: LiveSession, robotid: number, turn: Turn): void {
  const { visitorid, sessionid } = session
  keepInMind(office.store, sessionid, turn.memory)
  if (turn.isOverLimit) countFlood(office, visitorid, robotid)
  speak(office, session, robotid, turn.replies)
  for (const act of turn.acts ?? []) {
    // A tag or field may be gone since the flow was drawn; the visitor still gets on.
    const error = office.store.attempt(() => doIt(office, session, robotid, act))
    if (error) office.log.error('flow of an AI employee', error)
  }
  if (turn.silence) {
    const at = office.clock.now().getTime() + turn.silence.seconds * 1_000
    const waiting = { visitorid, sessionid, robotid, target: turn.silence.target }
    office.jobs.add(silence, { ...waiting, after: lastMessage(office, sessionid) }, { at, about: sessionid })
  }
  if (turn.next) goOn(office, session, robotid, turn.next)
}

function doIt(office: Office, { visitorid, sessionid }: LiveSession, robotid: number, act: Act): void {
  if (act.do === 'setField')
    return changeCustomer(office, robot(robotid), { visitorid, fields: { [act.field]: act.value } })
  for (const id of act.ids) {
    if (act.do === 'tagSession') tagSession(office, { visitorid, sessionid }, robot(robotid), id)
    else tagVisitor(office, visitorid, robot(robotid), id)
  }
}

/** Its first words, when it takes a visitor. */
export function welcome(office: Office, { visitorid, by, isFirst }: ChatEvents['accepted']): void {
  const session = office.chat.live.get(visitorid)
  if (by.type === 1 && isFirst && session) speak(office, session, by.id, greet(office.store, by.id))
}

export const leave = ({ store }: Office, { sessionid }: ChatEvents['ended']): void => forget(store, sessionid)

function speak(office: Office, session: LiveSession, robotid: number, replies: readonly Reply[]): void {
  for (const { contenttype, content, extra } of replies) {
    const marked = extra ? { ...content, extra: JSON.stringify(extra) } : content
    deliver(office, session, robot(robotid), { contenttype, content: JSON.stringify(marked) })
  }
}

function goOn(office: Office, session: LiveSession, robotid: number, next: Next): void {
  if (next.to === 'end') return end(office, session, robot(robotid))
  handOver(office, session, robot(robotid), { reason: next.reason, to: wanted(next) })
}

/** The agents whom a keyword names, in their order; what happens when none of them is free is said too. */
function wanted({ rule, agents: chosen }: Extract<Next, { to: 'agents' }>): Decision | undefined {
  if (chosen?.length) return { to: 'agents', agents: chosen, inOrder: true }
  if (!rule?.allot) return undefined
  const agents = (JSON.parse(rule.targets || '[]') as { oid: number }[]).map(({ oid }) => Number(oid))
  if (!agents.length) return undefined
  return { to: 'agents', agents, inOrder: true, ...(!rule.unmatch && { otherwise: 'leaveMessage' }) }
}
