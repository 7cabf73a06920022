/*
 * Hands searches for visitors and messages on, for visitors with a numeric agent id.
 */
import { answers } from '../../../area'
import { searchMessages, searchVisitors } from '../search'

export const searchOperations = answers('hostChat', {
  visitorSearch: (desk, { keyword, oid }) => searchVisitors(desk, keyword, Number(oid)),
  chatHistorySearch: (desk, query) => searchMessages(desk, query),
})
