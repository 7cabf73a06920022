/*
 * Starts automations when a visitor opens a window or writes, or when a conversation ends. Each of
 * these handlers passes setOff a function that picks one trigger per automation, and setOff adds a
 * job for its branch; the nodes themselves aren't run here. Firings that must not repeat are noted
 * through isNew: those about a conversation go when it ends, those of opened windows can be
 * cleared after an hour.
 */
import { triggerType, type Trigger } from '@/contract/flows/automations'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isShutOut } from '@/cloud/conversations/chat/routing/asking'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { automationsInUse, type Automation } from './inUse'
import { progressOf } from './progress'
import { dropQuestions, onlyPressed, takeAnswer } from './questions'
import { running, type Run } from './running'
import { answersBy, isFor, speaksAt, triggerBy } from './triggers'

const HOUR = 3_600_000

/**
 * Gets the triggers of one automation and returns the one to follow, or undefined to leave it
 * alone. It may write, as isNew does, so setOff calls it only after isFor: a visitor who isn't
 * meant leaves no row.
 */
type Choose = (triggers: readonly Trigger[], flowid: number, automation: Automation) => Trigger | undefined

/** Begins every automation that is meant for the visitor, on the branch of the trigger that is chosen. */
export function setOff(
  office: Office,
  session: LiveSession | undefined,
  choose: Choose,
  automations: Iterable<[number, Automation]> = automationsInUse(office),
): void {
  if (!session || session.isblack || session.accessway === accessway.colleague) return
  for (const [flowid, automation] of automations) {
    // One with odd settings keeps none of the others back.
    const error = office.store.attempt(() => {
      if (!isFor(session, automation)) return
      const { target, type } = choose(automation.triggers, flowid, automation) ?? {}
      const isAgentSilent = type === triggerType.agentSilent
      const isVisitorSilent = type === triggerType.visitorSilent
      // Taken when the silence sets the run off, since the job itself runs later.
      const before = isAgentSilent || isVisitorSilent ? progressOf(session) : undefined
      if (target) begin(office, session, { flowid, node: target, before, isAgentSilent, isVisitorSilent })
    })
    if (error) office.log.error(`automation ${flowid}`, error)
  }
}

/**
 * The job holds ids rather than the session, which may have changed by the time it runs.
 */
const begin = (
  office: Office,
  { visitorid, sessionid }: LiveSession,
  way: Pick<Run, 'flowid' | 'node' | 'before' | 'isAgentSilent' | 'isVisitorSilent'>,
) => office.jobs.add(running, { ...way, visitorid, sessionid, steps: 0 }, { about: sessionid })

interface Once {
  about: string
  silence?: number
  until?: number
}

/** Remembers what sets an automation off; false when the same did before. */
export function isNew({ store }: Office, flowid: number, { key, limit }: Trigger, once: Once): boolean {
  const { about, silence = 0, until = 0 } = once
  const before = store
    .statement('SELECT silence FROM automation_firings WHERE about = ? AND flowid = ? AND trigger = ?')
    .get(about, flowid, key) as { silence: number } | undefined
  // With a limit any earlier firing is enough to refuse. Without one the silence decides: a row
  // with 2 refuses 2, while 3 passes and replaces the row, as the key is about, flowid and
  // trigger.
  if (before && (limit || before.silence === silence)) return false
  store
    .statement('INSERT OR REPLACE INTO automation_firings VALUES (?, ?, ?, ?, ?)')
    .run(flowid, key, about, silence, until)
  return true
}

/** Whoever talks already needs no welcome. */
const isTalking = ({ status, vcount }: LiveSession) =>
  vcount > 0 && (status === visitorStatus.chat || status === visitorStatus.wait)

/** Once within an hour, however often the visitor looks in. Whoever may not write could answer nothing. */
export function opened(office: Office, { visitorid }: ChatEvents['opened']): void {
  const session = office.chat.live.get(visitorid)
  if (!session || isShutOut(office, session) || isTalking(session)) return
  const until = office.clock.now().getTime() + HOUR
  // Rows that are past their hour go first; otherwise isNew would still find them and refuse, as
  // both have silence 0.
  forgetOpened(office)
  setOff(office, session, (triggers, flowid) =>
    triggers.find(
      (trigger) =>
        trigger.type === triggerType.opened && isNew(office, flowid, trigger, { about: visitorid, until }),
    ),
  )
}

export function forgetOpened({ store, clock }: Office): void {
  // From 1 on, so that rows with 0 stay until their conversation ends.
  store.statement('DELETE FROM automation_firings WHERE until BETWEEN 1 AND ?').run(clock.now().getTime())
}

export function written(office: Office, { visitorid, by, ...heard }: EventTypes['asked']): void {
  const message = heard.original ?? heard.message
  const session = office.chat.live.get(visitorid)
  if (!session) return
  const answered = takeAnswer(office, session, message)
  // The pressed button goes on in its own automation, past isFor and the choice of a trigger. The
  // other automations still get their turn below.
  if (answered?.target) begin(office, session, { flowid: answered.flowid, node: answered.target })
  const isAnswered = by !== undefined && by !== 'automation'
  setOff(office, session, (triggers, flowid, automation) => {
    // Whoever answers it doesn't set it off anew.
    const trigger = flowid === answered?.flowid ? undefined : triggerBy(triggers, session, message)
    // The reply behind a template's button says all that there is to say. Tags and agents still follow.
    if (by === 'template' && speaksAt(office, session, automation, trigger?.target)) return undefined
    // Where something other than an automation has answered already, this holds back just the
    // keyword ways that lead to a message. A way that only adds tags still begins.
    return isAnswered && answersBy(office, session, automation, trigger) ? undefined : trigger
  })
}

const endings = new Map<number, number>([
  [msgType.operatorclosechat, triggerType.endedByAgent],
  [msgType.systemclosechat, triggerType.endedByService],
  [msgType.offlineclosechat, triggerType.endedByService],
])

export function ended(office: Office, { visitorid, sessionid, endtype }: ChatEvents['ended']): void {
  // Rows of opened windows are about the visitor instead, so this leaves them until their hour is
  // over.
  office.store.statement('DELETE FROM automation_firings WHERE about = ?').run(sessionid)
  const session = office.chat.live.get(visitorid)
  // Who only answered "Was that all?" isn't asked the same again.
  const asked = session && onlyPressed(office, session)
  dropQuestions(office, visitorid)
  const ending = endings.get(endtype)
  // Firings and questions are cleared at each end, but only the three types in the map set
  // something off.
  if (!ending) return
  setOff(office, session, (triggers, flowid) =>
    flowid === asked ? undefined : triggers.find(({ type }) => type === ending),
  )
}
