import { operatorStatus } from '@/contract/enums'
import type { Store } from '@/cloud/ground/store/store'
import { periodsOf, type Period } from './periods'

/** A time in which an agent's state stayed the same, in milliseconds. */
export interface Stretch {
  agentid: number
  status: number
  begin: number
  end: number
}

export interface Times {
  begin: number
  end: number
  /** Everybody without any. */
  agents?: readonly number[]
}

/** One that began before the period can reach into it. */
const STRETCHES = `SELECT s.agentid, s.status, s.since, s.until FROM agents a JOIN agent_states s
  ON s.agentid = a.id AND s.since < @end AND s.since >= coalesce((
    SELECT max(since) FROM agent_states WHERE agentid = a.id AND since < @begin
  ), @begin)
  WHERE @agents = '[]' OR a.id IN (SELECT value FROM json_each(@agents)) ORDER BY s.agentid, s.since, s.id`

/** What agents did when, cut to the period; what lasts ends `now`. */
export function stretchesOf(store: Store, { begin, end, agents = [] }: Times, now: number): Stretch[] {
  const rows = store.statement(STRETCHES).all({ begin, end, agents: JSON.stringify(agents) }) as {
    agentid: number
    status: number
    since: number
    until: number | null
  }[]
  return rows
    .map(({ agentid, status, since, until }) => ({
      agentid,
      status,
      begin: Math.max(since, begin),
      end: Math.min(until ?? now, end),
    }))
    .filter((stretch) => stretch.end > stretch.begin)
}

/** In whole seconds. Who is signed in is in one of the four states. */
export interface Spans {
  signedIn: number
  online: number
  busy: number
  away: number
  hidden: number
}

const names = {
  [operatorStatus.online]: 'online',
  [operatorStatus.busy]: 'busy',
  [operatorStatus.leave]: 'away',
  [operatorStatus.hide]: 'hidden',
} as const

export function spansOf(stretches: readonly Stretch[]): Spans {
  const spans = { signedIn: 0, online: 0, busy: 0, away: 0, hidden: 0 }
  for (const { status, begin, end } of stretches) {
    const name = names[status as keyof typeof names]
    const span = Math.round((end - begin) / 1_000)
    spans[name] += span
    spans.signedIn += span
  }
  return spans
}

/** How long each agent was in which state. */
export function agentTimes(store: Store, times: Times, now: number): Map<number, Spans> {
  const byAgent = new Map<number, Stretch[]>()
  for (const stretch of stretchesOf(store, times, now)) {
    const known = byAgent.get(stretch.agentid)
    if (known) known.push(stretch)
    else byAgent.set(stretch.agentid, [stretch])
  }
  return new Map([...byAgent].map(([agentid, stretches]) => [agentid, spansOf(stretches)]))
}

/** The days of one agent, each with its stretches cut at midnight, the oldest first. */
export function agentDays(
  store: Store,
  agentid: number,
  { begin, end }: Times,
  now: number,
): (Period & { spans: Spans; stretches: Stretch[] })[] {
  const all = stretchesOf(store, { begin, end, agents: [agentid] }, now)
  return periodsOf({ begin, end }, 'day').map((day) => {
    const stretches = all
      .filter((stretch) => stretch.begin < day.end && stretch.end > day.begin)
      .map((stretch) => ({
        ...stretch,
        begin: Math.max(stretch.begin, day.begin),
        end: Math.min(stretch.end, day.end),
      }))
    return { ...day, spans: spansOf(stretches), stretches }
  })
}
