/*
 * Runs trial chats with an AI employee, keeping the transcript in `robot_test_messages` and the
 * conversation's memory under a key of its own. A message that is sent is stored, answered by
 * `answer`, and then goes either straight to `end` or first through `writingInTest`, which puts
 * the model's or outside agent's words into the turn. `end` stores what is due now and leaves the
 * rest to `speakingInTest` and `silenceInTest`, which come back to `end` later. Callers see new
 * messages by asking `post test/sync` again with the last id they know. Jobs can outlive the state
 * they began with, so they read the memory anew and check message ids before they act.
 */
import type { z } from 'zod'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { TestContent, TestMessage, testQuestion } from '@/contract/robotTests'
import { ServiceError } from '@/contract/serviceError'
import { languageCode } from '@/contract/visitorLanguages'
import { InTurn } from '@/programs/inTurn'
import { answers } from '../../area'
import { job } from '@/cloud/ground/jobs/job'
import { languageBy, leastTelling } from '@/cloud/language/languages/learnt'
import type { Desk, Office } from '../../office'
import { robotOf } from '../aiEmployees/robots'
import type { Store } from '@/cloud/ground/store/store'
import { answer, breakSilence, greet, type Next, type Turn, type Visitor } from './answer'
import { offeredIn } from './choosing'
import { handoverDue } from './handingOver'
import { canJudge, judge } from './models/judging'
import { forget, keepInMind, newMemory, remember } from './memory'
import { attempted } from './order'
import { afterWriting, beforeAnswer, isTalking, paced } from './live/pacing'
import type { Reply } from './replies'
import { questionsFor } from './live/suggesting'
import { canWrite, saidInTest, written } from './models/writing'

/**
 * One key for both the memory and the `about` of jobs: robot 7 gives `test-7`. Looking up,
 * cancelling and forgetting work only as long as all of them use this same key.
 */
const talkOf = (robotid: number) => `test-${robotid}`

interface Row extends TestMessage {
  id: number
}

/**
 * `after` is exclusive, and the default 0 gives the whole transcript, as ids begin at 1. Order by
 * id is the order in which messages were added.
 */
const messagesOf = (store: Store, robotid: number, after = 0) =>
  store
    .statement('SELECT * FROM robot_test_messages WHERE robotid = ? AND id > ? ORDER BY id')
    .all(robotid, after) as Row[]

/**
 * Rows come from `SELECT *`, so they are cut down here to the fields that callers may see.
 */
const shown = (rows: readonly Row[]): TestMessage[] =>
  rows.map(({ msgtype, clientmsgid, content }) => ({ msgtype, clientmsgid, content }))

function add(store: Store, robotid: number, message: TestMessage): number {
  return store.run(store.query.insertInto('robot_test_messages').values({ robotid, ...message })).id
}

function say(store: Store, robotid: number, msgtype: number, replies: readonly Reply[]): void {
  for (const { contenttype, content, extra } of replies) {
    const isHot = msgtype === msgType.autoreply && contenttype === contentType.txtlist
    // Greetings get a mark in place of their own `extra`: `hot` for a list of questions,
    // `prologue` for anything else. Other messages keep the `extra` of the reply.
    const marks = msgtype === msgType.autoreply ? (isHot ? { hot: 1 } : { prologue: 1 }) : extra
    // `extra` is JSON text inside a content that is itself turned into JSON, so readers have to
    // parse twice.
    const said = { ...content, contenttype, ...(marks && { extra: JSON.stringify(marks) }) }
    add(store, robotid, { msgtype, clientmsgid: '', content: JSON.stringify(said) })
  }
}

function begin(store: Store, robotid: number): void {
  forget(store, talkOf(robotid))
  store.statement('DELETE FROM robot_test_messages WHERE robotid = ?').run(robotid)
  const greeting = greet(store, robotid)
  // The new memory starts with what the greeting offered, so that the first message can refer to
  // it.
  keepInMind(store, talkOf(robotid), { ...newMemory(), ...offeredIn(greeting) })
  say(store, robotid, msgType.autoreply, greeting)
}

