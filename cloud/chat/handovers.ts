import type { Office } from '../office'
import { stillThere } from './routing/agents'
import type { Decision, RoutingStep } from './routing/step'

// Whom an AI employee has handed over stays with the agents beyond the conversation: until one of them has taken it,
// or settled what was left, or the visit on the website ends.

type Held = Pick<Office, 'store'>

/** `to`: the agents for whom the visitor is meant, and what happens while none of them is free. */
export const keepHandover = ({ store }: Held, visitorid: string, to?: Decision): void =>
  void store
    .statement('INSERT OR REPLACE INTO handovers (visitorid, decision) VALUES (?, ?)')
    .run(visitorid, to ? JSON.stringify(to) : '')

export const forgetHandover = ({ store }: Held, visitorid: string): void =>
  void store.statement('DELETE FROM handovers WHERE visitorid = ?').run(visitorid)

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
