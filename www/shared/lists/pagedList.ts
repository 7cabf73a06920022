import { shallowReactive } from 'vue'

export const PAGE_SIZE = 20

/**
 * The state of a list that is asked for page by page; `ListTable.vue` and `ListPager.vue` show it. Further pages belong
 * to the search that gave the first one, whatever the filter holds by then.
 *
 *     const list = pagedList<Query, Row>((search, page, size) => api.send('hostHistory', 'getsessionlist', …))
 *     list.load(search)                       // from the filter
 *     if (list.arrive()) list.show(answer)    // at the entry point
 */
export function pagedList<Search, Row>(send: (search: Search, page: number, size: number) => void) {
  let asked: Search | undefined
  let due = 0

  const list = shallowReactive({
    /** None before the first answer. */
    rows: undefined as readonly Row[] | undefined,
    /** The search that gave the rows. */
    search: undefined as Search | undefined,
    total: 0,
    page: 1,
    size: PAGE_SIZE,
    loading: false,

    load(search: Search, page = 1, size = PAGE_SIZE): void {
      request(search, page, size)
    },

    turn(page: number, size = list.size): void {
      // A search that failed is over: its rows never came.
      const search = list.loading ? asked : list.search
      if (search !== undefined) request(search, page, size)
    },

    /** Answers come in the order of the requests. False for one that a newer request has overtaken. */
    arrive(): boolean {
      due = Math.max(0, due - 1)
      list.loading = due > 0
      return !list.loading
    },

    show(found: { rows: readonly Row[]; total?: number; page: number; size: number }): void {
      Object.assign(list, found, { search: asked })
    },
  })

  function request(search: Search, page: number, size: number): void {
    asked = search
    due++
    list.loading = true
    send(search, page, size)
  }
  return list
}