function demand(desk: Desk, robotid: number): void {
  if (!robotOf(desk, robotid)) throw new ServiceError('data_error')
}

/** What a test says of a turn, and who would go on. */
interface Ending extends Pick<Turn, 'silence' | 'replies' | 'memory'> {
  next?: Pick<Next, 'to'>
}

/**
 * Ids are `AUTOINCREMENT` and never given out again, so a question that is gone means that its
 * test was begun anew, even if new messages have come since.
 */
const isThere = ({ store }: Office, question: number) =>
  store.statement('SELECT 1 FROM robot_test_messages WHERE id = ?').get(question) !== undefined

const inOrder = new InTurn()

export const writingInTest = job<{ robotid: number; question: number; turn: Turn }>({
  name: 'robot writes in its test',
  atOnce: 5,
  async work(office, { robotid, question, turn }, { signal, finish }) {
    const { store } = office
    const said = saidInTest(store, robotid, question)
    const thought = written(office, turn.replies, said, signal, remember(store, talkOf(robotid)))
    // `written` was called before this, so the writing is already under way while earlier messages
    // of the same robot are finished. Only what follows from it waits its turn.
    await inOrder.run(robotid, async () => {
      const attempt = await thought
      finish(() => {
        // A test that was begun anew meanwhile gets no late answer.
        if (!isThere(office, question)) return
        const talk = talkOf(robotid)
        // The memory is read again here, because other messages may have changed it since the
        // writing began.
        const then = attempted(store, robotid, turn, attempt, remember(store, talk), nobody(office, robotid))
        keepInMind(store, talk, then.memory)
        // A failed attempt can lead to another resort that needs writing too. Its turn carries
        // `tried`, so the next round goes on behind it: after a miss at 1 the search starts at 2.
        if (canWrite(office, then.replies))
          office.jobs.add(writingInTest, { robotid, question, turn: then }, { about: talk })
        else end(office, robotid, then)
      })
    })
  },
})

export const judgingInTest = job<{ robotid: number; question: number; heard: string; isTaken?: boolean }>({
  name: 'robot judges in its test',
  atOnce: 5,
  async work(office, { robotid, question, heard, isTaken }, { signal, finish }) {
    const { store, jobs } = office
    const said = saidInTest(store, robotid, question)
    const { rule, isContact } = await judge(office, { robotid }, heard, said, signal)
    finish(() => {
      if (!rule || !isThere(office, question)) return
      const memory = remember(store, talkOf(robotid))
      // Only a contact left in answer to the flow lets the test go on. Every other rule that
      // applies hands over to agents at once.
      if (!isTaken || !isContact) return end(office, robotid, { replies: [], memory, next: { to: 'agents' } })
      keepInMind(store, talkOf(robotid), { ...memory, isPromised: true })
      // The promise is already in memory, so a writing that is still open will come upon it in its
      // own `end`. Without one, an empty turn is ended here just to see whether the handover is
      // due.
      if (!jobs.isOpen(writingInTest, talkOf(robotid))) end(office, robotid, { replies: [], memory })
    })
  },
})

const openIn = ({ jobs }: Pick<Office, 'jobs'>, robotid: number) => jobs.open(speakingInTest, talkOf(robotid))

const askedIn = (store: Store, robotid: number) =>
  messagesOf(store, robotid).filter(({ msgtype }) => msgtype === msgType.visitormsg)

const lastAsked = (store: Store, robotid: number) => askedIn(store, robotid).at(-1)?.id ?? 0

/** The language that a visitor of the website would have who had written the same. */
function languageIn(store: Store, robotid: number): string | undefined {
  const texts = askedIn(store, robotid).map(({ content }) => (JSON.parse(content) as TestContent).content)
  // The first text that is long enough decides, not the latest, so later messages don't change the
  // choice once there is one.
  const telling = texts.find((text) => text.length >= leastTelling(store))
  const language = languageBy(store, telling ?? '', accessway.web)
  return language && languageCode(language)
}

