import { shallowReactive } from 'vue'
import type { LeaveSearch } from '@/contract/leaveMessages'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import type { FilterEntry } from '@/www/shared/lists/savedFilters'
import { formSearch, leaveFilters, savedSearch, type FilterForm, type LeaveCondition } from './filterForm'

type Conditions = Omit<LeaveSearch, 'order'>

const me = () => Number(getCurrentOperatorId())

/** The views of the list that every agent has. */
const views = {
  all: () => ({}),
  mine: () => ({ status: 0, oids: me() }),
  replied: () => ({ oid: me() }),
  handled: () => ({ status: 2, oids: me() }),
  pending: () => ({ status: '0' }),
  processing: () => ({ status: '1' }),
  processed: () => ({ status: '2' }),
  noProcess: () => ({ status: '3' }),
} satisfies Record<string, () => Conditions>

export type View = keyof typeof views
export type SavedView = FilterEntry<LeaveCondition[]>['id']

/** Everything in these is settled: nothing is left to do with several at once. */
const settledViews: readonly View[] = ['handled', 'processed', 'noProcess']

const isView = (marked: View | SavedView): marked is View => Object.hasOwn(views, marked)

const newState = () => ({
  /** What the list shows: a view, a saved filter, or nothing for what the filter panel holds. */
  marked: 'all' as View | SavedView | undefined,
  /** Marked again when the filter panel closes without having been applied. */
  last: 'all' as View | SavedView,
  /** The filter panel stands in place of the list. */
  filtering: false,
  /** What the panel held when the list was asked for that, as long as it shows that. */
  applied: undefined as FilterForm | undefined,
  newestFirst: true,
  /** As the last view left it. */
  takesBatches: true,
})

export const menu = shallowReactive(newState())
export const resetMenu = (): void => void Object.assign(menu, newState())

export function mark(marked: View | SavedView): void {
  Object.assign(menu, { marked, last: marked, filtering: false, applied: undefined })
  if (isView(marked)) menu.takesBatches = !settledViews.includes(marked)
}

function conditions(): Conditions {
  const { marked } = menu
  if (marked === undefined) return formSearch()
  if (isView(marked)) return views[marked]()
  return savedSearch(leaveFilters.entries.find(({ id }) => id === marked)?.value ?? [])
}

/** What the list is asked for at this moment. */
export const search = (): LeaveSearch => ({ ...conditions(), order: menu.newestFirst ? '1' : '0' })
