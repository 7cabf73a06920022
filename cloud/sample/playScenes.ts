/*
 * Turns scripted conversations into stored rows and live sessions by running the service's own
 * chat functions at moments in the past. Each scene becomes a flat list of timed steps, the steps
 * of all scenes passed in are merged by time, and each runs with an office whose clock stands at
 * its moment. The steps of one scene share a visitor id made beforehand and mostly look the live
 * session up when they run. So the times alone decide whether a step finds the session, agent or
 * question that it relies on.
 */
import { idsIn } from '@/cloud/ground/idsIn'
import { accessway, msgType } from '@/contract/enums'
import type { Track } from '@/contract/message'
import { defaultWidget } from '@/cloud/channels/accounts/accounts'
import { assign, assignRobot } from '@/cloud/conversations/chat/acts/assign'
import { agent, robot } from '@/cloud/conversations/chat/acts/by'
import { end as endChat } from '@/cloud/conversations/chat/acts/end'
import { joinQueue } from '@/cloud/conversations/chat/acts/request'
import { answered } from '@/cloud/conversations/chat/turn/turn'
import { inviteScore } from '@/cloud/conversations/chat/acts/score'
import { transfer } from '@/cloud/conversations/chat/acts/transfer'
import type { Chat } from '@/cloud/conversations/chat/chat'
import { forVisitor } from '@/cloud/conversations/chat/messages/forVisitor'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { addMessage } from '@/cloud/conversations/chat/messages/messages'
import type { RoutingSteps } from '@/cloud/conversations/chat/routing/step'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import {
  visitorLeaves,
  visitorRates,
  visitorReads,
  visitorWrites,
} from '@/cloud/conversations/chat/visitorActions'
import { beginVisit, currentSession, newId } from '@/cloud/conversations/chat/visitors/visits'
import { keepAsCustomer } from '@/cloud/crm/customers/records'
import { Events } from '../events'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../office'
import { recordAnswers, recordHandover } from '@/cloud/robots/analysis/record'
import { saidContent } from './saidContent'
import type { StoredFile } from './sampleFiles'
import type { Line, Scene, Talk } from './scene'

const MINUTE = 60_000

/** Something that happened at a time, done the way it happens in the running service. */
interface Step {
  /**
   * Milliseconds since the epoch. Fractions only put steps in order: `new Date` cuts them off, so
   * that begin + 0.5 and begin + 0.6 both read as begin on the clock.
   */
  time: number
  run(office: Office): void
}

/** Plays sample conversations one step after the other, with the clock set to when each happened. */
export function playScenes(office: Office, files: Map<string, StoredFile>, scenes: readonly Scene[]): void {
  // Read once, so that all scenes count their minutes back from the same moment.
  const now = office.clock.now().getTime()
  // Nobody is there any more who could be answered; then there were agents to wait for.
  const events = new Events(office.store, office.log)
  // Whoever asks is told to wait, which leaves it to the steps of the scene to say who takes the
  // conversation.
  const routing: RoutingSteps[] = [{ queue: () => ({ to: 'wait' }) }]
  // Inherits from the real chat and covers up only `routing`, so that the sessions begun here are
  // in the same `live` list that the caller sees.
  const chat = Object.create(office.chat, { routing: { value: routing } }) as Chat
  const steps = scenes.flatMap((scene) => sceneSteps(scene, files, now))
  // The sort is stable: steps of the same time stay in the order in which `sceneSteps` lists them,
  // and at least one pair depends on that.
  for (const { time, run } of steps.sort((a, b) => a.time - b.time)) {
    run({ ...office, chat, events, clock: { ...office.clock, now: () => new Date(time) } })
  }
}

function sceneSteps(scene: Scene, files: Map<string, StoredFile>, now: number): Step[] {
  const visitorid = newId()
  const {
    looks,
    talks: [opening],
  } = scene
  // With `looks` at 30, the visitor first shows up 30 minutes before now; without it, when the
  // first talk begins. In that case the arrival and the opening of the page both fall on first -
  // 1, and the visitor's row is still there in time because `arrival` comes first in the list.
  const first = now - (looks ?? opening!.ago) * MINUTE
  const arrival: Step = { time: first - 1, run: (office) => addVisitor(office, visitorid, scene) }
  const talks = scene.talks.flatMap((talk) => talkSteps(talk, visitorid, files, now - talk.ago * MINUTE))
  const look: Step = {
    time: first,
    run(office) {
      arrive(office, visitorid, opening!.visit!)
      // Only the leaving gets the later clock, so that the look lasts three minutes although it is
      // played as one step.
      const clock = { ...office.clock, now: () => new Date(first + 3 * MINUTE) }
      visitorLeaves({ ...office, clock }, visitorid)
    },
  }
  return [arrival, ...(looks ? [look] : []), ...talks]
}

