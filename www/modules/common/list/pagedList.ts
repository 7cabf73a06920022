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
  let search: Search | undefined
  let due = 0

  const list = shallowReactive({
    /** None before the first answer. */
    rows: undefined as readonly Row[] | undefined,
    total: 0,
    page: 1,
    size: PAGE_SIZE,
    loading: false,

    load(wanted: Search, page = 1, size = PAGE_SIZE): void {
      search = wanted
      request(page, size)
    },

    turn(page: number, size = list.size): void {
      request(page, size)
    },

    /** Answers come in the order of the requests. False for one that a newer request has overtaken. */
    arrive(): boolean {
      due = Math.max(0, due - 1)
      list.loading = due > 0
      return !list.loading
    },

    show(found: { rows: readonly Row[]; total?: number; page: number; size: number }): void {
      Object.assign(list, found)
    },
  })

  function request(page: number, size: number): void {
    if (search === undefined) return
    due++
    list.loading = true
    send(search, page, size)
  }
  return list
}
