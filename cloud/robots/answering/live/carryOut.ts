import { msgType } from '@/contract/enums'
import { InTurn } from '@/programs/inTurn'
import { robot } from '@/cloud/conversations/chat/acts/by'
import { end } from '@/cloud/conversations/chat/acts/end'
import { tagSession } from '@/cloud/conversations/chat/acts/tag'
import { handOver } from '@/cloud/conversations/chat/acts/transfer'
import { circumstancesOf } from '@/cloud/conversations/chat/visitors/circumstances'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { stillThere } from '@/cloud/conversations/chat/routing/agents'
import type { Decision } from '@/cloud/conversations/chat/routing/step'
import { hasOwnName } from '@/cloud/crm/customers/learning'
import { changeCustomer, customerRecord } from '@/cloud/crm/customers/records'
import { tagVisitor } from '@/cloud/crm/customers/tags'
import { tagEach } from '../../flows/tagging'
import { job, type JobKind } from '@/cloud/ground/jobs/job'
import type { Office } from '../../../office'
import { recordAnswers, recordHandover } from '../../analysis/record'
import { maskWords } from '@/cloud/conversations/sensitiveWords/filter'
import { filledIn } from '@/cloud/crm/visitorForms/asking'
import { waitForReply } from './again'
import { breakSilence, type Next, type Turn, type Visitor } from '../answer'
import { countFlood } from './flood'
import { handoverDue } from '../handingOver'
import { canJudge, judge } from '../models/judging'
import { gather, tellLeads } from './leads'
import { beginAnew, keepInMind, lasting, remember } from '../memory'
import { attempted } from '../order'
import { afterWriting, beforeAnswer, isTalking, paced } from './pacing'
import { lastMessage, served, speak, whileTyping, type Served } from './speaking'
import { canWrite, saidIn, written } from '../models/writing'
import type { Act } from '../flow/flowTurn'

/** Says and does what an AI employee decided. */
export function carryOut(office: Office, session: LiveSession, robotid: number, turn: Turn): void {
  const { visitorid, sessionid } = session
  const talk = { visitorid, sessionid, robotid }
  keepInMind(office.store, sessionid, { ...turn.memory, ...lasting(remember(office.store, sessionid)) })
  if (turn.isOverLimit) countFlood(office, visitorid, robotid)
  if (turn.heard && !turn.next && canJudge(office, talk))
    office.jobs.add(judging, {
      ...talk,
      heard: turn.heard,
      questionid: turn.questionid,
      isTaken: turn.isTaken,
    })
  // Answers come in the order of their questions; who gets a person doesn't wait for them.
  const before = turn.next ? undefined : openWriting(office, sessionid)
  if (!before && !canWrite(office, turn.replies)) return follow(office, session, robotid, turn)
  const order = { ...talk, turn, since: office.clock.now().getTime() }
  office.jobs.add(before ?? writingFor(turn), order, { about: sessionid })
}

interface Written extends Served {
  turn: Turn
  /** When the visitor asked; old orders lack it. */
  since?: number
}

const inOrder = new InTurn()

/** Lets a large model find the words; everybody else is served meanwhile. */
const writingJob = (name: string) =>
  job<Written>({
    name,
    atOnce: 20,
    work: (office, { turn, since, ...talk }, { signal, finish }) =>
      whileTyping(office, talk, async () => {
        const { store, clock } = office
        const said = saidIn(store, talk.sessionid, turn.questionid)
        const before = remember(store, talk.sessionid)
        const waited = since ? clock.now().getTime() - since : 0
        const thought = written(office, turn.replies, said, signal, before, waited)
        await inOrder.run(talk.sessionid, async () => {
          const attempt = await thought
          finish(() => {
            const session = served(office, talk)
            if (!session) return
            const memory = remember(store, talk.sessionid)
            const then = attempted(store, talk.robotid, turn, attempt, memory, visitorOf(office, session))
            keepInMind(store, talk.sessionid, then.memory)
            // Where an outside agent failed a model may still chat.
            if (canWrite(office, then.replies))
              office.jobs.add(writingFor(then), { ...talk, turn: then, since }, { about: talk.sessionid })
            else follow(office, session, talk.robotid, then)
          })
        })
      }),
  })
