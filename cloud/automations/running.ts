import type { AutomationNode } from '@/contract/flows/automations'
import type { AutomationNodeType } from '@/contract/flows/automationShapes'
import { SERVICE } from '../chat/acts/by'
import { end } from '../chat/acts/end'
import { inviteScore, mayInvite } from '../chat/acts/score'
import { tagSession } from '../chat/acts/tag'
import type { LiveSession } from '../chat/liveSessions'
import { tagVisitor } from '../customers/tags'
import { hasTakenLeave } from '../chat/unanswered'
import { endByRule, isHeld } from '../dialogueRules/ending'
import { tagEach } from '../flows/tagging'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { assignAgents } from './assigning'
import { automationsInUse } from './inUse'
import { awaitAnswer } from './questions'
import { sendMessages } from './sending'
import { branchFor } from './triggers'

/** An automation on its way through a conversation. */
export interface Run {
  flowid: number
  /** Where it goes on. */
  node: string
  visitorid: string
  sessionid: string
  steps: number
  /** Where it waits: whether the conversation was over by then. Its end ends what waits in it. */
  isAfter?: boolean
  /** How long it waited last. */
  waited?: number
  /** How far the conversation was when it began to wait, or when a silence set it off. */
  before?: Progress
  /** The silence of an agent set it off. */
  isAgentSilent?: boolean
  isVisitorSilent?: boolean
}

/** Rings that wait at each turn end some time too. */
const MOST_STEPS = 200

type Settings = AutomationNode['data']

const tagsIn = ({ tags = [] }: Settings) => (tags as { id: number }[]).map(({ id }) => id)

/** Where the way goes on when it isn't behind a node's plain output; nowhere without a node. */
export interface OtherWay {
  to?: string | null
  /** The visitor decides, by an answer. */
  isAsked?: boolean
}

/** Who has a conversation, and how much agents and the visitor have said. */
type Progress = Pick<LiveSession, 'currentoperatorid' | 'ocount' | 'vcount'>

export const progressOf = ({ currentoperatorid, ocount, vcount }: LiveSession): Progress => ({
  currentoperatorid,
  ocount,
  vcount,
})

/** Whether an agent has spoken since; what ends a conversation also leaves it to whoever has got it from others. */
const isSeenTo = (type: string, session: LiveSession, before: Progress = session): boolean =>
  session.ocount !== before.ocount ||
  (type === 'enddialogue' && session.currentoperatorid !== before.currentoperatorid)

type Act = (office: Office, session: LiveSession, settings: Settings, run: Run) => OtherWay | void

/** What nodes do, by their types. The way begins behind the trigger, and `running` itself waits. */
const acts: Record<Exclude<AutomationNodeType, 'start' | 'trigger' | 'delaywaiting'>, Act> = {
  message: sendMessages,
  condition: (_office, session, settings) => ({ to: branchFor(session, settings) }),
  assignagent: (office, session, settings, { isAgentSilent }) =>
    assignAgents(office, session, settings, isAgentSilent),
  invitescore(office, session) {
    if (mayInvite(office, session)) inviteScore(office, session, SERVICE)
  },
  addcustomertags(office, { visitorid }, settings) {
    tagEach(office, tagsIn(settings), (id) => tagVisitor(office, visitorid, SERVICE, id))
  },
  adddialoguetags(office, { visitorid, sessionid }, settings) {
    tagEach(office, tagsIn(settings), (id) => tagSession(office, { visitorid, sessionid }, SERVICE, id))
  },
  enddialogue(office, session, _settings, { before = session }) {
    if (session.vcount === before.vcount) endByRule(office, session, () => end(office, session, SERVICE))
  },
}

/** These take a conversation from its agent. */
const leaving: readonly string[] = ['assignagent', 'enddialogue'] satisfies (keyof typeof acts)[]

/** Milliseconds of "1:30:0". */
function delayOf({ delay = '' }: Settings): number {
  const [hours = 0, minutes = 0, seconds = 0] = String(delay).split(':').map(Number)
  return ((hours * 60 + minutes) * 60 + seconds) * 1_000 || 0
}

/**
 * Goes on until the way ends, waits, or comes back to where it was. Whatever was drawn or switched off meanwhile counts from
 * then on.
 */
export const running = job<Run>({
  name: 'automation',
  change(office, run) {
    const nodes = automationsInUse(office).get(run.flowid)?.nodes
    const passed = new Set<string>()
    let next: string | null | undefined = run.node
    for (let { steps } = run; next && !passed.has(next) && steps < MOST_STEPS; steps++) {
      passed.add(next)
      const node: AutomationNode | undefined = nodes?.get(next)
      const session = office.chat.live.get(run.visitorid)
      if (!node || session?.sessionid !== run.sessionid || session.isblack) return
      if (run.isAfter === false && session.endtime) return
      next = node.target
      const delay = node.type === 'delaywaiting' && delayOf(node.data)
      if (delay) {
        const order = { after: delay, about: run.sessionid }
        const { before = progressOf(session) } = run
        const isAfter = session.endtime > 0
        const waiting = { ...run, before, steps: steps + 1, isAfter, waited: delay }
        if (next) office.jobs.add(running, { ...waiting, node: next }, order)
        return
      }
      // The way goes on, but whoever sees to the conversation by now keeps it.
      if (leaving.includes(node.type) && isSeenTo(node.type, session, run.before)) continue
      if (node.type === 'message' && run.isVisitorSilent && hasTakenLeave(office, run.sessionid)) continue
      // While the lines of all agents are broken nobody could say anything: it waits as long once more.
      if (run.waited && leaving.includes(node.type) && isHeld(office, session)) {
        const order = { after: run.waited, about: run.sessionid }
        office.jobs.add(running, { ...run, node: node.id, steps: steps + 1 }, order)
        return
      }
      // What fails is no reason to leave out all that follows.
      const error = office.store.attempt(() => {
        // Stored automations can hold nodes of other kinds.
        const act = (acts as Partial<Record<string, Act>>)[node.type]
        const way = act?.(office, session, node.data, { ...run, node: node.id })
        if (way) next = way.to
        // Whom it has chosen itself is no reason to stop.
        if (node.type === 'assignagent' && run.before)
          run.before = { ...run.before, currentoperatorid: session.currentoperatorid }
        if (way?.isAsked) awaitAnswer(office, run.visitorid, run.flowid, node.id)
      })
      if (error) office.log.error(`automation ${run.flowid}`, error)
    }
  },
})
