import { shallowReactive } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import type { HistorySessionList } from '@/contract/history'

/** The past conversations of the open conversation's visitor. */
export const historyRecords = shallowReactive({
  page: null as VisitorAnswer<HistorySessionList> | null,

  setPage(page: VisitorAnswer<HistorySessionList> | null): void {
    historyRecords.page = page
  },
})
