import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { ChannelAccount } from '@/contract/channelAccounts'
import type { HistoryListPage, HistoryQuery, HistorySession } from '@/contract/history'
import { api } from '@/www/modules/common/requests/api'
import { PAGE_SIZE, pagedList } from '@/www/shared/lists/pagedList'
import { showDone, showFailed, showLoadFailed } from '../prompts'
import { applied, type AppliedCondition } from './appliedConditions'
import { arrange, columns, historyColumns, type HistoryColumn } from './columns'
import { historyQuery } from './historyQuery'

interface Search {
  query: HistoryQuery
  /** The same as the agent reads it. */
  conditions: readonly AppliedCondition[]
}

export const list = pagedList<Search, HistorySession>(({ query: search }, page, size) =>
  api.send('hostHistory', 'getsessionlist', { search, page, size } as never),
)

export const historyTable = shallowReactive({
  /** Empty until the texts are there. */
  columns: [] as HistoryColumn[],
  /** The shown columns as they are stored. */
  header: '',
  /** The bound accounts of each channel. */
  thirds: [] as readonly ChannelAccount[],
})

/** Asks for the list that the filter panel describes at this moment. */
export function getsessionlist(page = 1, size = PAGE_SIZE): void {
  list.load({ query: historyQuery(), conditions: applied() }, page, size)
}

export function getSessionSuccess(answer: CodeAndFields<HistoryListPage>): void {
  const isNewest = list.arrive()
  if (Number(answer.code) !== 1) showLoadFailed()
  else if (isNewest) sessionlistSuccess(answer)
}

export function sessionlistSuccess(answer: HistoryListPage | undefined): void {
  if (answer?.thirds) historyTable.thirds = answer.thirds
  if (!answer?.list) return
  arrangeColumns()
  const { page, size } = answer
  const { Item1: total, Item2: rows } = answer.list
  // Further pages keep the total of the first.
  list.show({ rows, page, size, ...(page === 1 && { total }) })
}

function arrangeColumns(): void {
  const chosen = columns.read()
  historyTable.header = columns.textOf(chosen)
  historyTable.columns = arrange(
    historyTable.columns.length ? historyTable.columns : historyColumns(),
    chosen,
  )
}

/** Keeps the chosen columns and shows the list with them. */
export function setTableHeader(text: string): void {
  if (!columns.save(columns.fieldsIn(text))) return showFailed()
  historyTable.header = text
  getsessionlist()
  showDone()
}
