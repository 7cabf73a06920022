import {
  orderScope,
  workOrderState,
  type LostWorkOrder,
  type OrderScope,
  type WorkOrder,
  type WorkOrderState,
} from '@/contract/workOrders'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { passingTime } from '@/www/common/util/clock'
import { format } from '@/www/common/util/date'
import { getGroupName, getOperatorName } from '@/www/shared/config/lookups'

type Key = Parameters<typeof WorkOrder_MultiLang.getLngStr>[0]

interface Code<Type extends string> {
  id: string
  type: Type
  name: string
}

const { getLngStr } = WorkOrder_MultiLang
const codes = <const Type extends string>(
  entries: readonly (readonly [type: Type, key: Key])[],
): Code<Type>[] => entries.map(([type, key], code) => ({ id: String(code), type, name: getLngStr(key) }))

/** From low to urgent, by their codes. */
export const levelOption = () =>
  codes([
    ['low', 'string1'],
    ['middle', 'string2'],
    ['high', 'string3'],
    ['urgent', 'string4'],
  ])

export const stateOption = () =>
  codes([
    ['unassigned', 'string5'],
    ['pending', 'string6'],
    ['processing', 'string7'],
    ['processed', 'string8'],
  ])

/** What isn't known counts as urgent. */
export const levelOf = ({ priority }: Pick<WorkOrder, 'priority'>) =>
  levelOption()[priority] ?? levelOption()[3]!

export const stateOf = ({ state }: Pick<WorkOrder, 'state'>) => stateOption()[state]

export type StateAction = 'escalate' | 'assign' | 'accept' | 'resolve' | 'reopen'

const { unassigned, open, working, resolved } = workOrderState

/** What can be done with a work order in each state, in the order of the buttons. */
export const stateOperateOption: Record<WorkOrderState, readonly StateAction[]> = {
  [unassigned]: ['escalate', 'assign', 'accept'],
  [open]: ['escalate', 'assign', 'resolve'],
  [working]: ['escalate', 'assign', 'resolve'],
  [resolved]: ['reopen'],
}

const scopes: Record<Exclude<OrderScope, 7>, Key> = {
  [orderScope.all]: 'string88',
  [orderScope.unassigned]: 'string5',
  [orderScope.waiting]: 'string91',
  [orderScope.copied]: 'string92',
  [orderScope.created]: 'string93',
  [orderScope.resolved]: 'string94',
  [orderScope.followed]: 'string95',
}
export type ListedScope = `${Exclude<OrderScope, 7>}`

export const scopeName = (scope: ListedScope): string => getLngStr(scopes[Number(scope) as 0])

export const timeText = (time?: number): string => (time ? format(time, 'YYYY-MM-DD hh:mm:ss') : '-')

/** What is resolved has been done. */
export const isOverdue = (
  { expiretime, state }: Pick<WorkOrder, 'expiretime' | 'state'>,
  now = passingTime(),
): boolean => state !== workOrderState.resolved && expiretime > 0 && expiretime < now

/** Who has the work order: an agent, or a group as long as nobody of it has taken it. */
export function assigneeOf({
  assignedoid,
  assignedgid,
}: Pick<WorkOrder, 'assignedoid' | 'assignedgid'>): string {
  if (assignedoid > 0) return getOperatorName(assignedoid)
  return assignedgid > 0 ? getGroupName(assignedgid) : '-'
}

/** Who took the work order away: whoever has it, or resolved it where nobody had it. */
export const holderOf = (order: LostWorkOrder): string =>
  order.assignedoid || order.assignedgid ? assigneeOf(order) : getOperatorName(order.handleroid)
