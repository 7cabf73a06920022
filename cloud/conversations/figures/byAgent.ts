import type { Store } from '@/cloud/ground/store/store'
import { counted, type Group } from './counted'
import { byAnybody, type AgentFigure, type Answering, type Occasion } from './definitions'
import { asked, listed, type Wanted } from './wanted'

/**
 * Which conversations count for an agent: those they received before any other agent, all they took part in, or those in
 * which nobody else did. For an AI employee the first are those that came to it before anybody else.
 */
export type Basis = 'first' | 'part' | 'alone'

export interface AgentsWanted extends Wanted {
  basis: Basis
  /** Agents and AI employees, whose ids never meet; everybody without any. */
  people: readonly number[]
}

const theirs: Record<Basis, string> = {
  first: 'p.agentid IN (c.receiver, c.firstagent)',
  part: '1',
  alone: 'p.agentid = c.receiver AND c.parts = 1',
}

/**
 * In an agent's row the answers, invitations and their times are the agent's own, and so is what was said where several
 * have taken part; for an AI employee "agent" means the AI employee. Whether a conversation that counts for the first of them
 * was answered is the same for all reports, whoever did it, and so is since when the visitor waited. An AI employee has its
 * own times, and keeps what it answered before it handed the visitor over.
 */
function ownPart(basis: Basis): Answering {
  const isPart = basis === 'part'
  const allAnswers = `${byAnybody.answers} + p.said`
  return {
    said: isPart ? 'p.said' : 'iif(p.agenttype, p.said, c.ocount)',
    answers: isPart ? 'p.said' : allAnswers,
    allAnswers,
    firstspan: isPart ? 'p.firstspan' : 'iif(p.agenttype, p.firstspan, c.firstspan)',
    responses: 'p.responses',
    responsespan: isPart ? 'p.responsespan' : 'iif(p.agenttype, p.responsespan, p.waitspan)',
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
