import { computed, watch, type Ref, type WritableComputedRef } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { format, howManyDays, otherDate } from '@/www/common/util/date'
import { companyToday, today } from '@/www/common/util/today'
import { showErrorTip } from '@/www/shared/prompts'

const SEPARATOR = ' ~ '
/** As far back as reports, logs and the history can be asked. */
export const YEAR = 365

export interface RangeLimits {
  /** The most days between the first and the last. */
  longest?: number
  /** Told for a longer one, instead of the usual text. */
  tooLong?: string
  /** How many days ago the earliest lies that can be chosen, where there is one. */
  earliest?: number
  /** Days after today can be chosen too. */
  future?: boolean
  /** The list goes by the company's days, which begin earlier or later than those of an agent elsewhere. */
  ofCompany?: boolean
}

/** The days from so many days ago up to today, as the date chips and `DayRange.vue` hold them. */
export const lastDays = (count: number, last = today()): string =>
  [otherDate(1 - count, last), last].join(SEPARATOR)

/** The same where the days are the company's. */
export const companyDays = (count: number): string => lastDays(count, companyToday())

/** Lets a range that nobody has touched move along when the day changes: `moveWithToday(() => lastDays(7), range)`. */
export const moveWithToday = (usual: () => string, range: Pick<Ref<string>, 'value'>) =>
  watch(usual, (now, before) => {
    if (range.value === before) range.value = now
  })

/** First and last day of a range, or nothing. */
export const daysOf = (range: string): [first: string, last: string] | undefined => {
  const [first, last] = range.split('~').map((day) => day.trim())
  return first && last ? [first, last] : undefined
}

/** The first and the last second of a range in local time, as queries take them. */
export function timesOf(range: string): { timebegin: number; timeend: number } | undefined {
  const days = daysOf(range)
  return (
    days && {
      timebegin: new Date(`${days[0]}T00:00:00`).getTime(),
      timeend: new Date(`${days[1]}T23:59:59`).getTime(),
    }
  )
}

/** The same with the days themselves, for queries that go by those of the company. */
export function namedTimesOf(range: string) {
  const [timebeginString, timeendString] = daysOf(range)!
  return { timebeginString, timeendString, ...timesOf(range)! }
}

/** The same for queries that name a day by its 00:00 UTC, as text; empty without a range. */
export function namedDays(range: string): { create_start: string; create_end: string } {
  const [first = '', last = ''] = (daysOf(range) ?? []).map((day) => String(Date.parse(day)))
  return { create_start: first, create_end: last }
}

/** What a date picker reads and writes of a range; one that is too long is told and not taken. */
export function useDayRange(range: Ref<string>, limits: () => RangeLimits) {
  const longest = () => limits().longest ?? 90
  const isTooLong = (chosen: [string, string] | null) => chosen !== null && howManyDays(...chosen) > longest()

  const days: WritableComputedRef<[string, string] | null> = computed({
    get: () => daysOf(range.value) ?? null,
    set(chosen) {
      const { tooLong = Main_MultiLang.getLngStr('time_err_tip1', longest()) } = limits()
      if (isTooLong(chosen)) return showErrorTip(tooLong)
      range.value = chosen?.join(SEPARATOR) ?? ''
    },
  })

  function isClosed(date: Date): boolean {
    const { earliest, future = false, ofCompany = false } = limits()
    const day = format(date)
    const now = ofCompany ? companyToday() : today()
    return (!future && day > now) || (earliest !== undefined && day < otherDate(-earliest, now))
  }
  return { days, isTooLong, isClosed }
}
