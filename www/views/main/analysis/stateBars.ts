import { agentStates, type AgentState, type StateEntry } from '@/contract/reports/agentDays'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { companyTime } from '@/www/common/util/clock'
import { convertSecondsToTime } from '@/www/common/util/duration'

/** A day with 25 hours, where summer time ends, fits too. */
const STRIP = 90_000
export const HOURS = [0, 4, 8, 12, 16, 20, 24]

const percent = (seconds: number) => `${((seconds * 100) / STRIP).toFixed(2)}%`
export const placeOf = (hour: number): string => percent(hour * 3_600)

/** What agents call each state, and how long they were in it. */
export const stateNames = (): Record<AgentState, { name: string; long: string }> => ({
  online: { name: Main_MultiLang.getLngStr('string24'), long: Analysis_MultiLang.getLngStr('onlinetime') },
  busy: { name: Main_MultiLang.getLngStr('string26'), long: Analysis_MultiLang.getLngStr('string52') },
  leave: { name: Main_MultiLang.getLngStr('string25'), long: Analysis_MultiLang.getLngStr('string53') },
  hide: { name: Main_MultiLang.getLngStr('string27'), long: Analysis_MultiLang.getLngStr('string54') },
})

export interface StateBar {
  state: AgentState
  /** "09:00:00", where the company is. */
  begin: string
  span: string
  left: string
  width: string
}

const secondsIn = (text: string) => text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)

/** The times of an entry, each with its place on the strip of its day. */
export const barsOf = (entry: StateEntry): StateBar[] =>
  agentStates.flatMap((state) => {
    const span = Number(entry[`${state}span`] ?? 0)
    if (!(span > 0)) return []
    const begin = companyTime(entry[`${state}time`]!).slice('YYYY-MM-DD '.length)
    return {
      state,
      begin,
      span: convertSecondsToTime(span),
      left: percent(secondsIn(begin)),
      width: percent(span),
    }
  })
