/*
 * Loads the report on dialogue tags and derives a word cloud, a total row and table columns from
 * its rows. An answer arrives through the published callback, passes keepAccounts and then becomes
 * what the screen shows. Words use sumchatcount, while table and total use the separate counts of
 * conversations.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { DialogueTagQuery, DialogueTagReport, DialogueTagRow } from '@/contract/reports/dialogueTags'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { keepAccounts } from './accounts'
import { rate, share } from './figures'
import { endExport, reportFigures } from './report'

const { getLngStr } = Analysis_MultiLang
const whole = answersInTurn<CodeAndFields<DialogueTagReport>>()

/** The report on dialogue tags, as the host calls it by name. */
publish('JSDialogueLabel', { getChatTagStatisticCallback: whole.arrive, endExport })

/** What the screen shows, anew with each opening. */
export function dialogueTagReport() {
  const { shown, by } = reportFigures<DialogueTagQuery, DialogueTagReport>()
  // keepAccounts is chained to the answer, so by receives the report after that step and not the
  // raw one.
  const load = by((query) =>
    whole.after(() => api.send('hostStatistic', 'getChatTagStatistic', query)).then(keepAccounts),
  )
  return { shown, load }
}

/**
 * Taken from the front without sorting, so the order of the rows decides: of 30 rows the first 21
 * stay, and fewer than 21 are all used.
 */
const MOST_WORDS = 21

/** The popular tags, which come first. */
export const tagWords = (rows: readonly DialogueTagRow[]) =>
  rows
    .slice(0, MOST_WORDS)
    .map(({ tagname, sumchatcount, color }) => ({ name: tagname, value: sumchatcount, colour: color }))

/**
 * sumchatcount is not among these, so the total row keeps the 0 that tagTotal gives it.
 */
const FIGURES = ['chatnum', 'validchatcount', 'omissionchatcount', 'vcount', 'ocount'] as const

/** Its rate is that of the sums. */
export const tagTotal = (rows: readonly DialogueTagRow[]): DialogueTagRow => ({
  tagid: 0,
  tagname: getLngStr('total'),
  color: '',
  sumchatcount: 0,
  ...sumOf(rows, FIGURES),
})

export const tagColumns = (): FigureColumn<DialogueTagRow>[] => [
  {
    field: 'stag',
    title: getLngStr('string21'),
    width: 180,
    fixed: true,
    isText: true,
    // The column's field 'stag' is not where the name stands, so the text takes it from tagname.
    text: ({ tagname }) => tagname,
  },
  { field: 'chatnum', title: getLngStr('totalchatnum'), width: 112 },
  { field: 'validchatcount', title: getLngStr('validchatcount'), width: 112 },
  {
    field: 'validchatrate',
    title: getLngStr('validchatrate'),
    width: 112,
    // For the total row these are sums: 5 of 10 and 1 of 30 give 6 of 40, not the mean of both
    // rates.
    text: ({ validchatcount, chatnum }) => rate(validchatcount, chatnum),
    value: ({ validchatcount, chatnum }) => share(validchatcount, chatnum),
  },
  { field: 'omissionchatcount', title: getLngStr('omissionchatcount'), width: 112 },
  { field: 'vcount', title: getLngStr('vcount'), width: 112 },
  { field: 'ocount', title: getLngStr('ocount'), width: 112 },
]
