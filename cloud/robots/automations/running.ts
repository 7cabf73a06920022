import type { AutomationNode, MessageSettings } from '@/contract/flows/automations'
import { isWebChannel } from '@/contract/channelRules'
import type { AutomationNodeType } from '@/contract/flows/automationShapes'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { end, endAndKeep } from '@/cloud/conversations/chat/acts/end'
import { inviteScore, mayInvite } from '@/cloud/conversations/chat/acts/score'
import { tagSession } from '@/cloud/conversations/chat/acts/tag'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { hasTakenLeave } from '@/cloud/conversations/chat/turn/unanswered'
import { tagVisitor } from '@/cloud/crm/customers/tags'
import { isHeld } from '@/cloud/conversations/dialogueRules/ending'
import { tagEach } from '../flows/tagging'
import { job } from '@/cloud/ground/jobs/job'
import { leftIn } from '@/cloud/crm/leaveMessages/recording'
import type { Office } from '../../office'
import { assignAgents } from './assigning'
import { automationsInUse } from './inUse'
import { formerProgress, isSeenTo, isUntouched, progressOf, type Progress } from './progress'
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
  /** How far the conversation was when a silence set it off, or else when it began to wait. */
  before?: Progress
  /** Whose silence set it off. */
  isAgentSilent?: boolean
  isVisitorSilent?: boolean
  /** What earlier versions kept in place of `before`. */
  silentAfter?: number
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

const isOver = ({ sessionid, endtime }: LiveSession, run: Run) => endtime > 0 || sessionid !== run.sessionid

/** The conversation; after its end also the next one, while the company alone has written there, as to many at once. */
function sessionOf({ chat }: Office, { visitorid, sessionid, isAfter }: Run): LiveSession | undefined {
  const session = chat.live.get(visitorid)
  if (!session || session.sessionid === sessionid) return session
  const { lastsid, accessway, requesttime, vcount, unserved } = session
  const isSilent = !isWebChannel(accessway) && !requesttime && !vcount && !unserved
  return isAfter && lastsid === sessionid && isSilent ? session : undefined
}

type Act = (office: Office, session: LiveSession, settings: Settings, run: Run) => OtherWay | void

/** What nodes do, by their types. The way begins behind the trigger, and `running` itself waits. */
const acts: Record<Exclude<AutomationNodeType, 'start' | 'trigger' | 'delaywaiting'>, Act> = {
  message: (office, session, settings, run) =>
    isOutOfPlace(office, session, run) ? unasked(settings) : sendMessages(office, session, settings, run),
  condition: (_office, session, settings) => ({ to: branchFor(session, settings) }),
  assignagent(office, session, settings, { before, isAgentSilent, isVisitorSilent }) {
    if (before && (isAgentSilent || isVisitorSilent) && isSeenTo(session, before)) return undefined
    const way = assignAgents(office, session, settings, isAgentSilent)
    // Who has it by that is nobody else.
    const { currentoperatorid, currentoperatortype } = session
    if (before) Object.assign(before, { currentoperatorid, currentoperatortype })
    return way
  },
  invitescore(office, session) {
    if (mayInvite(office, session)) inviteScore(office, session, SERVICE)
  },
  addcustomertags(office, { visitorid }, settings) {
    tagEach(office, tagsIn(settings), (id) => tagVisitor(office, visitorid, SERVICE, id))
  },
  adddialoguetags(office, _session, settings, { visitorid, sessionid }) {
    tagEach(office, tagsIn(settings), (id) => tagSession(office, { visitorid, sessionid }, SERVICE, id))
  },
  enddialogue(office, session, _settings, { before = session }) {
    if (isUntouched(session, before)) endAndKeep(office, session, () => end(office, session, SERVICE))
  },
}

/**
 * Nobody is asked whether they are still there, or for patience, once that silence is over or who has had their last word, and
 * nothing at all whose question was left.
 */
const isOutOfPlace = (office: Office, session: LiveSession, run: Run): boolean =>
  isBroken(session, run) ||
  ((run.isVisitorSilent || run.isAgentSilent) && hasTakenLeave(office, run)) ||
  ((run.isVisitorSilent || isOver(session, run)) && leftIn(office, session)?.status === 0)

/** Whether who was silent has spoken since. */
function isBroken(session: LiveSession, { before, isAgentSilent, isVisitorSilent }: Run): boolean {
  if (!before) return false
  return isVisitorSilent
    ? session.vcount > before.vcount
    : isAgentSilent === true && isSeenTo(session, before)
}

/** Where the way goes on behind a message that isn't sent: an answer to its buttons never comes. */
const unasked = ({ feedbacks = [] }: MessageSettings): OtherWay | undefined =>
  feedbacks.length ? { to: null } : undefined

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
      const session = sessionOf(office, run)
      if (!node || !session || session.isblack) return
      if (run.isAfter === false && session.endtime) return
      run.before ??= formerProgress(session, run)
      next = node.target
      const delay = node.type === 'delaywaiting' && delayOf(node.data)
      if (delay) {
        const order = { after: delay, about: run.sessionid }
        const { before = progressOf(session) } = run
        const isAfter = isOver(session, run)
        const waiting = { ...run, before, steps: steps + 1, isAfter, waited: delay }
        if (next) office.jobs.add(running, { ...waiting, node: next }, order)
        return
      }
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
        if (way?.isAsked) awaitAnswer(office, run.visitorid, run.flowid, node.id)
      })
      if (error) office.log.error(`automation ${run.flowid}`, error)
    }
  },
})
