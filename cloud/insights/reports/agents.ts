import { receptionBasis, type ServiceReport } from '@/contract/reports/query'
import { countByAgent, type AgentsWanted, type Basis } from '@/cloud/conversations/figures/byAgent'
import type { AgentFigure } from '@/cloud/conversations/figures/definitions'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'

const bases: Record<ServiceReport['wltype'], Basis> = {
  [receptionBasis.first]: 'first',
  [receptionBasis.any]: 'part',
  [receptionBasis.alone]: 'alone',
}

/** What a report on agents counts, from its period, chips and basis. */
export const wantedOfAgents = ({ wltype, wloprids, robotids, ...query }: ServiceReport): AgentsWanted => ({
  ...wantedBy(query),
  basis: bases[wltype],
  people: [...(wloprids ?? []), ...(robotids ?? [])].map(Number),
})

interface Person {
  operatorid: number
  /** 0 for AI employees. */
  groupid: number
}

const EVERYBODY = `SELECT id AS operatorid, groupid, deleted AS gone, 0 AS robot FROM agents
  UNION ALL SELECT id, 0, 0, 1 FROM robots ORDER BY robot, operatorid`

/**
 * Everybody who is asked for, or all, in the order of the company's lists, AI employees last. Who has left the company is
 * there as long as something `counts` for them.
 */
export function peopleIn(store: Store, people: readonly number[], counts: ReadonlySet<number>): Person[] {
  const rows = store.statement(EVERYBODY).all() as (Person & { gone: number })[]
  const listed = new Set(rows.map(({ operatorid }) => operatorid))
  const isAsked = (id: number) => !people.length || people.includes(id)
  const removed = [...counts].filter((id) => !listed.has(id) && isAsked(id))
  return [
    ...rows.filter(({ operatorid, gone }) => isAsked(operatorid) && (!gone || counts.has(operatorid))),
    ...removed.map((operatorid) => ({ operatorid, groupid: 0 })),
  ].map(({ operatorid, groupid }) => ({ operatorid, groupid }))
}

/**
 * A row for each agent and AI employee who is asked for, also where there is nothing to count; `present` are those for whom
 * something else counts.
 */
export function countAgents<Name extends AgentFigure>(
  store: Store,
  figures: readonly Name[],
  wanted: AgentsWanted,
  present: Iterable<number> = [],
): (Person & Record<Name, number>)[] {
  const counted = new Map(countByAgent(store, figures, wanted).map((row) => [row.agentid, row]))
  const nothing = Object.fromEntries(figures.map((name) => [name, 0])) as Record<Name, number>
  return peopleIn(store, wanted.people, new Set([...counted.keys(), ...present])).map((person) => ({
    ...(counted.get(person.operatorid) ?? nothing),
    ...person,
  }))
}

/** Whole seconds for each conversation. */
export const perChat = (sum: number, chats: number): number => (chats ? Math.floor(sum / chats) : 0)
