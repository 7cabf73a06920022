/*
 * Holds the work order that is open in the drawer and sends the changes an agent makes to it.
 * Following, assigning and the confirmed actions all end in `updateWorkOrder`, which waits for the
 * host's answer and shows the result. It leaves `detail.current` as it is, since the new state
 * comes separately as a push. The computed values are derived from `detail.current` and follow
 * when it is replaced.
 */
import { computed, shallowReactive } from 'vue'
import type { CodeAndData } from '@/contract/answers'
import { enumErrorCode } from '@/contract/enums'
import {
  REFUSED_BY_RULE,
  type LostWorkOrder,
  type WorkOrder,
  type WorkOrderRefusal,
} from '@/contract/workOrders'
import { type WorkOrderChange } from '@/contract/workOrderRequests'
import { Main_MultiLang } from '@/www/i18n/main'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { findById, sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { getCurrentOperatorId, getCurrentOperatorInfo } from '@/www/shared/config/lookups'
import { showConfirm, showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { stateOperateOption, type StateAction } from './codes'

/**
 * The conditional applies `Omit` to each member of the union separately; a plain `Omit` would keep
 * only the keys they share.
 */
type Fields<Change> = Change extends unknown ? Omit<Change, 'id'> : never
type Change = Fields<WorkOrderChange>
type Answer = CodeAndData<{ reminder?: 1 }> & Partial<WorkOrderRefusal>

/** The work order that is open in the drawer. */
export const detail = shallowReactive({
  open: false,
  current: undefined as WorkOrder | undefined,
  /** Who has it now, once the agent may no longer see it. */
  lost: undefined as LostWorkOrder | undefined,
  /** A change is on its way. */
  busy: false,
})

export const isOpen = (id: number): boolean => detail.open && detail.current?.id === id

const answers = answersInTurn<Answer>()
export const updateWorkOrderCallback = answers.arrive

/** Asks for one change; what it makes of the work order arrives as a push, here as in every other window. */
export async function updateWorkOrder(change: Change, order = detail.current): Promise<boolean> {
  if (!order) return false
  detail.busy = true
  const { code, description } = await answers.after(() =>
    api.send(
      'hostWorkOrder',
      'updateWorkOrder',
      { id: order.id, ...change } as never,
      'JSWorkOrder.updateWorkOrderCallback',
    ),
  )
  detail.busy = false
  if (Number(code) === 1) showDone()
  else if (String(description) === REFUSED_BY_RULE) showErrorTip(WorkOrder_MultiLang.getLngStr('string70'))
  else if (code === enumErrorCode.session_status_error)
    showErrorTip(WorkOrder_MultiLang.getLngStr('visitorid' in change ? 'linked_before' : 'gone_before'))
  else showFailed()
  return Number(code) === 1
}

const ownId = () => Number(getCurrentOperatorId())
const ownGroup = () => Number(getCurrentOperatorInfo()?.groupid ?? 0)

/**
 * Splitting an empty text gives one empty entry, which the filter removes.
 */
const followers = computed(() => (detail.current?.followids ?? '').split(',').filter(Boolean))
export const isFollowed = computed(() => followers.value.some((id) => sameId(id, ownId())))

export function follow(): void {
  const others = followers.value.filter((id) => !sameId(id, ownId()))
  // The whole list is sent, not the difference. For agent 7, "4,7" becomes "4", and "4" becomes
  // "4,7".
  void updateWorkOrder({ followids: (isFollowed.value ? others : [...others, ownId()]).join(',') })
}

export function assignTo(agentid: number): void {
  // The agent's group goes along with the assignment; 0 stands for an agent without one or not in
  // the list.
  const groupid = Number(findById(JSConfig.OperatorList, agentid)?.groupid ?? 0)
  void updateWorkOrder({ assignedoid: agentid, assignedgid: groupid, state: 1 })
}

/**
 * `assign` is absent because it needs an agent to be picked and goes through `assignTo`; `Asked`
 * keeps it out of `act`.
 */
const questions = {
  escalate: 'string38',
  accept: 'string39',
  resolve: 'string40',
  reopen: 'string41',
} as const
type Asked = keyof typeof questions

/**
 * State codes are positions in `stateOption`: 0 unassigned, 1 pending, 3 processed. Reopening
 * therefore leads back to pending and sends no assignee. These are functions so that the agent's
 * id and group are read on confirmation.
 */
const changes: Record<Asked, () => Change> = {
  escalate: () => ({ reminder: 1 }),
  accept: () => ({ assignedoid: ownId(), assignedgid: ownGroup(), state: 1, oldstate: 0 }),
  resolve: () => ({ handleroid: ownId(), handlergid: ownGroup(), state: 3 }),
  reopen: () => ({ state: 1 }),
}

/** Does one of the state's actions, once the agent has confirmed it. */
export function act(action: Asked): void {
  // Taken before the question is asked: should another work order be opened meanwhile, the change
  // still goes to the one the agent was asked about.
  const order = detail.current
  showConfirm(
    Main_MultiLang.getLngStr('string13'),
    WorkOrder_MultiLang.getLngStr(questions[action]),
    () => void updateWorkOrder(changes[action](), order),
  )
}

/**
 * Empty while nothing is open, and for a state without an entry.
 */
export const actions = computed<readonly StateAction[]>(() =>
  detail.current ? (stateOperateOption[detail.current.state] ?? []) : [],
)

/** Whether the agent has the work order, alone or with the group. */
export const isMine = ({ assignedoid, assignedgid }: WorkOrder): boolean =>
  sameId(assignedoid, ownId()) || (assignedgid > 0 && sameId(assignedgid, ownGroup()))