function addVisitor(office: Office, visitorid: string, { visitor, tags, customer, talks }: Scene): void {
  const { store, clock } = office
  const { query } = store
  const createtime = clock.now().getTime()
  // Kept as ids with commas between them, such as "3,7", and as an empty string without tags. A
  // name that isn't in the table throws in `idOf`.
  const tagids = tags.map((name) => idOf(office, 'customer_tags', name)).join(',')
  const widget = visitor.accessway === accessway.web ? defaultWidget(store) : undefined
  // What customers of platforms begin is counted as it happens.
  const visittimes = widget ? talks.length - 1 : 0
  const times = { firstvisittime: createtime, visittimes }
  // The later spreads win: what the scene says of the visitor replaces the widget's values and the
  // counted times. An undefined widget adds nothing.
  const facts = { visitorid, tagids, ...times, ...widget, ...visitor }
  store.run(query.insertInto('visitors').values(facts as VisitorTable))
  // Without customer details or tags, the person stays a mere visitor and gets no customer record.
  if (!customer && !tags.length) return
  for (const tagid of idsIn(tagids))
    recordFact(office, 'customer_tag_uses', idOf(office, 'agents', agentOf(talks[0]!)), { visitorid, tagid })
  // Whom an AI employee received is nobody's yet.
  const isRobots = talks[0]!.by === 'robot'
  keepAsCustomer(office, visitorid, isRobots ? robot(1) : agent(idOf(office, 'agents', agentOf(talks[0]!))))
  // An update of a row that isn't there changes nothing, so this has to come after
  // `keepAsCustomer`.
  if (customer) store.run(query.updateTable('customers').set(customer).where('visitorid', '=', visitorid))
}

/**
 * Gives the name of a human agent where one is required: talks of the robot, and those nobody has
 * taken, count as the admin's.
 */
const agentOf = ({ by = 'admin' }: Talk) => (by === 'robot' ? 'admin' : by)

/**
 * Around `begin` the order is: visit at -1, joining a finished talk at -0.5, first line at 0,
 * joining an open one at 0.5, tags at 0.6, handover at 0.7, and a second line of the same minute
 * at 1. Whoever adds a step has to pick a time that fits between these.
 */
function talkSteps(talk: Talk, visitorid: string, files: Map<string, StoredFile>, begin: number): Step[] {
  const { by, from, visit, lines, tags = [], summary = '', ends, rating } = talk
  // One minute after the last line: with lines at minutes 0, 2 and 5, the talk ends at minute 6. A
  // talk needs at least one line.
  const last = begin + (lines.at(-1)![0] + 1) * MINUTE
  const live = (office: Office) => office.chat.live.get(visitorid)!
  const steps: Step[] = lines.map((line, index) => ({
    // Lines of the same minute follow each other.
    time: begin + line[0] * MINUTE + index,
    run: (office) => say(office, visitorid, line, files),
  }))
  if (visit) steps.unshift({ time: begin - 1, run: (office) => arrive(office, visitorid, visit) })
  // Who asked long ago never waited: whoever is there now mustn't get them.
  if (by && ends)
    steps.unshift({
      time: begin - 0.5,
      // The first to receive the visitor is whoever later hands them on, if there is such a
      // person.
      run: (office) => join(office, currentSession(office, visitorid), from ?? by),
    })
  else if (by) steps.push({ time: begin + 0.5, run: (office) => join(office, live(office), by) })
  else steps.push({ time: begin + 0.5, run: (office) => wait(office, live(office)) })
  steps.push({
    time: begin + 0.6,
    run(office) {
      const stagids = tags.map((name) => idOf(office, 'session_tags', name)).join(',')
      office.chat.live.changeSession(live(office), { stagids, summary })
    },
  })
  // Comes after the first line, so that `handOn` can find the question that the visitor asked with
  // it.
  if (from && by) steps.push({ time: begin + 0.7, run: (office) => handOn(office, live(office), from, by) })
  // Who ends a conversation asks how it was.
  if (rating && by && ends === 'agent')
    steps.push({
      time: last - 1,
      // One millisecond before the end, as it needs the session while that is still live. The
      // rating itself follows one millisecond after the end.
      run: (office) => inviteScore(office, live(office), speaker(office, agentOf(talk))),
    })
  if (ends && by) steps.push({ time: last, run: (office) => end(office, visitorid, ends, agentOf(talk)) })
  if (rating)
    steps.push({ time: last + 1, run: (office) => void visitorRates(office, visitorid, rating, newId()) })
  return steps
}

