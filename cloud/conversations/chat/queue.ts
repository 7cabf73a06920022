import { operatorStatus, visitorStatus } from '@/contract/enums'
import { isCutOff, isSomebodyThere, lastExpected, lastLeft } from '@/cloud/company/agents/outage'
import { anyoneToCome } from '@/cloud/company/agents/status'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { spanSince } from '@/cloud/ground/clock'
import type { LongWork } from '@/cloud/ground/longWork'
import { assign, assignRobot } from './acts/assign'
import { SERVICE } from './acts/by'
import { end } from './acts/end'
import { giveUp } from './acts/giveUp'
import type { LiveSession } from './liveSessions'
import { findAgent } from './routing/agents'
import { isShutOut } from './routing/asking'
import type { PlaceKind } from './routing/order'
import { hasItsShare } from './routing/crowds'
import { route } from './routing/route'
import type { RoutingSteps } from './routing/step'

/** Those who wait, the longest wait first. */
export const waitingOnes = ({ chat }: Office): LiveSession[] =>
  chat.live
    .all()
    .filter(({ status }) => status === visitorStatus.wait)
    .sort((a, b) => a.requesttime - b.requesttime)

/** Visitors wait where somebody will come for them, and not more of them than the company wants. */
export function mayJoinQueue(office: Office, session: LiveSession): boolean {
  const { enable, limit } = readSetting(office.store, 'queueset')
  const waiting = waitingOnes(office)
  const left = limit + 1 - waiting.length
  return enable === 1 && anyoneToCome(office) && left > 0 && !hasItsShare(session, waiting, left)
}

export const queueSteps: RoutingSteps = {
  queue: (office, session) => (mayJoinQueue(office, session) ? { to: 'wait' } : undefined),
}

/** Agents whose line breaks or who start their program anew are back by then. */
const TIME_TO_RETURN = 60_000

/** Until when visitors were let wait for somebody, if nobody has come since and the service has run for long enough to know. */
function desertedSince(office: Office): number | undefined {
  if (isSomebodyThere(office) || isCutOff(office)) return undefined
  return spanSince(office.clock, lastLeft(office)) < TIME_TO_RETURN ? undefined : lastExpected(office)
}

/** The agent whom the customer belongs to is there, and gets conversations. */
const OWNER_IS_THERE = `SELECT 1 FROM customers c JOIN agents a ON a.id = c.owneroid
  WHERE c.visitorid = ? AND a.status = ${operatorStatus.online} AND a.maxreception > 0 AND a.deleted = 0`

/**
 * Gives those who wait to the agents who have room, or to their own agent beyond it. Agents can take them over before.
 * Whoever may no longer write leaves the queue, and so does who has an answer by now, as from a work order. Once everybody has
 * gone home they are served like those who come only then. In a new company nobody has come yet: its first customers wait for
 * whoever signs in.
 */
export function* servingQueue(office: Office): LongWork {
  const waiting = waitingOnes(office)
  if (!waiting.length) return
  let gone = desertedSince(office)
  const isProtected = readSetting(office.store, 'allotprotect') === 1
  let hasRoom = true
  for (const session of waiting) {
    if (session.status !== visitorStatus.wait) continue
    if (isShutOut(office, session)) {
      end(office, session, SERVICE)
      yield
      continue
    }
    hasRoom &&= findAgent(office, { to: 'agents' }) !== undefined
    const isOver = gone !== undefined && session.requesttime <= gone
    const kinds: readonly PlaceKind[] = isOver ? ['robots', 'agents', 'rest'] : ['agents']
    const isAwaited = () => office.store.statement(OWNER_IS_THERE).get(session.visitorid) !== undefined
    const mayBeServed = hasRoom || isOver || (isProtected && isAwaited())
    const isAnswered = !session.waitsince && (session.accepttime > 0 || session.vcount > 0)
    if (!mayBeServed && !isAnswered) continue
    office.store.write(() => {
      const outcome = mayBeServed ? route(office, session, { kinds }) : undefined
      if (outcome?.to === 'agent') assign(office, session, outcome.agentid, { event: 'operatoracceptchat' })
      else if (outcome?.to === 'robot') assignRobot(office, session, outcome.robotid)
      else if (isAnswered) end(office, session, SERVICE)
      else if (outcome?.to === 'leaveMessage') giveUp(office, session)
    })
    yield
    gone = desertedSince(office)
  }
}

/** The same before somebody else comes in. */
export const serveQueue = (office: Office): void => void [...servingQueue(office)]
