import type { FormerOperator, OperatorEntry } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { findById, sameId } from '@/www/modules/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { getGroupName } from '@/www/shared/config/lookups'
import { nameOf, type SourceItem } from './choice'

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

/** Those who are gone, told apart from who is there now and has the same name. */
export function formerBeside<T extends SourceItem>(
  former: readonly T[],
  present: readonly SourceItem[],
): T[] {
  const names = new Set(present.map(nameOf))
  return former.map((one) => {
    const name = nameOf(one)
    return names.has(name) ? { ...one, name: Main_MultiLang.getLngStr('deleted_account', name) } : one
  })
}

/** The same with who has left the company, also where their group is gone: for filters, which find what they did. */
export function agentsOfAllTimes(): SourceItem[] {
  const { GroupList = [], OperatorList = [], FormerOperatorList = [] } = JSConfig
  const gone = new Set(
    FormerOperatorList.map(({ groupid }) => groupid).filter((id) => !findById(GroupList, id)),
  )
  const groups = [...GroupList, ...[...gone].map((id) => ({ id, name: getGroupName(id) }))]
  return inGroups(groups, [...OperatorList, ...formerBeside(FormerOperatorList, OperatorList)])
}
