/*
 * Counts today's figures from the store for an overview, an hourly trend and a page of agents.
 * Each function takes the present time as an argument and derives the day's bounds from it with
 * wholeDays, so none reads a clock. With a reader, the overview first counts the conversations
 * that agent took part in and then replaces some figures by the agent's own. Figures of the
 * present moment are left out of the return types, and the caller adds them.
 */
import type { AgentWork, AgentWorkQuery, HourPoint, Overview } from '@/contract/monitoring'
import { countByAgent } from '@/cloud/conversations/figures/byAgent'
import { chatTrend, countChats } from '@/cloud/conversations/figures/chats'
import { wholeDays } from '@/cloud/conversations/figures/periods'
import { agentTimes } from '@/cloud/conversations/figures/presence'
import type { Store } from '@/cloud/ground/store/store'

/** Today until `now`; with a `reader`, only what that agent took part in. */
export interface Today {
  now: number
  /**
   * Left out for those who see the figures of all.
   */
  reader?: number
}

/** What somebody did themselves, where several took part. */
const ownFigures = [
  'valid',
  'invitations',
  'ratings',
  'satisfied',
  'averageResponse',
  'averageFirstResponse',
] as const
/**
 * The own figures are counted here as well: without a reader these are the final values, with one
 * they are replaced below.
 */
const figures = ['visitors', 'newVisitors', 'chats', 'missed', 'leads', ...ownFigures] as const

/** What has come together since midnight. */
export function dayOverview(
  store: Store,
  { now, reader }: Today,
): Omit<Overview, 'dtime' | 'opnum' | 'chatnum' | 'waitnum'> {
  const day = wholeDays(now, now)
  const counted = countChats(store, figures, { ...day, reader })
  if (reader) {
    // An agent for whom nothing counts may have no row. Zeros then have to stand in, or the
    // figures of whole conversations, with the work of colleagues in them, would stay.
    const nothing = Object.fromEntries(ownFigures.map((name) => [name, 0]))
    const [own = nothing] = countByAgent(store, ownFigures, { ...day, basis: 'part', people: [reader] })
    // Overwrites just the own figures; visitors, chats, missed and leads stay as counted for the
    // conversations. If a colleague invited a rating in a conversation the reader took part in,
    // allnum includes that conversation but invitenum stays 0.
    Object.assign(counted, own)
  }
  return {
    visitornum: counted.visitors,
    newnum: counted.newVisitors,
    allnum: counted.chats,
    validnum: counted.valid,
    missednum: counted.missed,
    cluednum: counted.leads,
    invitenum: counted.invitations,
    scorenum: counted.ratings,
    goodnum: counted.satisfied,
    avgrestime: counted.averageResponse,
    avgfstrestime: counted.averageFirstResponse,
  }
}

/** One point for each hour that has begun. */
export const dayTrend = (store: Store, { now, reader }: Today): HourPoint[] =>
  chatTrend(
    store,
    ['visitors', 'chats'],
    { begin: wholeDays(now, now).begin, end: now + 1, reader },
    'hour',
  ).map(({ time, visitors, chats }) => ({
    time: time.slice('MM-DD '.length),
    visitornum: visitors,
    chatnum: chats,
  }))

/** A page of the agents with their work of today; what goes on just now is known to the service alone. */
export function dayWork(
  store: Store,
  { search: { status, oprids }, page: wanted, size }: AgentWorkQuery,
  now: number,
): { oplist: Omit<AgentWork, 'incount'>[]; count: number; page: number; size: number } {
  const day = wholeDays(now, now)
  // All matching agents are loaded, not just one page, because their number gives both the count
  // and the last page. The order by id keeps the pages stable between calls.
  const found = store.all(
    store.query
      .selectFrom('agents')
      .select(['id', 'status', 'groupid'])
      .where('deleted', '=', 0)
      .$if(status !== '-1', (query) => query.where('status', '=', Number(status)))
      .$if(oprids !== '', (query) => query.where('id', 'in', oprids.split(',').map(Number)))
      .orderBy('id'),
  )
  // Keeps the page between what exists and what is wanted: 2 agents at size 1 make 2 pages, so
  // page 9 becomes 2. The inner max keeps the page at 1 when nobody is found.
  const page = Math.min(wanted, Math.max(1, Math.ceil(found.length / size)))
  const shown = found.slice((page - 1) * size, page * size)
  const agents = shown.map(({ id }) => id)
  // As the page was cut to the last one, an empty page means that nobody matched, so a count of 0
  // is true.
  if (!agents.length) return { oplist: [], count: 0, page, size }

  const times = agentTimes(store, { ...day, agents }, now)
  const work = new Map(
    countByAgent(store, ['ended', 'invitations', 'ratings', 'satisfied'], {
      ...day,
      basis: 'part',
      people: agents,
    }).map((row) => [row.agentid, row]),
  )
  return {
    oplist: shown.map(({ id, status: state, groupid }) => {
      // Agents without counted work have no entry in the map and get zeros, so each agent on the
      // page keeps a row.
      const { ended = 0, invitations = 0, ratings = 0, satisfied = 0 } = work.get(id) ?? {}
      return {
        operatorid: id,
        status: state,
        groupid,
        endcount: ended,
        onlinespan: times.get(id)?.online ?? 0,
        invitescore: invitations,
        goodpercent: ratings ? `${((satisfied / ratings) * 100).toFixed(2)}%` : '--',
      }
    }),
    count: found.length,
    page,
    size,
  }
}
