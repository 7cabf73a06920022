import { shallowReactive } from 'vue'
import type { AgentGroup, AgentRecord, StaffLists } from '@/contract/agents'
import type { ErrorCodeAndData } from '@/contract/answers'
import { codesOf } from '@/contract/permissions'
import { covers } from '@/contract/roles'
import { sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'

/** An agent with the groups as a list. */
export type Agent = Omit<AgentRecord, 'groupids'> & { groupids: string[] }
export type Role = StaffLists['roles'][number]

/** The company's agents, groups and roles, and which of the agents show. */
export const staff = shallowReactive({
  agents: [] as readonly Agent[],
  groups: [] as readonly AgentGroup[],
  roles: [] as readonly Role[],
  /** Ids as text; empty for all. */
  group: '',
  role: '',
  word: '',
  /** Who was added last, and has to be told how to sign in. */
  added: '',
})

const loaded = answersInTurn<ErrorCodeAndData<StaffLists>>()
const reloaded = answersInTurn<ErrorCodeAndData<AgentRecord[]>>()
const groupsReloaded = answersInTurn<ErrorCodeAndData<{ groups: AgentGroup[] }>>()
export const ready = loaded.arrive
export const reloadOperatorCallback = reloaded.arrive
export const reloadOperatorGroupCallback = groupsReloaded.arrive

const byId = <T extends { id: number }>(entries: readonly T[]) => entries.toSorted((a, b) => a.id - b.id)

function readAgent(record: AgentRecord): Agent {
  return { ...record, groupids: (JSON.parse(record.groupids || '[]') as (string | number)[]).map(String) }
}

/** What is filtered by a group or role that is gone would show nobody. */
export function dropLostFilters(): void {
  const isThere = (list: readonly { id: number }[], chosen: string) =>
    list.some(({ id }) => String(id) === chosen)
  if (!isThere(staff.groups, staff.group)) staff.group = ''
  if (!isThere(staff.roles, staff.role)) staff.role = ''
}

export function loadStaff(): Promise<boolean> {
  Object.assign(staff, { group: '', role: '', word: '', added: '' })
  return reloadStaff()
}

export async function reloadStaff(): Promise<boolean> {
  const { error_code: code, data } = await loaded.after(() =>
    api.send('hostOperators', 'operatorsReady', 'JSCusGrouping.ready'),
  )
  if (code) return false
  const { groups, roles, operators } = data
  Object.assign(staff, { groups: byId(groups), roles: byId(roles), agents: byId(operators).map(readAgent) })
  dropLostFilters()
  return true
}

export async function reloadAgents(): Promise<boolean> {
  const { error_code: code, data } = await reloaded.after(() =>
    api.send('hostOperators', 'oprsGetOperators', {}, 'JSCusGrouping.reloadOperatorCallback'),
  )
  if (code === 0) staff.agents = byId(data).map(readAgent)
  return code === 0
}

export async function reloadGroups(): Promise<boolean> {
  const { error_code: code, data } = await groupsReloaded.after(() =>
    api.send('hostOperators', 'oprsGetGroups', 'JSCusGrouping.reloadOperatorGroupCallback'),
  )
  if (code) return false
  staff.groups = byId(data.groups)
  dropLostFilters()
  return true
}

export const membersOf = (group: string): readonly Agent[] =>
  staff.agents.filter(({ groupids }) => groupids.includes(group))

export const shownAgents = (): readonly Agent[] =>
  (staff.group ? membersOf(staff.group) : staff.agents)
    .filter(({ roleid }) => !staff.role || String(roleid) === staff.role)
    .filter(({ operatorname }) => operatorname.includes(staff.word))

export const roleOf = (agent: Agent | undefined): Role | undefined =>
  staff.roles.find(({ id }) => sameId(id, agent?.roleid))

/** Whether the signed-in agent may give a role, and change the accounts of those who hold it. */
export function mayGive(role: Role | undefined): boolean {
  const own = roleOf(staff.agents.find(({ id }) => sameId(id, getCurrentOperatorId())))
  return own !== undefined && role !== undefined && covers(own, role)
}

const opensCustomers = (role: Role | undefined) => codesOf(role?.permission ?? '').includes('k13')

/** Whether an agent loses all customers by another role: whoever can't open them owns none. */
export const losesCustomers = (agent: Agent, roleid: string): boolean =>
  roleid !== '' &&
  opensCustomers(roleOf(agent)) &&
  !opensCustomers(staff.roles.find(({ id }) => sameId(id, roleid)))
