import type { Store } from '../store/store'
import { counted, type Group } from './counted'
import { byAnybody, type AgentFigure, type Answering, type Occasion } from './definitions'
import { asked, listed, type Wanted } from './wanted'

/**
 * Which conversations count for an agent: those they received before anybody else, all they took part in, or those in
 * which nobody else did.
 */
export type Basis = 'first' | 'part' | 'alone'

export interface AgentsWanted extends Wanted {
  basis: Basis
  /** Agents and AI employees, whose ids never meet; everybody without any. */
  people: readonly number[]
}

const theirs: Record<Basis, string> = {
  first: 'p.agentid = c.receiver',
  part: '1',
  alone: 'p.agentid = c.receiver AND c.parts = 1',
}

/**
 * In an agent's row the answers, invitations and their times are the agent's own, and so is what was said where several
 * have taken part; for an AI employee "agent" means the AI employee. Whether a conversation that counts for one of them
 * alone was answered is the same for all reports, whoever did it, and so is how long the visitor waited for the first answer.
 */
function ownPart(basis: Basis): Answering {
  return {
    said: basis === 'part' ? 'p.said' : 'iif(p.agenttype, p.said, c.ocount)',
    answers: basis === 'part' ? 'p.said' : byAnybody.answers,
    firstspan: basis === 'part' ? 'p.firstspan' : 'iif(p.agenttype, p.firstspan, c.firstspan)',
    responses: 'p.responses',
    responsespan: 'p.responsespan',
    invites: 'p.invites',
  }
}

/** A rating belongs to whoever was rated, and a handover to both sides, whoever received the visitor. */
function groupOf(on: Occasion, { basis, people }: AgentsWanted): Group {
  const key = on === 'ratings' ? 'c.rated' : 'p.agentid'
  const isTheirs = people.length ? `${key} IN ${listed('people')}` : `${key} > 0`
  if (on === 'handovers') return { key, where: isTheirs }
  if (on === 'ratings') return { key, where: basis === 'alone' ? `${isTheirs} AND c.parts = 1` : isTheirs }
  const join = 'JOIN counted_parts p ON p.chat = c.id'
  return { key, join, where: `${isTheirs} AND ${theirs[basis]}`, answering: ownPart(basis) }
}

/** A row for each agent and AI employee for whom something counts. */
export function countByAgent<Name extends AgentFigure>(
  store: Store,
  figures: readonly Name[],
  wanted: AgentsWanted,
): (Record<Name, number> & { agentid: number })[] {
  const { where, values } = asked(store, wanted)
  const rows = counted(figures, where, (on) => groupOf(on, wanted))
  return store
    .statement(`SELECT key AS agentid, ${figures.join(', ')} FROM (${rows}) ORDER BY key`)
    .all({ ...values, people: JSON.stringify(wanted.people) }) as (Record<Name, number> & {
    agentid: number
  })[]
}
