/*
 * Defines the columns of the history table, how the agent's choice of them is stored, and how that
 * choice is applied. `historyColumns` builds the full list with titles in the loaded language, all
 * shown. `arrange` then takes that list, or one it returned before, together with the chosen
 * fields and yields new column objects with fresh order and visibility.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'
import { columnChoice } from '@/www/shared/lists/columnChoice'
import type { Column } from '@/www/shared/lists/columns'

/**
 * The order here sets each column's `place` and is the default choice as well.
 */
const fields = [
  'visitorname',
  'accesstime',
  'conversationtime',
  'responsetime',
  'chatoperators',
  'chatrobotids',
  'messagevolume',
  'label',
  'stagids',
  'ssum',
  'evaluate',
  'clueinfo',
  'sessiontype',
  'channel',
  'source',
  'visit',
] as const
export type HistoryField = (typeof fields)[number]

const FIXED = 'visitorname'

/** What stands in them is cut off where it has no room. */
const whole: readonly HistoryField[] = [
  'responsetime',
  'chatoperators',
  'chatrobotids',
  'messagevolume',
  'visit',
]

export const columns = columnChoice({
  key: 'historyTableHeader',
  separator: '|',
  fixed: FIXED,
  keepsFixed: true,
  defaults: fields,
})

export interface HistoryColumn extends Column<HistoryField> {
  /** In the order in which columns are offered. */
  place: number
  hide: boolean
  /** The place among the shown columns, from 1; 0 when hidden. */
  cusorder: number
}

/** All sixteen columns in their own order. */
export function historyColumns(): HistoryColumn[] {
  const main = Main_MultiLang.getLngStr
  const { getLngStr } = History_MultiLang
  // The `Record` type makes a field without a title and width a compile error.
  const titles: Record<HistoryField, [title: string, width: number]> = {
    visitorname: [getLngStr('visitorinfo'), 260],
    accesstime: [getLngStr('accesstime'), 190],
    conversationtime: [getLngStr('conversationtime'), 190],
    responsetime: [getLngStr('responsetime'), 190],
    chatoperators: [getLngStr('chatoperators'), 160],
    chatrobotids: [main('aigroup'), 150],
    messagevolume: [getLngStr('messagevolume'), 110],
    label: [getLngStr('customerlabel'), 220],
    stagids: [getLngStr('stagids'), 220],
    ssum: [getLngStr('chatssum'), 300],
    evaluate: [getLngStr('evaluate'), 220],
    clueinfo: [getLngStr('clued_1'), 240],
    sessiontype: [getLngStr('sessionType'), 190],
    channel: [main('channel'), 140],
    source: [main('string55'), 200],
    visit: [getLngStr('visit'), 280],
  }
  return fields.map((field, place) => {
    const [title, width] = titles[field]
    const room = whole.includes(field) ? ('keeps' as const) : undefined
    return { field, title, width, room, place, hide: false, cusorder: place + 1 }
  })
}

/** Puts the columns into the agent's order, the hidden ones first. */
export function arrange(list: readonly HistoryColumn[], chosen: readonly string[]): HistoryColumn[] {
  // The fixed field stands first, so its index is 0, its `cusorder` 1, and it cannot be hidden
  // even if the choice omits it.
  const order = [FIXED, ...chosen]
  return list
    .map((column) => {
      // A field outside the choice has index -1, which becomes 0 and hides it. With `ssum` and
      // `label` chosen, they get 2 and 3.
      const cusorder = order.indexOf(column.field) + 1
      return { ...column, cusorder, hide: cusorder === 0 }
    })
    .toSorted((a, b) => a.cusorder - b.cusorder)
}
