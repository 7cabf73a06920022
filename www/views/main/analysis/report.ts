import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { ReportSheet } from '@/contract/reports/query'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { checkPermissions } from '@/www/shared/config/permissions'
import { showErrorTip, showLoadFailed, showOutcome } from '@/www/shared/prompts'
import type { FigureColumn } from '@/www/shared/lists/figures'

/**
 * What a report shows, anew with each opening. `by` makes a request out of an operation: only its newest answer is drawn,
 * and a refusal is told and leaves what stands there. `partBy` does it for an operation that answers a part, such as the
 * trend alone, and renews only that.
 *
 *     const { shown, by, partBy } = reportFigures<Query, ChannelReport>()
 *     const load = by((query) => report.after(() => api.send('hostStatistic', 'getChatAccesswayStatistic', query)))
 */
export function reportFigures<Query, Found extends object>() {
  const shown = shallowReactive({
    /** Nothing before the first answer. */
    found: undefined as Found | undefined,
    /** What was asked for what stands there. */
    query: undefined as Query | undefined,
    loading: false,
  })

  function asking<Answer>(
    ask: (query: Query) => Promise<CodeAndFields<Answer>>,
    found: (answer: CodeAndFields<Answer>) => object,
  ) {
    const take = newestAnswer()
    return async (query: Query): Promise<void> => {
      shown.loading = true
      await take(
        ask(query).catch((error: unknown) => void console.error(error)),
        (answer) => {
          shown.loading = false
          if (!answer || Number(answer.code) !== 1) return showLoadFailed()
          Object.assign(shown, { found: found(answer), query })
        },
      )
    }
  }
  return {
    shown,
    by: (ask: (query: Query) => Promise<CodeAndFields<Found>>) => asking(ask, (answer) => answer),
    partBy: (ask: (query: Query) => Promise<CodeAndFields<Partial<Found>>>) =>
      asking(ask, (answer) => ({ ...shown.found, ...answer })),
  }
}

/**
 * Writes a table as it is shown into a workbook: `texts` are its cells, from top to bottom, `days` the days of the rows, where
 * the first column names them. The outcome comes to `endExport` of the report's object.
 */
export function exportTable(
  object: `JS${string}`,
  name: string,
  columns: readonly Pick<FigureColumn, 'field' | 'title'>[],
  texts: readonly (readonly string[])[],
  nothing = Analysis_MultiLang.getLngStr('noexportdata'),
  days?: ReportSheet['days'],
): void {
  if (!checkPermissions('k32')) return showErrorTip(Analysis_MultiLang.getLngStr('string39'))
  if (!texts.length) return showErrorTip(nothing)
  const sheet: ReportSheet = {
    name,
    heads: Object.fromEntries(columns.map(({ field, title }) => [field, title])),
    list: texts.map((row) => Object.fromEntries(columns.map(({ field }, place) => [field, row[place]!]))),
    days,
  }
  api.send('hostStatistic', 'exportStatistic', sheet, `${object}.endExport`)
}

export const endExport = (outcome: number | string): void => void showOutcome(Number(outcome) === 1)
