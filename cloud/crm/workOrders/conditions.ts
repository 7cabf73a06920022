/*
 * Turns a request for a list of work orders into SQL conditions on a row `w`, each a fragment with
 * the values bound to it. What the agent may see comes first, then the scope, then, in the `found`
 * scope alone, one condition for each entry of the search. Entries with an operator or value that
 * does not fit end in `param_error` instead of being left out, as a dropped condition would widen
 * the list unnoticed.
 */
import { orderOperator as operator, orderScope, type OrderScope } from '@/contract/workOrders'
import { type CheckedCondition } from '@/contract/workOrderRequests'
import { ServiceError } from '@/contract/serviceError'
import { idsIn } from '@/cloud/ground/idsIn'
import { beginOfDay } from '@/cloud/ground/clock'
import { among, anyOf, not, places, where, type Condition } from '@/cloud/ground/store/conditions'
import type { OrderReader } from './access'

/** Orders that an agent gets copies of or follows. */
const taking = (part: 'ccids' | 'followids', agents: readonly number[]): Condition =>
  where(
    `w.id IN (SELECT workorderid FROM work_order_agents WHERE agentid IN (${places(agents)}) AND part = ?)`,
    ...agents,
    part,
  )

/** Given to one of the groups, and taken by nobody yet. */
const ofGroups = (groups: readonly number[]): Condition =>
  where(`w.assignedoid = 0 AND w.assignedgid IN (${places(groups)})`, ...groups)

/** What an agent has to see to. */
export const waitingFor = ({ id, groups }: Pick<OrderReader, 'id' | 'groups'>): Condition => {
  // The alternatives have to stay one bracketed unit behind the AND below. Otherwise an order of
  // the group that is long resolved would count as waiting.
  const given = anyOf(where('w.assignedoid = ?', id), ofGroups(groups))
  return where(`w.state IN (1, 2) AND ${given.sql}`, ...given.values)
}

/**
 * Several ways to see an order, any one of which is enough. An order given to a group is open to
 * its members until somebody takes it; after that a colleague needs one of the other ways. The
 * last subquery names no part, so copies and follows both count.
 */
export function readable({ id, groups, seesAll }: OrderReader): Condition[] {
  // No condition at all means no limit, so an empty list must not be read as "sees nothing".
  if (seesAll) return []
  return [
    anyOf(
      where('w.state = 0'),
      where('w.creator = ?', id),
      where('w.assignedoid = ?', id),
      where('w.handleroid = ?', id),
      ofGroups(groups),
      where('w.id IN (SELECT workorderid FROM work_order_agents WHERE agentid = ?)', id),
    ),
  ]
}

function inScope(scope: OrderScope, reader: OrderReader): Condition[] {
  const { id } = reader
  switch (scope) {
    case orderScope.unassigned:
      return [where('w.state = 0')]
    case orderScope.waiting:
      return [waitingFor(reader)]
    case orderScope.copied:
      return [taking('ccids', [id])]
    case orderScope.created:
      return [where('w.creator = ?', id)]
    case orderScope.resolved:
      return [where('w.handleroid = ? AND w.state = 3', id)]
    case orderScope.followed:
      return [taking('followids', [id])]
    // A scope without a case, `found` among them, narrows nothing by itself.
    default:
      return []
  }
}

const refuse = (): never => {
  throw new ServiceError('param_error')
}

function chosen(type: number, ids: Condition): Condition {
  if (type === operator.include) return ids
  return type === operator.noinclude ? not(ids) : refuse()
}

/**
 * The column goes into the SQL text as it is, so callers may pass nothing but fixed column names;
 * the value is bound.
 */
function equal(column: string, type: number, value: string): Condition {
  if (type === operator.equal) return where(`w.${column} = ?`, value)
  return type === operator.notequal ? where(`w.${column} <> ?`, value) : refuse()
}

/** Days are whole ones, the last of a range included. Where there is no time, none fits. */
function days(column: string, type: number, value: string): Condition {
  // A single day leaves `last` undefined. For a range that fails the check below, so a range
  // without its end is refused.
  const [first, last] = value.split('~').map(Number) as [number, number?]
  const end = type === operator.range ? last : first
  if (!Number.isSafeInteger(first) || !Number.isSafeInteger(end)) return refuse()
  // "More than" a day begins with the day after it, so nothing from the day itself fits.
  const from = type === operator.morethan ? beginOfDay(first, 1) : beginOfDay(first)
  if (type === operator.morethan) return where(`w.${column} >= ?`, from)
  if (type === operator.lessthan) return where(`w.${column} > 0 AND w.${column} < ?`, from)
  if (type !== operator.range) return refuse()
  // The lower bound is at least 1, which keeps rows with time 0 out even if the range reaches back
  // to the beginning of the epoch. The upper bound is the start of the day after the last one, and
  // excluded.
  return where(`w.${column} >= ? AND w.${column} < ?`, Math.max(from, 1), beginOfDay(end!, 1))
}

function idsAsked(value: string): number[] {
  // An empty list is refused as well as a value that is no whole number.
  const ids = idsIn(value)
  return ids.length && ids.every(Number.isSafeInteger) ? ids : refuse()
}

function conditionOf({ name, type, value }: CheckedCondition): Condition {
  switch (name) {
    case 'orderno':
      return equal(name, type, value.trim())
    case 'tmplateid':
      return equal(name, type, value)
    case 'ccids':
      return chosen(type, taking('ccids', idsAsked(value)))
    case 'state':
    case 'priority':
    case 'assignedoid':
      return chosen(type, among(`w.${name}`, idsAsked(value)))
    default:
      return days(name, type, value)
  }
}

export interface OrderSearch {
  scope: OrderScope
  search: readonly CheckedCondition[]
  reader: OrderReader
}

/** All that a list asks of a row `w` of `work_orders`, and that the agent may see. Conditions belong to saved filters. */
export const conditionsOf = ({ scope, search, reader }: OrderSearch): Condition[] => [
  ...readable(reader),
  ...inScope(scope, reader),
  ...(scope === orderScope.found ? search.map(conditionOf) : []),
]
