/*
 * Carries a visitor's message from arrival to a robot's reply through jobs. `hear` queues
 * `answering`; its decision goes to `carryOut`, which stores the memory and passes the turn to
 * `follow`, directly or by way of the `writing` job. `follow` speaks, performs the acts and
 * settles what comes next: a `silence` job, the end, a handover or a wait for the reply. Since
 * jobs run after the moment that ordered them, each asks `served` for the session again and does
 * nothing without one. The turns of a talk share one stored memory, which `leave` deletes.
 */
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { robot } from '../chat/acts/by'
import { end } from '../chat/acts/end'
import { tagSession } from '../chat/acts/tag'
import { handOver } from '../chat/acts/transfer'
import { circumstancesOf } from '../chat/circumstances'
import type { ChatEvents } from '../chat/events'
import type { LiveSession } from '../chat/liveSessions'
import type { Decision } from '../chat/routing/step'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { recordAnswers, recordHandover } from '../robotAnalysis/record'
import { readSetting } from '../settings/records'
import { changeCustomer, customerRecord } from '../customers/records'
import { tagVisitor } from '../customers/tags'
import { waitForReply } from './again'
import { answer, breakSilence, greet, type Asked, type Next, type Turn, type Visitor } from './answer'
import { countFlood } from './flood'
import type { Act } from './flow'
import { countKnown, gather, tellLeads } from './leads'
import { forget, keepInMind, remember } from './memory'
import { lastMessage, served, speak, type Served } from './speaking'
import { canWrite, saidIn, written } from './writing'

interface Question extends Served {
  /** The visitor's message. */
  id: number
  asked: Asked
}

/** How long it seems to think, by its rhythm: fast, usual, calm. */
const PAUSES = [0, 2_000, 5_000]

/**
 * `rhythm` is an index into `PAUSES`, so it has to be 0, 1 or 2: with 2 the answer comes 5,000 ms
 * later. Without `enabled` the rhythm doesn't count and the pause is 0.
 */
function pauseOf({ store }: Office, robotid: number): number {
  const { enabled, rhythm } = readSetting(store, 'reception_basic', robotid).humanlike
  return enabled ? PAUSES[rhythm]! : 0
}

/** Orders the answer within the change that stores the question: neither is there without the other. */
export function hear(office: Office, { visitorid, sessionid, message }: ChatEvents['message']): void {
  if (message.msgtype !== msgType.visitormsg) return
  const session = office.chat.live.get(visitorid)
  // Operator type 1 stands for a robot here, which is why the operator's id can serve as `robotid`
  // below.
  if (session?.status !== visitorStatus.chat || session.currentoperatortype !== 1) return
  const robotid = session.currentoperatorid
  const asked = { text: textOf(message), contenttype: message.contenttype }
  const pause = pauseOf(office, robotid)
  const at = office.clock.now().getTime() + pause
  // A pause of 0 shows no typing even where the setting is on, as the answer is due at once.
  if (pause && readSetting(office.store, 'reception_basic', robotid).humanlike.typing)
    office.events.tell('news', {
      visitorid,
      sessionid,
      news: { kind: 'typing', agentid: robotid, typing: true },
    })
  // `seqid` travels along as `id` and ends up as `questionid`, which ties the recorded answers to
  // this message.
  const question = { visitorid, sessionid, robotid, id: message.seqid, asked }
  office.jobs.add(answering, question, { at, about: sessionid })
}

/**
 * Anything but text gives an empty string; `contenttype` goes beside it in `asked`, so the two
 * cases can still be told apart.
 */
const textOf = ({ contenttype, content }: ChatEvents['message']['message']) =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

export const answering = job<Question>({
  name: 'robot answer',
  change(office, { visitorid, sessionid, robotid, id, asked }) {
    const session = served(office, { visitorid, sessionid, robotid })
    if (!session) return
    gather(office, { visitorid, sessionid, robotid }, asked.text)
    const memory = remember(office.store, sessionid)
    const turn = answer(office.store, robotid, asked, memory, visitorOf(office, session))
    carryOut(office, session, robotid, { ...turn, questionid: id })
  },
})

interface Silence extends Served {
  target: string
  /** The last message then; another one ends the silence. */
  after: number
}

/** Goes on with a flow when its question stays without an answer. */
export const silence = job<Silence>({
  name: 'robot after silence',
  // `after` is compared with the newest message: if 41 was the last when the flow began to wait
  // and 42 is there now, somebody has spoken and the flow stays where it is.
  change(office, { visitorid, sessionid, robotid, target, after }) {
    const session = served(office, { visitorid, sessionid, robotid })
    if (!session || lastMessage(office, sessionid) !== after) return
    const memory = remember(office.store, sessionid)
    const turn = breakSilence(office.store, robotid, target, memory, visitorOf(office, session))
    carryOut(office, session, robotid, turn)
  },
})

/**
 * Built anew in each job, so that the time and the customer's fields are those of the moment of
 * answering, not of asking.
 */
const visitorOf = (office: Office, session: LiveSession): Visitor => ({
  now: office.clock.now(),
  visitor: circumstancesOf(session),
  fields: customerRecord(office, session.visitorid) as unknown as Record<string, string>,
})

