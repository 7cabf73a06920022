import type { DayRange } from '@/contract/conversionGoals'
import { ServiceError } from '@/contract/serviceError'
import { daysNamed } from '@/cloud/ground/clock'

/** As tabs name them: "0" weeks, "1" days, "2" hours. */
export const unitOf = (type: string | undefined): Unit =>
  type === '0' ? 'week' : type === '2' ? 'hour' : 'day'

export type Unit = 'week' | 'day' | 'hour'

export interface Period {
  /** "MM-DD", "MM-DD hh:00" or the number of the week. */
  time: string
  begin: number
  end: number
}

const two = (number: number) => String(number).padStart(2, '0')
const dayText = (date: Date) => `${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** The week of the year as calendars number it: the first one holds the first Thursday. */
function weekOf(date: Date): number {
  const thursday = new Date(date.getFullYear(), date.getMonth(), date.getDate() + 4 - (date.getDay() || 7))
  const days = Math.round(
    (thursday.getTime() - new Date(thursday.getFullYear(), 0, 1).getTime()) / 86_400_000,
  )
  return Math.floor(days / 7) + 1
}

const units: Record<Unit, { next: (date: Date) => Date; time: (date: Date) => string }> = {
  hour: {
    // An hour that comes twice, where summer time ends, is one point.
    next: (date) => new Date(date.getFullYear(), date.getMonth(), date.getDate(), date.getHours() + 1),
    time: (date) => `${dayText(date)} ${two(date.getHours())}:00`,
  },
  day: {
    next: (date) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1),
    time: dayText,
  },
  week: {
    next: (date) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + 8 - (date.getDay() || 7)),
    time: (date) => String(weekOf(date)),
  },
}

/** A year by the hour. Each point is counted by itself. */
const MOST_POINTS = 366 * 24

/** The hours, days or weeks of a period by the local calendar; the first and last can be shorter. */
export function periodsOf({ begin, end }: { begin: number; end: number }, unit: Unit): Period[] {
  const { next, time } = units[unit]
  const periods: Period[] = []
  for (let from = begin; from < end;) {
    if (periods.length === MOST_POINTS) throw new ServiceError('param_error')
    const date = new Date(from)
    const to = Math.min(next(date).getTime(), end)
    periods.push({ time: time(date), begin: from, end: to })
    from = to
  }
  return periods
}

/** The days on which two moments lie, and all between them. */
export function wholeDays(first: number, last: number): { begin: number; end: number } {
  const midnight = (time: number, days = 0) => {
    const date = new Date(time)
    return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime()
  }
  return { begin: midnight(first), end: midnight(last, 1) }
}

/** The days that a page asks for. */
export const daysIn = ({ starttime, endtime, ...days }: DayRange) =>
  daysNamed(days) ?? wholeDays(starttime, endtime)
