import { randomInt } from 'node:crypto'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { ToAgents } from './step'

interface FreeAgent {
  id: number
  /** In the agents' order. */
  place: number
  load: number
}

/** Each group, and each choice of a rule, takes its own turns. */
const amongWhom = ({ agents = [], groups = [] }: ToAgents) => JSON.stringify([agents, groups])

/** Who of the free agents, given in their order, gets the next conversation. */
export function whoseTurn<Agent extends FreeAgent>(
  { store }: Office,
  wanted: ToAgents,
  free: readonly Agent[],
  placeOf: (agentid: number) => number,
): Agent | undefined {
  if (free.length < 2) return free[0]
  const scheme = wanted.scheme ?? readSetting(store, 'allotbasescheme')
  if (scheme === 1) return free[0]
  if (scheme === 3) return free[randomInt(free.length)]
  const last = store.statement('SELECT agentid FROM last_turns WHERE among = ?').get(amongWhom(wanted)) as
    { agentid: number } | undefined
  const lastPlace = last ? placeOf(last.agentid) : -1
  const inTurn = [...free.filter(({ place }) => place > lastPlace), ...free]
  return scheme === 2 ? inTurn.toSorted((a, b) => a.load - b.load)[0] : inTurn[0]
}

/** The agent has had their turn. */
export function takeTurn({ store }: Office, wanted: ToAgents, agentid: number): void {
  if (wanted.agents?.length === 1 && !wanted.groups?.length) return
  store
    .statement('INSERT OR REPLACE INTO last_turns (among, agentid) VALUES (?, ?)')
    .run(amongWhom(wanted), agentid)
}
