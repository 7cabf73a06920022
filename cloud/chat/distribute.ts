import { operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../office'
import type { LiveSession } from './liveSessions'

/** How many conversations an agent serves now. */
export function agentLoads({ chat }: Office): (agentid: number) => number {
  const loads = new Map<number, number>()
  for (const { status, currentoperatortype, currentoperatorid } of chat.live.all()) {
    if (status !== visitorStatus.chat || currentoperatortype !== 0) continue
    loads.set(currentoperatorid, (loads.get(currentoperatorid) ?? 0) + 1)
  }
  return (agentid) => loads.get(agentid) ?? 0
}

/**
 * Picks the agent for a new conversation: online, below the own limit, the one who last served the visitor
 * first, then whoever serves the fewest. Nobody when all are busy or away: the visitor then waits.
 */
export function chooseAgent(
  office: Office,
  session: LiveSession,
  mayTake: (agentid: number) => boolean = () => true,
): number | undefined {
  const { store } = office
  const load = agentLoads(office)
  const free = store
    .all(
      store.query
        .selectFrom('agents')
        .select(['id', 'maxreception'])
        .where('status', '=', operatorStatus.online)
        .where('deleted', '=', 0)
        .orderBy('id'),
    )
    .filter(({ id, maxreception }) => load(id) < maxreception && mayTake(id))
  const known = free.find(({ id }) => id === session.lastchatoid && session.lastchatotype === 0)
  return (known ?? free.sort((a, b) => load(a.id) - load(b.id))[0])?.id
}
