import { timestamp } from '@/www/common/util/date'

/** A day as the milliseconds of its beginning in UTC; of "first ~ last" both, joined by "~". */
export function timesOf(days: string): string | number {
  const times = days.split('~').map((day) => timestamp(day.trim()))
  return times.length > 1 ? times.join('~') : times[0]!
}

export const daysOf = (times: string | number): string =>
  String(times)
    .split('~')
    .map((time) => new Date(Number(time)).toISOString().slice(0, 10))
    .join(' ~ ')
