import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type {
  AgentDay,
  AgentDayDetail,
  AgentDetail,
  agentDaysQuery,
  AgentTotals,
} from '@/contract/reports/agentDays'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { format } from '@/www/common/util/date'
import { convertSecondsToTime } from '@/www/common/util/duration'
import { toDate } from '@/www/common/util/toDate'
import { weekdayName } from '@/www/shared/hours/weekdays'
import { reportFigures } from './report'

export type AgentDaysQuery = z.input<typeof agentDaysQuery>

const { getLngStr } = Analysis_MultiLang

/**
 * What a report needs to open the days of one agent, with `AgentDetail.vue`. Its answers come to the report's own object:
 *
 *     export const agentDays = agentDetail('JSWorkloadList')
 *     publish('JSWorkloadList', { …, ...agentDays.members })
 */
export function agentDetail(object: `JS${string}`) {
  const whole = answersInTurn<CodeAndFields<AgentDetail>>()
  const day = answersInTurn<CodeAndFields<AgentDayDetail>>()
  return {
    object,
    members: {
      getOperatorOnlineStatisticCallback: whole.arrive,
      getOperatorOnlineDetailCallback: day.arrive,
    },
    /** What the screen shows, anew with each agent. */
    open() {
      const { shown, by } = reportFigures<AgentDaysQuery, AgentDetail>()
      const { shown: shownDay, by: byDay } = reportFigures<AgentDaysQuery, AgentDayDetail>()
      return {
        shown,
        shownDay,
        load: by((query) =>
          whole.after(() =>
            api.send(
              'hostStatistic',
              'getOperatorOnlineStatistic',
              `${object}.getOperatorOnlineStatisticCallback`,
              query,
            ),
          ),
        ),
        loadDay: byDay((query) =>
          day.after(() =>
            api.send(
              'hostStatistic',
              'getOperatorOnlineDetail',
              `${object}.getOperatorOnlineDetailCallback`,
              query,
            ),
          ),
        ),
      }
    },
  }
}
export type AgentDays = ReturnType<typeof agentDetail>

/** The figures above the days of an agent, or of one of them; "-" as long as nobody knows them. */
export const totalsIn = (item: AgentTotals | undefined) => [
  { name: getLngStr('string94'), text: item?.chatnum ?? '-' },
  { name: getLngStr('string95'), text: item?.avgchatnum ?? '-' },
  { name: getLngStr('string96'), text: item?.goodpercent ?? '-', tip: getLngStr('satisfied_of_ratings') },
  { name: getLngStr('string77'), text: item ? convertSecondsToTime(item.avgavgtime) : '-' },
  { name: getLngStr('string75'), text: item ? convertSecondsToTime(item.avgchaspan) : '-' },
]

/** "07-09周三". */
export const dayName = ({ date }: Pick<AgentDay, 'date'>): string =>
  getLngStr('day_name', format(date, 'MM-DD'), weekdayName(toDate(date).getDay()))

/** "-" for none at all. */
export const spanText = (span: number): string => (span ? convertSecondsToTime(span) : '-')
