import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import type { DayRange } from '@/contract/conversionGoals'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showLoadFailed } from '@/www/shared/prompts'
import { companyDays, namedTimesOf } from '@/www/shared/lists/dayRange'

/** The days whose figures show at first. */
export const usualDays = () => companyDays(7)

/** A range of days as requests take it. */
export function rangeOf(days: string): DayRange {
  const { timebegin, timeend, ...named } = namedTimesOf(days)
  return { starttime: timebegin, endtime: timeend, ...named }
}

/**
 * A list with the figures of some days, all of it in one answer: `figureList({ days }, (filter) => api.invoke(…))`.
 * After a failure the filter is that of what still stands there.
 */
export function figureList<Filter extends object, Data>(
  first: Filter,
  ask: (filter: Filter) => Promise<ErrorCodeAndData<Data>>,
) {
  const take = newestAnswer()
  const list = shallowReactive({
    filter: first,
    /** None before the first answer. */
    data: undefined as Data | undefined,
    loading: false,
  })
  let answered = first

  async function load(changes?: Partial<Filter>, by = ask): Promise<boolean> {
    const filter = { ...list.filter, ...changes }
    Object.assign(list, { filter, loading: true })
    let isLoaded = true
    const answer = by(filter).catch((): undefined => undefined)
    await take(answer, (arrived) => {
      isLoaded = arrived?.error_code === 0
      list.loading = false
      if (!isLoaded) {
        list.filter = answered
        return showLoadFailed()
      }
      answered = filter
      list.data = arrived!.data
    })
    return isLoaded
  }

  return {
    list,
    load,
    /** Forgets what an earlier visit of the page chose. */
    begin(filter: Filter): Promise<boolean> {
      answered = filter
      list.data = undefined
      return load(filter)
    },
  }
}