/** A web visitor opens the page that the conversation is then about. */
function arrive(office: Office, visitorid: string, visit: NonNullable<Talk['visit']>): void {
  const session = beginVisit(office, visitorid, visit)
  const { pageurl = '', pagetitle = '', pagerefer = '', chatpage = '', chatpagetitle = '' } = visit
  const createtime = office.clock.now().getTime()
  const tracks: Track[] = [{ pageurl, pagetitle, pagerefer, createtime }]
  // Somebody who asks from another page than the one they entered by leaves a second track,
  // without a referrer and at the same time.
  if (chatpage !== pageurl) {
    tracks.push({ pageurl: chatpage, pagetitle: chatpagetitle, pagerefer: '', createtime })
  }
  for (const track of tracks) {
    addMessage(office, session, { msgtype: msgType.trackmsg, content: JSON.stringify(track) })
  }
}

function join(office: Office, session: LiveSession, by: string): void {
  if (by === 'robot') return assignRobot(office, session, 1)
  assign(office, session, idOf(office, 'agents', by), { event: 'operatoracceptchat' })
}

const speaker = (office: Office, name: string) =>
  name === 'robot' ? robot(1) : agent(idOf(office, 'agents', name))

function handOn(office: Office, session: LiveSession, from: string, to: string): void {
  const by = speaker(office, from)
  const { sessionid } = session
  // When the robot hands over, the visitor's last question is recorded with an empty list of
  // answers, and then the handover itself, both before the session changes hands.
  if (by.type === 1) {
    recordAnswers(office, session, {
      robotid: by.id,
      questionid: lastQuestion(office, sessionid),
      answers: [],
    })
    recordHandover(office, sessionid)
  }
  transfer(office, session, by, speaker(office, to))
}

/** No agent has signed in yet, so that nobody could have waited. */
function wait(office: Office, session: LiveSession): void {
  // Sets the time of the request from the step's clock before the session joins the queue, so that
  // the wait counts from then.
  office.chat.live.changeSession(session, { requesttime: office.clock.now().getTime(), unserved: 0 })
  joinQueue(office, session)
}

function say(office: Office, visitorid: string, [, who, said]: Line, files: Map<string, StoredFile>): void {
  const { chat } = office
  // The first line of a talk may come before there is a session; it is then treated as one from
  // the web.
  const channel = chat.live.get(visitorid)?.accessway ?? accessway.web
  const content = saidContent(office, files, channel, said)
  if (who === 'visitor') {
    const { seqid } = visitorWrites(office, visitorid, { ...content, clientmsgid: newId() })
    // The visitor has read everything up to their own message as soon as they send it.
    return visitorReads(office, visitorid, seqid)
  }
  // An agent or the robot can't open a conversation: a visit or a visitor's line has to have made
  // the session before.
  const session = chat.live.get(visitorid)!
  const isRobot = who === 'robot'
  const sender = isRobot ? 1 : idOf(office, 'agents', who)
  const msgtype = isRobot ? msgType.robotmsg : msgType.operatormsg
  const message = addMessage(office, session, { ...content, msgtype, sender, clientmsgid: newId() })
  if (isRobot) {
    const questionid = lastQuestion(office, session.sessionid)
    // Ties the answer to the visitor's latest message so far, so lines have to be played in their
    // order.
    recordAnswers(office, session, { robotid: sender, questionid, answers: [message] })
  }
  // What `forVisitor` turns down is stored as a message but doesn't count as an answer.
  if (forVisitor(message)) answered(office, session, isRobot ? robot(sender) : agent(sender))
  chat.live.changeSession(session, { unread: 0 })
}

function lastQuestion({ store }: Office, sessionid: string): number {
  const sql = `SELECT MAX(id) AS id FROM messages WHERE sessionid = ? AND msgtype = ${msgType.visitormsg}`
  // `MAX` returns one row even when nothing matches, with null in it, which becomes 0.
  return (store.statement(sql).get(sessionid) as { id: number | null }).id ?? 0
}

function end(office: Office, visitorid: string, ends: 'agent' | 'visitor', by: string): void {
  const session = office.chat.live.get(visitorid)!
  if (ends === 'agent') endChat(office, session, agent(idOf(office, 'agents', by)))
  // Runs for both kinds of ending: when the agent ends the talk, the visitor leaves right after.
  visitorLeaves(office, visitorid)
}

const names = { agents: 'operatorname', customer_tags: 'name', session_tags: 'name' } as const

/**
 * Names of tables and columns can't be bound as parameters, so they come from the fixed list
 * above; only the looked-up name is bound. A name that isn't found throws, so that no row is
 * written with a missing id.
 */
function idOf({ store }: Office, table: keyof typeof names, name: string): number {
  const row = store.statement(`SELECT id FROM ${table} WHERE ${names[table]} = ?`).get(name)
  if (!row) throw new Error(`The sample company has no "${name}"`)
  return (row as { id: number }).id
}
