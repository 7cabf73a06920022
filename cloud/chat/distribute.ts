import { operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../office'
import type { LiveSession } from './liveSessions'

/**
 * Picks the agent for a new conversation: online, below the own limit, the one who last served the visitor
 * first, then whoever serves the fewest. Nobody when all are busy or away: the visitor then waits.
 */
export function chooseAgent({ store, chat }: Office, session: LiveSession): number | undefined {
  const serving = new Map<number, number>()
  for (const { status, currentoperatortype, currentoperatorid } of chat.live.all()) {
    if (status !== visitorStatus.chat || currentoperatortype !== 0) continue
    serving.set(currentoperatorid, (serving.get(currentoperatorid) ?? 0) + 1)
  }
  const load = (id: number) => serving.get(id) ?? 0
  const free = store
    .all(
      store.query
        .selectFrom('agents')
        .select(['id', 'maxreception'])
        .where('status', '=', operatorStatus.online)
        .where('deleted', '=', 0)
        .orderBy('id'),
    )
    .filter(({ id, maxreception }) => load(id) < maxreception)
  const known = free.find(({ id }) => id === session.lastchatoid && session.lastchatotype === 0)
  return (known ?? free.sort((a, b) => load(a.id) - load(b.id))[0])?.id
}
