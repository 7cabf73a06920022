import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { findById, sameId } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { agentsOfAllTimes, agentTree } from '@/www/shared/cascader/agentTree'
import { findItemById, nameOf, type ChosenItem, type SourceItem } from '@/www/shared/cascader/choice'
import { findOperator, getNameAmongOthers } from '@/www/shared/config/lookups'

/** The group under which pickers offer the AI employees. */
export const ROBOTS = 'robot'

/** A chosen agent with the group that it was chosen under, or without `oid` a whole group. */
export interface Target {
  gid: string
  oid: string
}

/** The agents of a list of ids, or of ids joined by commas, each in its group of today; those that are gone are left out. */
export function targetsOf(ids: string | readonly Id[]): Target[] {
  const list = typeof ids === 'string' ? ids.split(',').filter(Boolean) : ids
  return list.flatMap((id) => {
    const agent = findById(JSConfig.OperatorList, id)
    return agent ? { gid: String(agent.groupid), oid: String(agent.id) } : []
  })
}

/** The same for a condition: who is gone stays in it, or it would be none. */
export const soughtAgents = (ids: string): Target[] =>
  ids
    .split(',')
    .filter(Boolean)
    .map((oid) => {
      const former = findById(JSConfig.FormerOperatorList, oid)
      return targetsOf([oid])[0] ?? { gid: String(former?.groupid ?? ''), oid }
    })

/** What a filter calls those whom it seeks. */
export const soughtNames = (targets: readonly Target[]): string =>
  targets
    .map((target) => targetName(target) || (findOperator(target.oid) ? getNameAmongOthers(target.oid) : ''))
    .filter(Boolean)
    .join(',')

/** Who is stored as the target of something, an agent or without one a group, as a choice; nothing for who is gone. */
export function storedTarget({ gid, oid }: { gid: Id; oid: Id }): Target[] {
  if (Number(oid) > 0) return targetsOf([oid])
  return findById(JSConfig.GroupList, gid) ? [{ gid: String(gid), oid: '' }] : []
}

/** The ids of the chosen agents, whole groups left out. */
export const agentIds = (targets: readonly Target[]): string[] =>
  targets.flatMap(({ oid }) => (oid ? oid : []))

/** The name of the agent, or of the group where that is chosen whole; nothing for one that is gone. */
export function targetName({ gid, oid }: Target): string {
  if (gid === ROBOTS)
    return oid ? (findById(JSConfig.RobotList, oid)?.name ?? '') : Main_MultiLang.getLngStr('aigroup')
  if (oid) return findById(JSConfig.OperatorList, oid)?.operatorname ?? ''
  return findById(JSConfig.GroupList, gid)?.name ?? ''
}

/** The groups with their agents, and below a name of their own the AI employees; with `former` also those of before. */
export function targetTree(robots: boolean | string, former = false): SourceItem[] {
  const groups = former ? agentsOfAllTimes() : agentTree()
  if (!robots) return groups
  const { RobotList = [], FormerRobotList = [] } = JSConfig
  const name = robots === true ? Main_MultiLang.getLngStr('aigroup') : robots
  const gone = FormerRobotList.map((one) => ({ ...one, name: getNameAmongOthers(one.id, true) }))
  return [...groups, { id: ROBOTS, name, children: former ? [...RobotList, ...gone] : RobotList }]
}

/** Several are always agents: a group that is ticked stands for each of its own. */
export function treeChoice(targets: readonly Target[], tree: readonly SourceItem[]): ChosenItem[] {
  return tree.flatMap(({ id = '', name = '', children = [] }) => {
    const here = targets.filter(({ gid }) => sameId(gid, id))
    if (!here.length) return []
    const agents = here.flatMap(({ oid }) => {
      const agent = oid ? findItemById(children, oid) : undefined
      return agent ? { id: oid, name: nameOf(agent) } : []
    })
    const isWhole = here.some(({ oid }) => !oid)
    return agents.length || isWhole
      ? {
          id: String(id),
          name,
          ...(agents.length && { children: agents }),
        }
      : []
  })
}

export const chosenTargets = (chosen: readonly ChosenItem[]): Target[] =>
  chosen.flatMap(({ id: gid, children }) =>
    children?.length
      ? children.map(({ id: oid }) => ({ gid: String(gid), oid: String(oid) }))
      : { gid: String(gid), oid: '' },
  )