/**
 * Says what is answered, with its pauses; `own` is what is just being said. Who would go on with a visitor is only told: the
 * test itself goes on.
 */
function end(office: Office, robotid: number, turn: Ending, own = 0): void {
  const { store, jobs, clock } = office
  const open = openIn(office, robotid).map(({ turn }) => turn)
  // A new answer first brings out what `beforeAnswer` picks from the turns still waiting. The
  // waiting jobs are then cancelled, or they would say the same again.
  const rest = own ? [] : beforeAnswer(open, turn)
  if (rest.length) jobs.cancel(speakingInTest, talkOf(robotid))
  const { now, later } = paced(turn.replies)
  say(store, robotid, msgType.robotmsg, [...rest.flatMap(({ replies }) => replies), ...now])
  if (later) {
    const { after, replies } = later
    // `silence` and `next` travel along in the turn and are dealt with only when its last part is
    // said. `after` holds the last question, by which the job can tell whether something was
    // written meanwhile.
    const waiting = { robotid, turn: { ...turn, replies }, after: lastAsked(store, robotid) }
    const order = { after, about: talkOf(robotid) }
    return jobs.add(speakingInTest, { ...waiting, due: clock.now().getTime() + after }, order)
  }
  const { next: decided, silence } = turn
  // A promised handover waits until nothing else is left to say. With two turns open and `own` at
  // 1, 2 <= 1 fails and the promise stays for the later one; with one open it is looked at now.
  const isPromised = open.length - rest.length <= own
  const promised = isPromised ? handoverDue(store, robotid, remember(store, talkOf(robotid))) : undefined
  // A turn that itself leads to agents comes first, then the promised handover, then whatever else
  // the turn decided.
  const next = decided?.to === 'agents' ? decided : (promised ?? decided)
  if (silence) {
    // Taken after the replies were stored, so the id is that of the last one. A message added
    // later, even the note about `next` below, makes the silence job do nothing.
    const waiting = { robotid, target: silence.target, after: messagesOf(store, robotid).at(-1)?.id ?? 0 }
    jobs.add(silenceInTest, waiting, { after: silence.seconds * 1_000, about: talkOf(robotid) })
  }
  if (!next) return
  jobs.cancel(speakingInTest, talkOf(robotid))
  forget(store, talkOf(robotid))
  const content = { content: '', contenttype: contentType.txt, extra: JSON.stringify({ next: next.to }) }
  add(store, robotid, { msgtype: msgType.robotmsg, clientmsgid: '', content: JSON.stringify(content) })
}

/** Goes on with what was to be said a little later. */
export const speakingInTest = job<{ robotid: number; turn: Ending; after: number; due: number }>({
  name: 'robot speaks later in its test',
  change(office, { robotid, turn, after }) {
    const { store } = office
    const hasWritten = lastAsked(store, robotid) !== after
    const rest = hasWritten ? afterWriting(turn, remember(store, talkOf(robotid))) : turn
    // The 1 stands for this job's own turn, which `end` must neither bring out again nor count as
    // something still waiting.
    end(office, robotid, rest, 1)
  },
})

/** Goes on with a flow when whoever tests it says nothing. */
export const silenceInTest = job<{ robotid: number; target: string; after: number }>({
  name: 'robot after silence in its test',
  change(office, { robotid, target, after }) {
    const { store } = office
    if (messagesOf(store, robotid).at(-1)?.id !== after) return
    const talk = talkOf(robotid)
    const turn = breakSilence(store, robotid, target, remember(store, talk), nobody(office, robotid))
    keepInMind(store, talk, turn.memory)
    end(office, robotid, turn)
  },
})

/** No field is known, and what a flow would do stays undone. */
function nobody(office: Office, robotid: number): Visitor {
  const { store, clock } = office
  const open = openIn(office, robotid).map(({ turn }) => turn)
  return {
    now: clock.now(),
    visitor: {},
    fields: {},
    lng: languageIn(store, robotid),
    isTalking: isTalking(open, remember(store, talkOf(robotid))),
  }
}

