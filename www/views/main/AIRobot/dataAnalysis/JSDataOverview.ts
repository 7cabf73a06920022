/*
 * Loads the daily figures of the robots for a range of days and prepares them as totals and chart
 * lines. `load` asks the host, then `drawn` sums the rows for the totals and spreads them over the
 * days from `daysWithin` for the lines. The result lands in one shared reactive object, which is
 * replaced field by field and never changed in depth.
 */
import { shallowReactive } from 'vue'
import type { RobotDay } from '@/contract/robotAnalysis'
import { Analysis_MultiLang } from '@/www/i18n/main/AIRobot/analysis'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import { daysOf, namedTimesOf } from '@/www/shared/lists/dayRange'
import { tellLoadFailed } from './analysis'

/**
 * Each row feeds both a total and a line: `field` is read from the service's rows, and `text`
 * names the title, with its tip under the same name plus '_tip'.
 */
const measures = [
  { field: 'sessioncount', text: 'total_talks', measure: 'received', right: false },
  { field: 'resolvedsessioncount', text: 'total_resolved', measure: 'solved', right: true },
  { field: 'msgcounttotal', text: 'total_messages', measure: 'replies', right: false },
  { field: 'visitorcount', text: 'total_visitors', measure: 'people', right: true },
  { field: 'transferredsessioncount', text: 'total_transfers', measure: 'passed', right: true },
] as const

/** Every day of a range, as the service names them: "MM-DD". */
export function daysWithin(range: string): string[] {
  // Plain dates are parsed as UTC and also written as UTC, so each step of 24 hours is one day:
  // 2026-01-30 to 2026-02-01 gives 01-30, 01-31 and 02-01.
  const [first, last] = daysOf(range)!
  const days: string[] = []
  // Named days have no summer time.
  for (let day = Date.parse(first); day <= Date.parse(last); day += 86_400_000)
    days.push(new Date(day).toISOString().slice('YYYY-'.length, 'YYYY-MM-DD'.length))
  return days
}

/** The totals of the days that are shown, and how they went from day to day. */
export function dataOverview() {
  const take = newestAnswer()
  // Shallow, so a change is noticed only when a whole field is assigned; pushing into `days` or
  // `lines` would not update the view.
  const shown = shallowReactive({
    days: [] as string[],
    totals: [] as { name: string; tip: string; text: string }[],
    lines: [] as ChartLine[],
    loading: false,

    async load(range: string, robot: string): Promise<void> {
      shown.loading = true
      const search = { ...namedTimesOf(range), ...(robot && { oprid: robot }) }
      const asked = api.invoke('hostRobot', 'post getairobottotalstatistics', search)
      // A rejected request becomes undefined, so it takes the same path as an answer with an error
      // code, and `loading` is cleared there too.
      await take(
        asked.catch(() => undefined),
        (answer) => {
          const isLoaded = answer?.error_code === 0
          if (!isLoaded) tellLoadFailed()
          // After a failure the days are still drawn, with totals and lines at 0, so no figures of
          // an earlier range stay.
          Object.assign(shown, {
            loading: false,
            ...drawn(daysWithin(range), isLoaded ? answer.data.list : []),
          })
        },
      )
    },
  })
  return shown
}

function drawn(days: string[], rows: readonly RobotDay[]) {
  const { getLngStr } = Analysis_MultiLang
  // Keyed by the day as the service names it, which must match the "MM-DD" of `days`. A day
  // without a row gets 0 in the lines: with rows for 01-30 and 02-01 alone, 01-31 shows 0.
  const byDay = new Map(rows.map((row) => [row.day, row]))
  return {
    days,
    totals: measures.map(({ field, text }) => ({
      name: getLngStr(text),
      tip: getLngStr(`${text}_tip`),
      text: rows.reduce((sum, row) => sum + row[field], 0).toLocaleString('en'),
    })),
    lines: measures.map(({ field, text, measure, right }) => ({
      name: getLngStr(text),
      measure,
      right,
      values: days.map((day) => byDay.get(day)?.[field] ?? 0),
    })),
  }
}
