import type { ServiceErrorName } from '@/contract/serviceError'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { findAgent } from './agents'
import { ask } from './asking'
import { isCrowded } from './crowds'
import { routingOrder, type Place, type PlaceKind } from './order'
import type { Decision } from './step'
import { takeTurn } from './turns'

export type Outcome =
  | { to: 'agent'; agentid: number }
  | { to: 'robot'; robotid: number }
  | { to: 'wait' }
  | { to: 'leaveMessage' }
  | { to: 'refuse'; error: ServiceErrorName }

interface Limits {
  /** Agents for whom it is false are passed over. */
  mayTake?: (agentid: number) => boolean
  /** Nobody gets the conversation yet, so nobody has had their turn. */
  isTrial?: boolean
}
interface Asked extends Limits {
  kinds: readonly PlaceKind[]
}

/**
 * Asks all steps in their order who serves the visitor; without any answer the visitor waits. The agent it names has had
 * their turn with it.
 */
export function route(office: Office, session: LiveSession, { kinds, ...limits }: Asked): Outcome {
  for (const [place, kind] of Object.entries(routingOrder) as [Place, PlaceKind][]) {
    if (!kinds.includes(kind)) continue
    for (const steps of office.chat.routing) {
      for (const decision of steps[place] ? ask(office, session, place, steps[place]) : []) {
        const outcome = outcomeOf(office, session, decision, limits)
        if (outcome) return outcome
      }
    }
  }
  return { to: 'wait' }
}

/** What becomes of a decision now; nothing when none of the agents meant is free and that was left open. */
export function outcomeOf(
  office: Office,
  session: LiveSession,
  decision: Decision,
  { mayTake, isTrial }: Limits = {},
): Outcome | undefined {
  if (decision.to !== 'agents') return decision
  const agentid = findAgent(office, decision, mayTake)
  if (!agentid || isCrowded(office, session)) return decision.otherwise && { to: decision.otherwise }
  if (!isTrial) takeTurn(office, decision, agentid)
  return { to: 'agent', agentid }
}
