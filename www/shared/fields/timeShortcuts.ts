/*
 * Builds the list of named ranges, each with a function that works out its start and end from the
 * current day when it is called. Both ends count, so a range of seven days starts six days ago.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { serviceTime } from '@/www/common/util/clock'
import { toDate } from '@/www/common/util/toDate'
import { companyToday } from '@/www/common/util/today'

type Range = [start: Date, end: Date]

interface TimeShortcut {
  text: string
  /** Worked out when it is chosen. */
  value: () => Range
}

/** The quick ranges of `DaysPicker`, by the agent's days or the company's. */
export function layuiTimeShortcuts(ofCompany = false): TimeShortcut[] {
  const { getLngStr } = Main_MultiLang
  const now = () => (ofCompany ? toDate(companyToday()) : new Date(serviceTime()))

  function daysAgo(days: number): Date {
    // `setDate` changes the date in place and rolls over months: six days before 3 March is day
    // -3, which is 25 February in a year of 365 days.
    const date = now()
    date.setDate(date.getDate() - days)
    return date
  }
  const since = (days: number) => (): Range => [daysAgo(days), now()]
  // Without a day, `Date` takes the first of the month at midnight.
  const thisMonth = (): Range => [new Date(now().getFullYear(), now().getMonth()), now()]

  return [
    { text: getLngStr('time_today'), value: since(0) },
    { text: getLngStr('time_yesterday'), value: () => [daysAgo(1), daysAgo(1)] },
    { text: getLngStr('time_last_7'), value: since(6) },
    { text: getLngStr('time_last_30'), value: since(29) },
    { text: getLngStr('time_last_60'), value: since(59) },
    { text: getLngStr('current_month'), value: thisMonth },
  ]
}
