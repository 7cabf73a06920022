import { operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { isShutOut } from './asking'
import type { ToAgents } from './step'
import { whoseTurn } from './turns'

const LOOK_AGAIN = 5_000
const looked = new WeakMap<LiveSession, { at: number; isMute: boolean }>()

/** Whether the visitor may no longer write. Loads are counted all the time, and addresses and rules take theirs to look at. */
function isMute(office: Office, session: LiveSession): boolean {
  if (session.isblack) return true
  const at = office.clock.now().getTime()
  const known = looked.get(session)
  if (known && Math.abs(at - known.at) < LOOK_AGAIN) return known.isMute
  const isMute = isShutOut(office, session)
  looked.set(session, { at, isMute })
  return isMute
}

/** How many conversations an agent serves now. With whom is blocked there is nothing to do. */
export function agentLoads(office: Office): (agentid: number) => number {
  const loads = new Map<number, number>()
  for (const session of office.chat.live.all()) {
    const { status, currentoperatortype, currentoperatorid } = session
    if (status !== visitorStatus.chat || currentoperatortype !== 0 || isMute(office, session)) continue
    loads.set(currentoperatorid, (loads.get(currentoperatorid) ?? 0) + 1)
  }
  return (agentid) => loads.get(agentid) ?? 0
}

/** Those of the agents whom a rule or flow names who haven't left the company since. */
export const stillThere = ({ store }: Pick<Office, 'store'>, agents: readonly number[]): number[] =>
  agents.filter((id) => store.statement('SELECT 1 FROM agents WHERE id = ? AND deleted = 0').get(id))

interface StoredAgent {
  id: number
  groupids: string
  status: number
  maxreception: number
}

const IN_ORDER = `SELECT id, groupids, status, maxreception FROM agents WHERE deleted = 0
  ORDER BY seq, moved DESC, id`

const isMeant = ({ agents, groups }: ToAgents, { id, groupids }: StoredAgent) =>
  (!agents && !groups) ||
  agents?.includes(id) ||
  (!!groups?.length &&
    (JSON.parse(groupids) as (number | string)[]).some((gid) => groups.includes(Number(gid))))

/** Whether an agent is one of those meant. */
export function isAmong({ store }: Office, wanted: ToAgents, agentid: number): boolean {
  const agent = store.statement('SELECT * FROM agents WHERE id = ? AND deleted = 0').get(agentid)
  return agent !== undefined && isMeant(wanted, agent as StoredAgent)
}

/** Who of those meant gets a conversation now. */
export function findAgent(
  office: Office,
  wanted: ToAgents,
  mayTake: (agentid: number) => boolean = () => true,
): number | undefined {
  const load = agentLoads(office)
  const agents = office.store.statement(IN_ORDER).all() as StoredAgent[]
  const order = wanted.scheme === undefined ? agents.map(({ id }) => id) : (wanted.agents ?? [])
  const placeOf = (agentid: number) => order.indexOf(agentid)
  const free = agents
    .map((agent) => ({ ...agent, place: placeOf(agent.id), load: load(agent.id) }))
    .filter((agent) => agent.status === operatorStatus.online && isMeant(wanted, agent) && mayTake(agent.id))
    .filter((agent) => wanted.beyondLimit || agent.load < agent.maxreception)
    .toSorted((a, b) => a.place - b.place)
  return whoseTurn(office, wanted, free, placeOf)?.id
}
