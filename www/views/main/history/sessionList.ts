import { shallowReactive, toRaw } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { ChannelAccount } from '@/contract/channelAccounts'
import type { HistoryListPage, HistoryQuery, HistorySession } from '@/contract/history'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { PAGE_SIZE, pagedList, type FoundPage } from '@/www/shared/lists/pagedList'
import { showDone } from '@/www/shared/prompts'
import { arrange, columns, historyColumns, type HistoryColumn } from './columns'
import { filterForm, type FilterForm } from './filterForm'
import { task } from './historyExport'
import { historyQuery } from './historyQuery'

interface Search {
  query: HistoryQuery
  /** What the panel held then: tags, agents and groups can get other names while the list is open. */
  form: FilterForm
}

const answers = answersInTurn<CodeAndFields<HistoryListPage>>()
export const getSessionSuccess = answers.arrive

export const list = pagedList<Search, HistorySession>(async ({ query: search }, page, size) => {
  const answer = await answers.after(() =>
    api.send('hostHistory', 'getsessionlist', { search, page, size } as never),
  )
  return Number(answer.code) === 1 ? pageOf(answer) : undefined
})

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
  task.searched()
  void list.load({ query: historyQuery(), form: structuredClone(toRaw(filterForm)) }, { page, size })
}

function pageOf({ thirds, list: found, page, size }: HistoryListPage): FoundPage<HistorySession> {
  if (thirds) historyTable.thirds = thirds
  arrangeColumns()
  const { Item1: total, Item2: rows } = found
  // Further pages keep the total of the first.
  return { rows, page, size, ...(page === 1 && { total }) }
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
export function setTableHeader(text: string): boolean {
  if (!columns.save(columns.fieldsIn(text))) return false
  historyTable.header = text
  getsessionlist()
  showDone()
  return true
}
