import { Main_MultiLang } from '@/www/i18n/main'
import { serviceTime } from '@/www/modules/common/util/clock'

type Range = [start: Date, end: Date]

interface TimeShortcut {
  text: string
  /** Worked out when it is chosen. */
  value: () => Range
}

function daysAgo(days: number): Date {
  const date = new Date(serviceTime())
  date.setDate(date.getDate() - days)
  return date
}

const since = (days: number) => (): Range => [daysAgo(days), new Date(serviceTime())]

function thisMonth(): Range {
  const now = new Date(serviceTime())
  return [new Date(now.getFullYear(), now.getMonth()), now]
}

/** The quick ranges of `DaysPicker`. */
export function layuiTimeShortcuts(): TimeShortcut[] {
  const { getLngStr } = Main_MultiLang
  return [
    { text: getLngStr('time_today'), value: since(0) },
    { text: getLngStr('time_yesterday'), value: () => [daysAgo(1), daysAgo(1)] },
    { text: getLngStr('time_last_7'), value: since(6) },
    { text: getLngStr('time_last_30'), value: since(29) },
    { text: getLngStr('time_last_60'), value: since(59) },
    { text: getLngStr('current_month'), value: thisMonth },
  ]
}
