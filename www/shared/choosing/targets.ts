import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { findById, sameId } from '@/www/modules/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { agentTree } from '@/www/shared/cascader/agentTree'
import type { ChosenItem, SourceItem } from '@/www/shared/cascader/choice'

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
    .map((oid) => targetsOf([oid])[0] ?? { gid: '', oid })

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

/** The groups with their agents, and below a name of their own the AI employees. */
export const targetTree = (robots: boolean | string): SourceItem[] => [
  ...agentTree(),
  ...(robots
    ? [
        {
          id: ROBOTS,
          name: robots === true ? Main_MultiLang.getLngStr('aigroup') : robots,
          children: JSConfig.RobotList ?? [],
        },
      ]
    : []),
]

/** Several are always agents: a group that is ticked stands for each of its own. */
export function treeChoice(targets: readonly Target[], tree: readonly SourceItem[]): ChosenItem[] {
  return tree.flatMap(({ id = '', name = '', children = [] }) => {
    const here = targets.filter(({ gid }) => sameId(gid, id))
    if (!here.length) return []
    const agents = here.flatMap(({ gid, oid }) =>
      oid && children.some((child) => sameId(child.id, oid))
        ? { id: oid, name: targetName({ gid, oid }) }
        : [],
    )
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
