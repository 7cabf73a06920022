import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'

export const pickableKind = { agent: 0, robot: 1 } as const

/** An agent or a robot whom a picker offers; its id tells both apart. */
export interface Pickable {
  id: string
  otype: (typeof pickableKind)[keyof typeof pickableKind]
  oid: string
  name: string
  avatar: string
}

export interface PickableGroup {
  id: string
  name: string
  members: Pickable[]
}

export interface Offer {
  groups: PickableGroup[]
  /** Also those of no group, whom only the search finds. */
  all: Pickable[]
}

export const pickableId = (otype: Id, oid: Id): string => `${otype}:${oid}`

const pickable = (otype: Pickable['otype'], oid: Id, name: string, avatar: string): Pickable => ({
  id: pickableId(otype, oid),
  otype,
  oid: String(oid),
  name,
  avatar,
})

/** The company's agents in each of their groups. */
export function offerAgents(): Offer {
  const { GroupList = [], OperatorList = [] } = JSConfig
  const agents = OperatorList.map(({ id, operatorname, avatar, groupid, groupids = [groupid] }) => ({
    groupids,
    entry: pickable(pickableKind.agent, id, operatorname, avatar),
  }))
  const membersOf = (id: Id) =>
    agents.filter(({ groupids }) => groupids.some((own) => sameId(own, id))).map(({ entry }) => entry)
  return {
    groups: GroupList.map(({ id, name }) => ({ id: String(id), name, members: membersOf(id) })),
    all: agents.map(({ entry }) => entry),
  }
}

/** Everybody but the agent, and the robots as one more group. */
export function offerColleagues(): Offer {
  const self = pickableId(pickableKind.agent, getCurrentOperatorId() ?? '')
  const others = (entries: Pickable[]) => entries.filter(({ id }) => id !== self)
  const { groups, all } = offerAgents()
  const robots = (JSConfig.RobotList ?? []).map(({ id, name, avatar }) =>
    pickable(pickableKind.robot, id, name, avatar),
  )
  const robotGroup = { id: 'robots', name: Main_MultiLang.getLngStr('aigroup'), members: robots }
  return {
    groups: [...groups.map((group) => ({ ...group, members: others(group.members) })), robotGroup],
    all: [...others(all), ...robots],
  }
}
