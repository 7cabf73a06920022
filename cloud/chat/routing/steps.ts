import type { RoutingSteps } from './step'

const LAST_AGENT = `SELECT lastchatoid AS id FROM sessions
  WHERE visitorid = ? AND lastchatotype = 0 AND lastchatoid > 0 ORDER BY createtime DESC LIMIT 1`

/** Returning visitors go to the agent they know, all others to whoever is free, and the rest waits. */
export const chatSteps: RoutingSteps = {
  lastAgent({ store }, { visitorid, lastchatoid, lastchatotype }) {
    if (!lastchatoid) return undefined
    if (lastchatotype === 0) return { to: 'agents', agents: [lastchatoid] }
    const known = store.statement(LAST_AGENT).get(visitorid) as { id: number } | undefined
    return known && { to: 'agents', agents: [known.id] }
  },
  everybody: () => ({ to: 'agents' }),
  queue: () => ({ to: 'wait' }),
}
