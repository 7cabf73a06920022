import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { stillThere } from './agents'
import type { Decision, RoutingStep } from './step'

// Whom an AI employee has handed over stays with the agents beyond the conversation: until one of them has taken it,
// or settled what was left, or the visit on the website ends. Who has left nothing begins anew with the next conversation.

type Held = Pick<Office, 'store'>

/** `to`: the agents for whom the visitor is meant, and what happens while none of them is free. */
export const keepHandover = ({ store }: Held, visitorid: string, to?: Decision): void =>
  void store
    .statement('INSERT OR REPLACE INTO handovers (visitorid, decision) VALUES (?, ?)')
    .run(visitorid, to ? JSON.stringify(to) : '')

export const forgetHandover = ({ store }: Held, visitorid: string): void =>
  void store.statement('DELETE FROM handovers WHERE visitorid = ?').run(visitorid)

const SETTLED = `DELETE FROM handovers AS h WHERE visitorid = ?
  AND NOT EXISTS (SELECT 1 FROM leave_messages l WHERE l.visitorid = h.visitorid AND l.status = 0)`

/** With the next conversation all begins anew, unless nobody has answered yet what was left. */
export const forgetFormerHandover = ({ store }: Held, { visitorid, unserved }: LiveSession): void => {
  if (!unserved) store.statement(SETTLED).run(visitorid)
}

const decisionFor = ({ store }: Held, visitorid: string) =>
  store.statement('SELECT decision FROM handovers WHERE visitorid = ?').pluck().get(visitorid) as
    string | undefined

/** Whether the visitor waits for a person, so that AI employees pass them over. */
export const isHandedOver = (office: Held, visitorid: string): boolean =>
  decisionFor(office, visitorid) !== undefined

export const toThoseMeant: RoutingStep = (office, { visitorid }) => {
  const stored = decisionFor(office, visitorid)
  const decision = stored ? (JSON.parse(stored) as Decision) : undefined
  // Nobody waits for agents who have all left the company.
  const isInVain = decision?.to === 'agents' && decision.agents && !stillThere(office, decision.agents).length
  return isInVain ? undefined : decision
}
