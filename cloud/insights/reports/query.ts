import type { ReportSearch } from '@/contract/reports/query'
import { periodOf, type Wanted } from '@/cloud/conversations/figures/wanted'

const numbers = (ids: readonly (string | number)[] | undefined) => ids?.map(Number)

/** Grades are asked for from 1, the best, and stored from 4 down to 0. */
const gradesOf = (levels: ReportSearch['sessiontype']) => numbers(levels)?.map((level) => 5 - level)

type Query = Parameters<typeof periodOf>[0] & { search: ReportSearch }

/** What a report counts, from its period and chips. */
export function wantedBy({ search, ...times }: Query): Wanted {
  const { stagids, firstchatoid, firstchatrid, sessiontype, area, clued, chatdevice, appid, accessway } =
    search
  return {
    ...periodOf(times),
    labels: numbers(stagids),
    firstAgents: numbers(firstchatoid),
    firstRobots: numbers(firstchatrid),
    grades: gradesOf(sessiontype),
    areas: area,
    accounts: appid?.map(String),
    channels: numbers(accessway),
    ...(clued && clued !== '-1' && { hasLead: clued === '1' }),
    ...(chatdevice && chatdevice !== '-1' && { isMobile: chatdevice === '1' }),
  }
}
