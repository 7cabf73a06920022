import type { FormerOperator, OperatorEntry } from '@/contract/sharedConfig'
import { findById, sameId } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { getGroupName, getNameAmongOthers } from '@/www/shared/config/lookups'
import type { SourceItem } from './choice'

const inGroups = (groups: readonly SourceItem[], agents: readonly FormerOperator[]): SourceItem[] =>
  groups.map(({ id, name }) => ({
    id,
    name,
    children: agents.filter(({ groupid }) => sameId(groupid, id)),
  }))

/** The agent groups, each with its agents: what agent pickers offer. */
export function agentTree(isOffered = (_agent: OperatorEntry): boolean => true): SourceItem[] {
  const { GroupList = [], OperatorList = [] } = JSConfig
  return inGroups(GroupList, OperatorList.filter(isOffered))
}

/** The same with who has left the company, also where their group is gone: for filters, which find what they did. */
export function agentsOfAllTimes(): SourceItem[] {
  const { GroupList = [], OperatorList = [], FormerOperatorList = [] } = JSConfig
  const gone = new Set(
    FormerOperatorList.map(({ groupid }) => groupid).filter((id) => !findById(GroupList, id)),
  )
  const groups = [...GroupList, ...[...gone].map((id) => ({ id, name: getGroupName(id) }))]
  const former = FormerOperatorList.map((one) => ({ ...one, operatorname: getNameAmongOthers(one.id) }))
  return inGroups(groups, [...OperatorList, ...former])
}
