/*
 * Finds customers for the agents' list, its counts and its export, held to what the reading agent
 * may see. Scope, reader and conditions are turned into store conditions, which give ids with the
 * newest first; the full records are then read id by id. A total without conditions comes from the
 * sums kept per owner in customer_counts, so that plain lists needn't count the customers
 * themselves.
 */
import type { CheckedCondition, CustomerListPage, CustomerScope, ListedCustomer } from '@/contract/customer'
import { ownNumber } from '@/cloud/conversations/chat/visitors/ownNumber'
import { forgetRules } from '@/cloud/conversations/sensitiveWords/filter'
import { among, numbersOf, type Condition } from '@/cloud/ground/store/conditions'
import type { Store } from '@/cloud/ground/store/store'
import { isOpenTo, ownersFor, type Reader } from './access'
import { conditionOf } from './conditions'
import type { CustomerTables } from './schema'

type CustomerCounts = CustomerTables['customer_counts']

export interface CustomerSearch {
  scope: CustomerScope
  search: CheckedCondition[]
  reader: Reader
}

/** Whose customers a scope holds, as far as the agent may see them; without an end everybody's. */
function ownersIn(scope: CustomerScope, reader: Reader): number[] | undefined {
  // An agent who may not see customers of owner 0 gets an empty list here, not undefined, since
  // undefined opens everybody's.
  if (scope === '1') return [reader.id]
  if (scope === '0') return isOpenTo(0, reader) ? [0] : []
  return ownersFor(reader)
}

function inScope(scope: CustomerScope, reader: Reader): Condition[] {
  const owners = ownersIn(scope, reader)
  // An empty array is truthy, so an agent who may see nobody still gets a condition; only
  // undefined goes without one.
  return owners ? [among('owneroid', owners)] : []
}

/**
 * Knows nothing of search conditions, only of owners. With 3 kept for owner 0 and 5 for agent 7,
 * scope '1' gives agent 7 a count of 5, and an empty list of owners gives 0.
 */
function countIn(store: Store, scope: CustomerScope, reader: Reader): number {
  const owners = ownersIn(scope, reader)
  const counts = store.statement('SELECT owneroid, count FROM customer_counts').all() as CustomerCounts[]
  return counts
    .filter(({ owneroid }) => !owners || owners.includes(owneroid))
    .reduce((sum, { count }) => sum + count, 0)
}

const found = (store: Store, { scope, search, reader }: CustomerSearch): Condition[] => [
  ...inScope(scope, reader),
  ...search.map((condition) => conditionOf(store, condition)),
]

/** The ids of all that is found, the newest first. */
export const customerIds = (store: Store, search: CustomerSearch, most = -1, offset = 0): number[] =>
  numbersOf(
    store,
    'id FROM customers',
    found(store, search),
    'ORDER BY id DESC LIMIT ? OFFSET ?',
    most,
    offset,
  )

/** A page of what is found, the newest first; a page past the end gives the last one. */
export function findCustomers(
  store: Store,
  { page: wanted, size, ...search }: CustomerSearch & { page: number; size: number },
): CustomerListPage {
  const { scope, reader } = search
  // What agents may read can have changed since this process looked last.
  forgetRules(store)
  const total = search.search.length
    ? numbersOf(store, 'count(*) FROM customers', found(store, search))[0]!
    : countIn(store, scope, reader)
  // With 45 found and 20 to a page there are 3 pages, so a wish for page 9 gives page 3, read from
  // offset 40. With nothing found the page is still 1.
  const page = Math.min(wanted, Math.max(1, Math.ceil(total / size)))
  const ids = total ? customerIds(store, search, size, (page - 1) * size) : []
  return {
    all: countIn(store, '', reader),
    public: countIn(store, '0', reader),
    owner: countIn(store, '1', reader),
    customers: listed(store, ids),
    count: total,
    size,
    page,
  }
}

/**
 * A remark that is empty gives way to the nickname as the name. Visitors without a session keep
 * their row through the left join, with null for what the session would tell.
 */
const ROW = `SELECT c.*, coalesce(nullif(v.remark, ''), v.nickname) AS name, v.nickname, v.avatar, v.accessway,
    v.appname, v.appkind, v.apptype, v.openid, v.tagids, v.sessionid, s.pagerefer, s.searchkey, s.scene
  FROM customers c JOIN visitors v ON v.visitorid = c.visitorid LEFT JOIN sessions s ON s.sessionid = v.sessionid`

/** The records of customers, in the order of their ids. */
export function listed(store: Store, ids: readonly number[]): ListedCustomer[] {
  const statement = store.statement(`${ROW} WHERE c.id = ?`)
  // Asking id by id keeps the order of the ids, which a single query with a list of them wouldn't
  // promise. An id without a record is left out.
  return ids.flatMap((id) => withNumber(store, statement.get(id)) ?? [])
}

export const listedVisitor = (store: Store, visitorid: string): ListedCustomer | undefined =>
  withNumber(store, store.statement(`${ROW} WHERE c.visitorid = ?`).get(visitorid))

/**
 * What ownNumber gives is spread last, so it wins over a field of the same name in the row.
 */
const withNumber = (store: Store, row: unknown): ListedCustomer | undefined =>
  row ? { ...(row as ListedCustomer), ...ownNumber(store, row as ListedCustomer) } : undefined