/** Says and does what an AI employee decided. */
function carryOut(office: Office, session: LiveSession, robotid: number, turn: Turn): void {
  const { visitorid, sessionid } = session
  // `keepInMind` replaces the whole row, so the stored leads are read first and put last: they win
  // over whatever `turn.memory` holds under that key.
  const { leads } = remember(office.store, sessionid)
  keepInMind(office.store, sessionid, { ...turn.memory, leads })
  if (turn.isOverLimit) countFlood(office, visitorid, robotid)
  if (canWrite(office, turn.replies)) office.jobs.add(writing, { visitorid, sessionid, robotid, turn })
  else follow(office, session, robotid, turn)
}

/** Lets a large model find the words; everybody else is served meanwhile. */
export const writing = job<Served & { turn: Turn }>({
  name: 'robot writes',
  atOnce: 20,
  // The wording is awaited outside `store.write`, and only what follows from it is one change. The
  // visitor may have gone meanwhile, hence `served` is asked inside that change; without a session
  // neither the words nor the acts of the turn are carried out.
  async work(office, { turn, ...talk }, { signal }) {
    const replies = await written(office, turn.replies, saidIn(office.store, talk.sessionid), signal)
    office.store.write(() => {
      const session = served(office, talk)
      if (session) follow(office, session, talk.robotid, { ...turn, replies })
    })
  },
})

/**
 * The order matters: words first, then acts, then leads, and `goOn` last, because it may end the
 * chat or give it to somebody else.
 */
function follow(office: Office, session: LiveSession, robotid: number, turn: Turn): void {
  const { visitorid, sessionid } = session
  const talk = { visitorid, sessionid, robotid }
  const answers = speak(office, session, robotid, turn.replies)
  recordAnswers(office, session, { robotid, questionid: turn.questionid, answers })
  for (const act of turn.acts ?? []) {
    // A tag or field may be gone since the flow was drawn; the visitor still gets on.
    const error = office.store.attempt(() => doIt(office, session, robotid, act))
    // Each act is attempted by itself, so one that throws is logged and the next still runs.
    if (error) office.log.error('flow of an AI employee', error)
  }
  if (turn.silence) {
    const at = office.clock.now().getTime() + turn.silence.seconds * 1_000
    const waiting = { visitorid, sessionid, robotid, target: turn.silence.target }
    // `lastMessage` is read after `speak`, so the robot's own replies don't count as the message
    // that ends the silence.
    office.jobs.add(silence, { ...waiting, after: lastMessage(office, sessionid) }, { at, about: sessionid })
  }
  tellLeads(office, talk)
  // `waitForReply` is for turns that neither go on nor wait in a flow; a flow's silence has its
  // own job above.
  if (turn.next) goOn(office, session, robotid, turn.next)
  else if (!turn.silence) waitForReply(office, talk)
}

function doIt(office: Office, { visitorid, sessionid }: LiveSession, robotid: number, act: Act): void {
  if (act.do === 'setField')
    return changeCustomer(office, robot(robotid), { visitorid, fields: { [act.field]: act.value } })
  // An id that throws leaves out those after it in the same act, but not the acts that follow.
  for (const id of act.ids) {
    if (act.do === 'tagSession') tagSession(office, { visitorid, sessionid }, robot(robotid), id)
    else tagVisitor(office, visitorid, robot(robotid), id)
  }
}

/** Its first words, when it takes a visitor. */
export function welcome(office: Office, { visitorid, by, isFirst }: ChatEvents['accepted']): void {
  const session = office.chat.live.get(visitorid)
  if (by.type !== 1 || !isFirst || !session) return
  // Runs only for a robot's first acceptance, so a visitor who comes back to it isn't greeted
  // again.
  countKnown(office, { visitorid, sessionid: session.sessionid, robotid: by.id })
  speak(office, session, by.id, greet(office.store, by.id))
}

export function leave(office: Office, { visitorid, sessionid }: ChatEvents['ended']): void {
  const { leads } = remember(office.store, sessionid)
  // The leads name their own robot, as the event brings none. They are read and told before
  // `forget` deletes the row they stand in.
  if (leads) tellLeads(office, { visitorid, sessionid, robotid: leads.robotid }, true)
  forget(office.store, sessionid)
}

function goOn(office: Office, session: LiveSession, robotid: number, next: Next): void {
  if (next.to === 'end') return end(office, session, robot(robotid))
  recordHandover(office, session.sessionid)
  // `to` is undefined where `wanted` finds nobody named; the handover still takes place.
  handOver(office, session, robot(robotid), { reason: next.reason, to: wanted(next) })
}

/** The agents whom a keyword names, in their order; what happens when none of them is free is said too. */
function wanted({ rule, agents: chosen }: Extract<Next, { to: 'agents' }>): Decision | undefined {
  // Agents chosen directly win over the rule; an empty list counts as no choice and falls through
  // to it.
  if (chosen?.length) return { to: 'agents', agents: chosen, inOrder: true }
  if (!rule?.allot) return undefined
  // Ids may be stored as text: targets with the oids "7" and 3 give [7, 3], in that order.
  const agents = (JSON.parse(rule.targets || '[]') as { oid: number }[]).map(({ oid }) => Number(oid))
  if (!agents.length) return undefined
  // `otherwise` is added only where `unmatch` is falsy; spreading `false` adds no key.
  return { to: 'agents', agents, inOrder: true, ...(!rule.unmatch && { otherwise: 'leaveMessage' }) }
}
