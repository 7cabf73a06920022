/*
 * Picks the agent who is to get a conversation. Loads are counted afresh from the live
 * conversations on each call, joined with the online agents from the store, and narrowed to those
 * wanted who have room; `findAgent` then chooses among them.
 */
import { operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../../office'
import type { ToAgents } from './step'

/** How many conversations an agent serves now. */
export function agentLoads({ chat }: Office): (agentid: number) => number {
  const loads = new Map<number, number>()
  for (const { status, currentoperatortype, currentoperatorid } of chat.live.all()) {
    // Waiting visitors, and conversations whose operator type isn't 0, take up nobody's room.
    if (status !== visitorStatus.chat || currentoperatortype !== 0) continue
    loads.set(currentoperatorid, (loads.get(currentoperatorid) ?? 0) + 1)
  }
  return (agentid) => loads.get(agentid) ?? 0
}

interface FreeAgent {
  id: number
  groupid: number
  load: number
}

const ONLINE = `SELECT id, groupid, maxreception FROM agents
  WHERE status = ${operatorStatus.online} AND deleted = 0 ORDER BY id`

/** Who of those meant can take a conversation now. */
function freeAgents(office: Office, { agents, groups, beyondLimit }: ToAgents): FreeAgent[] {
  const load = agentLoads(office)
  const online = office.store.statement(ONLINE).all() as {
    id: number
    groupid: number
    maxreception: number
  }[]
  // With neither list given everybody is meant, otherwise a match in one is enough. An empty list
  // counts as given and matches nobody.
  const isMeant = (id: number, groupid: number) =>
    (!agents && !groups) || agents?.includes(id) || groups?.includes(groupid)
  return online
    .filter(({ id, groupid }) => isMeant(id, groupid))
    .map(({ id, groupid, maxreception }) => ({ id, groupid, load: load(id), maxreception }))
    .filter((agent) => beyondLimit || agent.load < agent.maxreception)
}

/** The basic scheme: whose turn it is among those who are free. */
const whoseTurn = (free: readonly FreeAgent[]): FreeAgent | undefined =>
  free.toSorted((a, b) => a.load - b.load)[0]

export function findAgent(
  office: Office,
  wanted: ToAgents,
  mayTake: (agentid: number) => boolean = () => true,
): number | undefined {
  const free = freeAgents(office, wanted).filter(({ id }) => mayTake(id))
  // With `inOrder` the first free agent in the caller's order wins, whatever their load.
  // Otherwise, or if none of them is free, the least loaded is taken; equal loads go to the lowest
  // id, as the query sorts by id and the sort is stable.
  const first = wanted.inOrder && wanted.agents?.find((id) => free.some((agent) => agent.id === id))
  return first || whoseTurn(free)?.id
}