export const writing = writingJob('robot writes')
/** Who gets a good answer without a model doesn't wait for a place behind those who need one. */
export const rewriting = writingJob('robot rewrites')

const writingFor = ({ replies }: Turn): JobKind<Written> =>
  replies.every(({ writing }) => !writing || writing.longest) ? rewriting : writing

/** Where the answer before is still being written: the next one stands behind it. */
const openWriting = ({ jobs }: Office, sessionid: string): JobKind<Written> | undefined =>
  [writing, rewriting].find((kind) => jobs.isOpen(kind, sessionid))

/** Lets a large model hear more in a message than its words tell; the answer doesn't wait for it. */
export const judging = job<Served & { heard: string; questionid?: number; isTaken?: boolean }>({
  name: 'robot judges',
  atOnce: 20,
  async work(office, { heard, questionid, isTaken, ...talk }, { signal, finish }) {
    const said = saidIn(office.store, talk.sessionid, questionid)
    const { rule, isContact, told } = await judge(office, talk, heard, said, signal)
    finish(() => {
      const session = served(office, talk)
      if (!session) return
      gather(office, talk, told)
      tellLeads(office, talk)
      if (!rule) return
      if (!isTaken || !isContact)
        return goOn(office, session, talk.robotid, { to: 'agents', reason: 2, rule })
      const { sessionid, robotid } = talk
      keepInMind(office.store, sessionid, { ...remember(office.store, sessionid), isPromised: true })
      const next = openWriting(office, sessionid) ? undefined : promised(office, talk)
      if (next) goOn(office, session, robotid, next)
    })
  },
})

/** The handover that waited for the flow, once that has asked and said everything; `own` is what is just being said. */
const promised = ({ store, jobs }: Office, { sessionid, robotid }: Served, own = 0): Next | undefined =>
  jobs.open(speaking, sessionid).length > own
    ? undefined
    : handoverDue(store, robotid, remember(store, sessionid))

/** What comes before the turn is said at once. */
function sayRest(office: Office, session: LiveSession, robotid: number, turn: Turn): void {
  const open = office.jobs.open(speaking, session.sessionid).map(({ turn }) => turn)
  const rest = beforeAnswer(open, turn)
  if (!rest.length) return
  office.jobs.cancel(speaking, session.sessionid)
  for (const { replies, questionid } of rest)
    recordAnswers(office, session, {
      robotid,
      questionid,
      answers: speak(office, session, robotid, replies),
    })
}

function follow(office: Office, session: LiveSession, robotid: number, turn: Turn, own = 0): void {
  const { visitorid, sessionid } = session
  const talk = { visitorid, sessionid, robotid }
  if (!own) sayRest(office, session, robotid, turn)
  const { now, later } = paced(turn.replies)
  const answers = speak(office, session, robotid, now)
  recordAnswers(office, session, { robotid, questionid: turn.questionid, answers })
  for (const act of turn.acts ?? []) {
    // A field may be gone since the flow was drawn; the visitor still gets on.
    const error = office.store.attempt(() => doIt(office, session, robotid, act))
    if (error) office.log.error('flow of an AI employee', error)
  }
  if (later) {
    const { after, replies } = later
    return wait(office, talk, { ...turn, acts: undefined, replies }, after)
  }
  if (turn.silence) {
    const { seconds, target } = turn.silence
    const waiting = { ...talk, target, after: lastSaid(office, sessionid) }
    office.jobs.add(silence, waiting, { after: seconds * 1_000, about: sessionid })
  }
  tellLeads(office, talk)
  const next = turn.next?.to === 'agents' ? turn.next : (promised(office, talk, own) ?? turn.next)
  if (next) goOn(office, session, robotid, next)
  else if (!turn.silence) waitForReply(office, talk)
}

interface Later extends Served {
  turn: Turn
  /** The visitor's message that it answers, or the last one. */
  after: number
}

