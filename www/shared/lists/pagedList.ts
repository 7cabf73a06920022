import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import type { Id } from '@/contract/sharedConfig'
import { sameId } from '@/www/common/ids'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showLoadFailed } from '@/www/shared/prompts'
import { onNewsMissed } from '@/www/common/requests/missedNews'

export const PAGE_SIZE = 20

export interface FoundPage<Row> {
  rows: readonly Row[]
  /** Left out where further pages keep the total of the first. */
  total?: number
  page: number
  size: number
}

/** The page in an answer that holds a list and its count; nothing for a refusal. */
export const pageIn = <Row>(
  { error_code, data }: ErrorCodeAndData<{ list: readonly Row[]; count: number }>,
  page: number,
  size: number,
): FoundPage<Row> | undefined =>
  error_code === 0 ? { rows: data.list, total: data.count, page, size } : undefined

const MOST_ROWS = 100

/** One row of a list that is asked for page by page: null once it is gone, nothing if the list can't be had. */
export async function rowOf<Row extends { id: Id }>(
  ask: (page: number, size: number) => Promise<FoundPage<Row> | undefined>,
  id: Id,
): Promise<Row | null | undefined> {
  for (let page = 1, total = 0; ; page++) {
    const found = await ask(page, MOST_ROWS)
    if (!found) return undefined
    const row = found.rows.find((one) => sameId(one.id, id))
    if (row) return row
    total = found.total ?? total
    if (page * MOST_ROWS >= total) return null
  }
}

/** Nothing for an answer that is a refusal. */
type Ask<Search, Row> = (search: Search, page: number, size: number) => Promise<FoundPage<Row> | undefined>

/**
 * The state of a list that is asked for page by page; `ListTable.vue` and `ListPager.vue` show it. Only the newest
 * answer is drawn; what fails is told, and leaves the list as it was. Further pages belong to the search that gave the
 * first one, whatever the filter holds by then.
 *
 *     const list = pagedList<Query, Row>(async (search, page, size) => {
 *       const { code, data } = await api.invoke('hostRules', 'getList', { ...search, page, size })
 *       return code === 0 ? data : undefined
 *     })
 *     list.load(search)
 *
 * An answer that comes to an entry point is awaited with `answersInTurn`. Where another operation gives the first
 * page, with all that the screen needs at its start, `askFirst` is that one: `list.load(search, { by: askFirst })`.
 * `tellFailed` has other words for a failure.
 */
export function pagedList<Search, Row>(ask: Ask<Search, Row>, tellFailed = showLoadFailed) {
  const take = newestAnswer()
  let asked: Search | undefined

  const list = shallowReactive({
    /** None before the first answer. */
    rows: undefined as readonly Row[] | undefined,
    /** The search that gave the rows. */
    search: undefined as Search | undefined,
    total: 0,
    page: 1,
    size: PAGE_SIZE,
    loading: false,
    /** Asks once more, after a failure. */
    again: undefined as (() => void) | undefined,

    load(
      search: Search,
      { page = 1, size = PAGE_SIZE, by = ask }: { page?: number; size?: number; by?: Ask<Search, Row> } = {},
    ): Promise<void> {
      asked = search
      Object.assign(list, { loading: true, again: undefined })
      return take(
        by(search, page, size).catch((error: unknown) => void console.error(error)),
        (found) => {
          list.loading = false
          if (!found) {
            list.again = () => void list.load(search, { page, size, by })
            return tellFailed()
          }
          if (!isLeft(found, page, size)) Object.assign(list, found, { search })
        },
      )
    },

    /** Another page or page size. */
    turn(page: number, size = list.size): void {
      // A search that failed is over: its rows never came.
      const search = list.loading ? asked : list.search
      if (search !== undefined) void list.load(search, { page, size })
    },

    /** The same page again, as after a change to one of its rows. */
    reload: (): void => list.turn(list.page),

    /** The same without a sign of it, as after a change in another window: ticks and place stay. */
    refresh(): void {
      const { search, page, size, loading } = list
      if (loading || search === undefined) return
      void take(
        ask(search, page, size).catch(() => undefined),
        (found) => void (found && !isLeft(found, page, size) && Object.assign(list, found)),
      )
    },
  })

  // A search that failed in a break would leave the rows of the one before below its name.
  onNewsMissed(() => list.again?.())

  /** Turns back from a page that has lost its only row. */
  function isLeft({ rows, total = list.total }: FoundPage<Row>, page: number, size: number): boolean {
    const last = Math.max(1, Math.ceil(total / size))
    const isGone = !rows.length && last < page
    if (isGone) list.turn(last)
    return isGone
  }
  return list
}

/** What a table and its pager show of a list, whatever it is searched by. */
export type ShownList<Row> = Pick<
  ReturnType<typeof pagedList<unknown, Row>>,
  'again' | 'loading' | 'page' | 'size' | 'total' | 'turn'
> & { rows: readonly Row[] | undefined }
