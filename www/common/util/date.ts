import { parseFloat, parseInt } from './number'
import { toDate, type DateInput } from './toDate'
import { isEmpty } from './values'

export { isTimestampInRange } from '@/contract/rules/dayRange'

type Time = DateInput | null | undefined

const DAY = 86_400_000
const HOUR = 3_600_000
const MINUTE = 60_000
const SECOND = 1000

const twoDigits = (number: number) => String(number).padStart(2, '0')

const tokens: Record<string, (date: Date) => string> = {
  YYYY: (date) => twoDigits(date.getFullYear()),
  MM: (date) => twoDigits(date.getMonth() + 1),
  DD: (date) => twoDigits(date.getDate()),
  hh: (date) => twoDigits(date.getHours()),
  mm: (date) => twoDigits(date.getMinutes()),
  ss: (date) => twoDigits(date.getSeconds()),
  WW: (date) => '日一二三四五六'[date.getDay()] ?? '',
}

/** Writes a time, by default now, with the tokens YYYY, MM, DD, hh (00 to 23), mm, ss and WW (weekday). */
export function format(time?: Time, pattern = 'YYYY-MM-DD'): string {
  const date = toDate(time)
  return pattern.replace(/YYYY|MM|DD|hh|mm|ss|WW/g, (token) => tokens[token]!(date))
}

export function now(): string {
  return format(null, 'YYYY-MM-DD hh:mm:ss')
}

/** Milliseconds of a date text. A day alone gives its midnight in UTC, which the service expects. */
export function timestamp(text: string): number {
  return new Date(text).getTime()
}

/** True for no date and for the service's empty date. */
export function isNull(value: unknown): boolean {
  return isEmpty(value) || String(value).startsWith('0001-01-01')
}

function milliseconds(time: DateInput, name: string): number {
  if (typeof time === 'string') return timestamp(time)
  if (typeof time === 'number') return time
  if (time instanceof Date) return time.getTime()
  throw new TypeError(`${name} must be string, timestamp or Date object`)
}

function distance(date1: DateInput, date2: DateInput, unit: number): number {
  return Math.floor(Math.abs(milliseconds(date1, 'date1') - milliseconds(date2, 'date2')) / unit)
}

export function howManyDays(date1: DateInput, date2: DateInput): number {
  return distance(date1, date2, DAY)
}

/** Whole hours; the milliseconds of a `Date` don't count. */
export function howManyHours(date1: DateInput, date2: DateInput): number {
  const wholeSecond = (time: DateInput) =>
    time instanceof Date ? Math.floor(time.getTime() / SECOND) * SECOND : time
  return distance(wholeSecond(date1), wholeSecond(date2), HOUR)
}

export function howManyMinutes(date1: DateInput, date2: DateInput): number {
  return distance(date1, date2, MINUTE)
}

export function howManySeconds(date1: DateInput, date2: DateInput): number {
  return distance(date1, date2, SECOND)
}

/** Whole hours from start to end, 0 when the end comes first. */
export function getInervalHour(start: Date, end: Date): number {
  return Math.max(0, Math.floor((end.getTime() - start.getTime()) / HOUR))
}

/** Months between the two calendar months, whatever the days. */
export function howManyMonths(date1: DateInput, date2: DateInput): number {
  const month = (time: DateInput) => toDate(time).getFullYear() * 12 + toDate(time).getMonth()
  return Math.abs(month(date1) - month(date2))
}

/** The date n days away, by default six days back. Whole days keep the time of day when clocks change. */
export function otherDate(n?: unknown, time?: Time, pattern?: string): string {
  const days = parseFloat(n, -6)
  const date = toDate(time)
  date.setDate(date.getDate() + Math.trunc(days))
  date.setTime(date.getTime() + (days % 1) * DAY)
  return format(date, pattern)
}

/** The date n months away, by default one back; never beyond the end of that month. */
export function otherMonth(n?: unknown, time?: Time, pattern?: string): string {
  const date = toDate(time)
  const day = date.getDate()
  date.setMonth(date.getMonth() + parseInt(n, -1))
  if (date.getDate() !== day) date.setDate(0)
  return format(date, pattern)
}

export function startOfMonth(n?: unknown, time?: Time, pattern?: string): string {
  const date = toDate(time)
  date.setMonth(date.getMonth() + parseInt(n), 1)
  return format(date, pattern)
}

export function endOfMonth(n?: unknown, time?: Time, pattern?: string): string {
  const date = toDate(time)
  date.setMonth(date.getMonth() + parseInt(n) + 1, 0)
  return format(date, pattern)
}

/** The Monday of the week n weeks away. */
export function startOfWeek(n?: unknown, time?: Time, pattern?: string): string {
  const weekday = toDate(time).getDay() || 7
  return otherDate(parseInt(n) * 7 + 1 - weekday, time, pattern)
}

/** The Sunday of the week n weeks away. */
export function endOfWeek(n?: unknown, time?: Time, pattern?: string): string {
  const weekday = toDate(time).getDay() || 7
  return otherDate(parseInt(n) * 7 + 7 - weekday, time, pattern)
}

/** Every day between two dates, both included; every month when the pattern names no day. */
export function getDatesBetween(date1: DateInput, date2: DateInput, pattern = 'YYYY-MM-DD'): string[] {
  const start = toDate(date1) < toDate(date2) ? date1 : date2
  const [count, move] = pattern.includes('DD')
    ? [howManyDays(date1, date2), otherDate]
    : [howManyMonths(date1, date2), otherMonth]
  return Array.from({ length: count + 1 }, (_, n) => move(n, start, pattern))
}

/** Month, day and time of a date-time text: 03-05 08:09:10. */
export function dateToMonthDay(text: string): string {
  return text.replace('T', ' ').slice(5)
}

/** Month, day, hours and minutes of a date-time text: 03-05 08:09. */
export function dateToShortTime(text: string): string {
  return text.replace('T', ' ').slice(5, 16)
}
