import { serviceTime } from './clock'

/** Milliseconds, a date, or a text of the forms "YYYY-MM-DD hh:mm:ss" and "YYYY-MM-DD". */
export type DateInput = Date | number | string

/** Reads a time for the calendar; none at all means now. */
export function toDate(time: DateInput | null | undefined): Date {
  if (!time) return new Date(serviceTime())
  // The platform reads a day alone as UTC, which is the day before anywhere west of Greenwich.
  const isDayAlone = typeof time === 'string' && /^\d{4}-\d\d-\d\d$/.test(time)
  return new Date(isDayAlone ? `${time}T00:00:00` : time)
}