function wait(office: Office, talk: Served, turn: Turn, pause: number): void {
  // More can have come before it answers.
  const after = turn.questionid ?? lastMessage(office, talk.sessionid, msgType.visitormsg)
  office.jobs.add(speaking, { ...talk, turn, after }, { after: pause, about: talk.sessionid })
}

/** Goes on with what was to be said a little later. */
export const speaking = job<Later>({
  name: 'robot speaks later',
  change(office, { turn, after, ...talk }) {
    const session = served(office, talk)
    if (!session) return
    const hasWritten = lastMessage(office, talk.sessionid, msgType.visitormsg) !== after
    const rest = hasWritten ? afterWriting(turn, remember(office.store, talk.sessionid)) : turn
    follow(office, session, talk.robotid, rest, 1)
  },
})

function doIt(
  office: Office,
  { visitorid, sessionid, accessway }: LiveSession,
  robotid: number,
  act: Act,
): void {
  if (act.do === 'setField') {
    // What agents read as stars stands in no record either.
    if (maskWords(office.store, 'visitor', accessway, act.value) !== act.value) return
    if (act.field === 'name' && hasOwnName(office.store, visitorid)) return
    return changeCustomer(office, robot(robotid), { visitorid, fields: { [act.field]: act.value } })
  }
  tagEach(office, act.ids, (id) => {
    if (act.do === 'tagSession') tagSession(office, { visitorid, sessionid }, robot(robotid), id)
    else tagVisitor(office, visitorid, robot(robotid), id)
  })
}

interface Silence extends Served {
  target: string
  /** The last word then; another one ends the silence. */
  after: number
}

/** The last message of the two who talk: what goes out by itself breaks no silence. */
const lastSaid = (office: Office, sessionid: string) =>
  Math.max(
    lastMessage(office, sessionid, msgType.visitormsg),
    lastMessage(office, sessionid, msgType.robotmsg),
  )

/** Goes on with a flow when its question stays without an answer. */
export const silence = job<Silence>({
  name: 'robot after silence',
  change(office, { visitorid, sessionid, robotid, target, after }) {
    const session = served(office, { visitorid, sessionid, robotid })
    if (!session || session.isblack || lastSaid(office, sessionid) !== after) return
    const memory = remember(office.store, sessionid)
    const turn = breakSilence(office.store, robotid, target, memory, visitorOf(office, session))
    carryOut(office, session, robotid, turn)
  },
})

export const visitorOf = (office: Office, session: LiveSession): Visitor => ({
  now: office.clock.now(),
  lng: session.lng,
  visitor: circumstancesOf(session),
  fields: customerRecord(office, session.visitorid) as unknown as Record<string, string>,
  filledIn: (field) => filledIn(office.store, session)[field],
  isTalking: isTalking(
    office.jobs.open(speaking, session.sessionid).map(({ turn }) => turn),
    remember(office.store, session.sessionid),
  ),
})

function goOn(office: Office, session: LiveSession, robotid: number, next: Next): void {
  // Whoever has just been kept out could say nothing to an agent.
  if (next.to === 'end' || session.isblack) return end(office, session, robot(robotid))
  const { sessionid } = session
  beginAnew(office.store, sessionid)
  recordHandover(office, sessionid)
  handOver(office, session, robot(robotid), { reason: next.reason, to: wanted(office, next) })
}

/** The agents whom a keyword names, in their order; what happens when none of them is free is said too. */
function wanted(
  office: Office,
  { rule, agents: chosen }: Extract<Next, { to: 'agents' }>,
): Decision | undefined {
  if (chosen?.length) return { to: 'agents', agents: chosen, scheme: 1 }
  if (!rule?.allot) return undefined
  const targets = JSON.parse(rule.targets || '[]') as { oid: number }[]
  const agents = stillThere(
    office,
    targets.map(({ oid }) => Number(oid)),
  )
  if (!agents.length) return undefined
  return { to: 'agents', agents, scheme: 1, ...(!rule.unmatch && { otherwise: 'leaveMessage' }) }
}
