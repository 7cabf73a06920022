/*
 * Reports on a single agent or AI employee: totals for a period, and the time spent in each state
 * day by day. The query is first turned into the same wanted object that reports on many agents
 * use, with one person in it. Totals then come from countAgents and the days from agentDays, both
 * bounded by that object. The detail of one day takes the same path with its bounds replaced by
 * that day's midnights.
 */
import { operatorStatus } from '@/contract/enums'
import type {
  AgentDay,
  AgentDayDetail,
  AgentDaysQuery,
  AgentDetail,
  AgentTotals,
  StateEntry,
} from '@/contract/reports/agentDays'
import { isRobot } from '@/contract/reports/query'
import { timeText } from '@/contract/text/timeText'
import { periodsOf } from '@/cloud/conversations/figures/periods'
import { agentDays, type Spans, type Stretch } from '@/cloud/conversations/figures/presence'
import type { AgentsWanted } from '@/cloud/conversations/figures/byAgent'
import type { Store } from '@/cloud/ground/store/store'
import { countAgents, perChat, wantedOfAgents } from './agents'

/**
 * The id goes into the list for its kind, under a computed key. wantedOfAgents joins both lists to
 * people, so exactly one person is asked for.
 */
const wantedOf = ({ operatorid, ...query }: AgentDaysQuery): AgentsWanted =>
  wantedOfAgents({ ...query, search: {}, [isRobot(operatorid) ? 'robotids' : 'wloprids']: [operatorid] })

/** With one or two decimals where it isn't whole. */
const rounded = (number: number) => Number(number.toFixed(2))

function totalsOf(store: Store, wanted: AgentsWanted): AgentTotals {
  const figures = ['chats', 'ratings', 'satisfied', 'averageResponse', 'chatTime', 'timedChats'] as const
  // There is no row at all for someone who has left or is unknown and for whom nothing counts,
  // hence the zeros below.
  const [counted] = countAgents(store, figures, wanted)
  const {
    chats = 0,
    ratings = 0,
    satisfied = 0,
    averageResponse = 0,
    chatTime = 0,
    timedChats = 0,
  } = counted ?? {}
  // The average is taken over all days of the period, also those without conversations: 3
  // conversations in 2 days give 1.5. The mean length divides by timed conversations alone, so 250
  // seconds in 2 of them give 125.
  return {
    chatnum: chats,
    avgchatnum: rounded(chats / periodsOf(wanted, 'day').length),
    goodpercent: ratings ? `${((satisfied / ratings) * 100).toFixed(2)}%` : '--',
    avgavgtime: averageResponse,
    avgchaspan: perChat(chatTime, timedChats),
  }
}

/**
 * Each state has its own pair of field names in the contract. entryOf relies on an entry for every
 * status that a stretch can have; a new state needs one here, or the lookup fails.
 */
const fieldsOf: Record<number, (time: number, span: number) => StateEntry> = {
  [operatorStatus.online]: (onlinetime, onlinespan) => ({ onlinetime, onlinespan }),
  [operatorStatus.busy]: (busytime, busyspan) => ({ busytime, busyspan }),
  [operatorStatus.leave]: (leavetime, leavespan) => ({ leavetime, leavespan }),
  [operatorStatus.hide]: (hidetime, hidespan) => ({ hidetime, hidespan }),
}

/**
 * Begin and end are in milliseconds and the span is in whole seconds: 22:00 to 23:00 gives 3600.
 * The begin stays in milliseconds.
 */
const entryOf = ({ status, begin, end }: Stretch): StateEntry =>
  fieldsOf[status]!(begin, Math.round((end - begin) / 1_000))

/** As reports name the states of agents. */
export const spanFields = ({ online, busy, away, hidden }: Spans) => ({
  onlinespan: online,
  busyspan: busy,
  leavespan: away,
  hidespan: hidden,
})

/**
 * The id is merely the place of the day in this list, starting at 0, so it changes with the period
 * asked for.
 */
const daysOf = (store: Store, agentid: number, wanted: AgentsWanted, now: number): AgentDay[] =>
  agentDays(store, agentid, wanted, now).map(({ begin, spans, stretches }, place) => ({
    id: place,
    time: begin,
    date: timeText(new Date(begin)).slice(0, 'YYYY-MM-DD'.length),
    ...spanFields(spans),
    onlinedetail: stretches.map(entryOf),
  }))

/**
 * The id may belong to either table, so both are searched. The caller takes the first value, or an
 * empty text if neither has it.
 */
const CREATED = `SELECT createtime FROM agents WHERE id = @id UNION ALL SELECT createtime FROM robots WHERE id = @id`

/** What an agent did in a period, and each of its days. */
export function agentDetail(store: Store, query: AgentDaysQuery, now: number): AgentDetail {
  const wanted = wantedOf(query)
  return {
    time: (store.statement(CREATED).pluck().get({ id: query.operatorid }) as string | undefined) ?? '',
    item: totalsOf(store, wanted),
    list: daysOf(store, query.operatorid, wanted, now),
  }
}

/** One day of an agent, named by any moment within it. */
export function agentDayDetail(store: Store, query: AgentDaysQuery, now: number): AgentDayDetail {
  const day = new Date(query.timebegin)
  // setHours changes the date itself and returns the time in milliseconds, so day now stands at
  // local midnight for the next step.
  const begin = day.setHours(0, 0, 0, 0)
  // Steps by calendar day instead of adding 24 hours, so the end is the next local midnight even
  // when the clocks change and the day has 23 or 25 hours.
  const end = day.setDate(day.getDate() + 1)
  // The bounds must come after the spread to replace those of the query. Only timebegin decides
  // the day; timeend has no influence.
  const wanted = { ...wantedOf(query), begin, end }
  return {
    item: totalsOf(store, wanted),
    list: daysOf(store, query.operatorid, wanted, now).flatMap(({ onlinedetail }) => onlinedetail),
  }
}