function ask(desk: Desk, { robotid, clientmsgid, content, extra = '{}' }: z.output<typeof testQuestion>) {
  const { store } = desk
  const said = JSON.stringify({ content, contenttype: contentType.txt })
  // Stored before the answer is sought, because `nobody` works out the language from the stored
  // messages, this one included.
  const id = add(store, robotid, { msgtype: msgType.visitormsg, clientmsgid, content: said })
  const { faqid } = JSON.parse(extra) as { faqid?: string }
  // A missing, unreadable or zero `faqid` becomes undefined, while "12" becomes 12.
  const asked = { text: content, contenttype: contentType.txt, faqid: Number(faqid) || undefined }
  const turn = answer(store, robotid, asked, remember(store, talkOf(robotid)), nobody(desk, robotid))
  // Must come before `end`, which reads the memory again for a promise and forgets it when someone
  // else would go on. Kept afterwards, the old memory would come back.
  keepInMind(store, talkOf(robotid), turn.memory)
  if (turn.heard && !turn.next && canJudge(desk, { robotid }))
    desk.jobs.add(judgingInTest, { robotid, question: id, heard: turn.heard, isTaken: turn.isTaken })
  // While an earlier answer is still being written, this one takes the same way even if it needs
  // no writing. Otherwise it would be said before the earlier one.
  const isBehind = desk.jobs.isOpen(writingInTest, talkOf(robotid))
  if (isBehind || canWrite(desk, turn.replies))
    desk.jobs.add(writingInTest, { robotid, question: id, turn }, { about: talkOf(robotid) })
  else end(desk, robotid, turn)
  return { msgid: String(id) }
}

/** Test chats: what an AI employee would say to visitors, without any visitor. */
export const testOperations = answers('hostRobotFlow', {
  'post test/start': (desk, { robotid }) =>
    desk.store.write(() => {
      demand(desk, robotid)
      // As long as nobody has written it shows the greeting as it is now.
      const hasWritten = messagesOf(desk.store, robotid).some(({ msgtype }) => msgtype === msgType.visitormsg)
      if (!hasWritten) begin(desk.store, robotid)
      return { seqid: messagesOf(desk.store, robotid).at(-1)?.id ?? 0 }
    }),

  'post test/message': ({ store }, { robotid }) => ({ msgs: shown(messagesOf(store, robotid)) }),

  'post test/sync'(desk, { robotid, seqid }) {
    const rows = messagesOf(desk.store, robotid, seqid)
    const [next] = openIn(desk, robotid)
    // Milliseconds until the next part is due, never below 0: due at 12,000 and asked at 11,500
    // gives 500. It is undefined when nothing waits.
    const after = next && Math.max(0, next.due - desk.clock.now().getTime())
    // Without new rows the caller gets its own `seqid` back, so its place in the transcript is not
    // lost.
    return { seqid: rows.at(-1)?.id ?? seqid, msgs: shown(rows), after }
  },

  'post test/send': (desk, question) =>
    desk.store.write(() => {
      demand(desk, question.robotid)
      return ask(desk, question)
    }),

  'post test/recquestions'({ store }, { robotid, question }) {
    return questionsFor(store, robotid, question).map(({ id, question: text }) => ({ id: String(id), text }))
  },

  'post test/restart': (desk, { robotid }) =>
    desk.store.write(() => {
      demand(desk, robotid)
      // Parts still waiting would otherwise be said into the emptied test. Writing that is under
      // way may finish, but finds its question gone. The greeting comes with the next `post
      // test/start`.
      desk.jobs.cancel(speakingInTest, talkOf(robotid))
      forget(desk.store, talkOf(robotid))
      desk.store.statement('DELETE FROM robot_test_messages WHERE robotid = ?').run(robotid)
    }),
})
