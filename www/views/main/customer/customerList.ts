import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type {
  CustomerCondition,
  CustomerListPage,
  CustomerQuery,
  CustomerScope,
  ListedCustomer,
} from '@/contract/customer'
import { ownFields } from '@/contract/settings/customers'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { getCurrentOperatorId, getCustomerFields } from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import type { Condition } from '@/www/shared/conditions/condition'
import { PAGE_SIZE, pagedList, type FoundPage } from '@/www/shared/lists/pagedList'
import { savedFilters, type FilterEntry } from '@/www/shared/lists/savedFilters'
import { columns } from './columns'
import { fromStored, ownedBy, toStored } from './conditions'

type Search = Pick<CustomerQuery, 'scope' | 'search'>
type Answer = CodeAndFields<CustomerListPage>

export const customerFilters = savedFilters<CustomerCondition[]>({
  key: 'customerFilter',
  empty: '',
  leave: () => chooseScope(''),
})

export const customerTable = shallowReactive({
  /** The chosen view; none while a saved filter is applied. */
  scope: '' as CustomerScope | undefined,
  counts: { all: 0, public: 0, owner: 0 },
  conditions: [] as Condition[],
  /** The columns beside the name, in the agent's order. */
  shown: [] as string[],
})

const found = answersInTurn<Answer>()
const started = answersInTurn<Answer>()
export const buildTable = found.arrive
export const readyCallBack = started.arrive

function pageOf(answer: Answer): FoundPage<ListedCustomer> | undefined {
  if (Number(answer.code) !== 1) return undefined
  const { all, public: pool, owner, customers: rows, count: total, page, size } = answer
  customerTable.counts = { all, public: pool, owner }
  return { rows, total, page, size }
}

export const list = pagedList<Search, ListedCustomer>(async (search, page, size) =>
  pageOf(await found.after(() => api.send('hostCustormer', 'crmGetCustomers', { ...search, page, size }))),
)

/** What is asked for now: conditions narrow every view. */
export function getFilter(page = list.page, size = list.size): CustomerQuery {
  const { scope = '', conditions } = customerTable
  return { page, size, scope, search: conditions.length ? conditions.map(toStored) : '' }
}

export function GetCustomers(page?: number, size?: number): void {
  const { page: wanted, size: length, ...search } = getFilter(page, size)
  void list.load(search, { page: Number(wanted), size: Number(length) })
}

/** The start of the screen, each time it is opened. */
export function openList(): void {
  Object.assign(customerTable, { scope: '', conditions: [], shown: columns.read() })
  Object.assign(list, { rows: undefined, page: 1, size: PAGE_SIZE })
  customerFilters.load()
  const first = { size: PAGE_SIZE, scope: 2 } as const
  void list.load(
    { scope: '', search: '' },
    { by: async () => pageOf(await started.after(() => api.send('hostCustormer', 'crmReady', first))) },
  )
}

export function chooseScope(scope: CustomerScope): void {
  Object.assign(customerTable, { scope, conditions: [] })
  customerFilters.applied = undefined
  GetCustomers(1, PAGE_SIZE)
}

/** The public pool goes with the right to it. */
export function followRights(): void {
  if (customerTable.scope === '0' && !checkPermissions('k15')) chooseScope('')
  else list.refresh()
}

/**
 * What a filter keeps of the list as it is shown. Filters stand beside the views, so what is saved in one keeps whose customers
 * it holds as a condition: otherwise it would find everybody's.
 */
export function conditionsToKeep(): CustomerCondition[] {
  const { scope, conditions } = customerTable
  const kept = conditions.map(toStored)
  return scope ? [...kept, ownedBy(scope === '1' ? getCurrentOperatorId()! : 0)] : kept
}

export function applyFilter({ id, value }: FilterEntry<CustomerCondition[]>): void {
  customerFilters.applied = id
  Object.assign(customerTable, { scope: undefined, conditions: value.map(fromStored) })
  GetCustomers()
}

/** Leaves out the columns of deleted fields for good: the next new field gets the key of one, and nobody has chosen it. */
export function forgetLostColumns(): void {
  const known = getCustomerFields().map(({ field }) => field)
  const kept = customerTable.shown.filter((field) => !ownFields.includes(field) || known.includes(field))
  if (known.length && kept.length < customerTable.shown.length && columns.save(kept))
    customerTable.shown = kept
}

/** Shows the chosen columns and keeps them for the next time. */
export function showColumns(fields: readonly string[]): boolean {
  if (!columns.save(fields)) return false
  customerTable.shown = [...fields]
  GetCustomers()
  return true
}
