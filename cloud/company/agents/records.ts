import { codesOf } from '@/contract/permissions'
import { ServiceError } from '@/contract/serviceError'
import type { FormerOperator, Id, OperatorEntry, OperatorInfo } from '@/contract/sharedConfig'
import { hasSpecialSymbol } from '@/contract/text/names'
import type { Office } from '../../office'

/** Avatars are stored as file addresses of the service and travel as absolute ones. */
export const absolute = (address: string, path: string) =>
  path && !/^https?:/.test(path) ? address + path : path

export function operatorInfo({ store, address }: Office, agentid: number): OperatorInfo {
  const { avatar, ...card } = store.first(
    store.query
      .selectFrom('agents')
      .select(['id', 'operatorname', 'avatar', 'status', 'leavestatus', 'groupid'])
      .select(['friendlyname', 'signature', 'mobile', 'tel', 'email', 'qq', 'weixin'])
      .where('id', '=', agentid),
  )!
  return { ...card, avatar: absolute(address, avatar) }
}

/** Whether a role allows to open work orders. */
export const takesOrders = (permissions: string): boolean => codesOf(permissions).includes('k18')

/** The agents of today, and beside them those who left. */
export const operatorLists = (office: Office) => ({
  OperatorList: operatorList(office),
  FormerOperatorList: formerOperators(office),
})

function formerOperators({ store, address }: Office): FormerOperator[] {
  const rows = store.all(
    store.query
      .selectFrom('agents')
      .select(['id', 'operatorname', 'avatar', 'groupid'])
      .where('deleted', '=', 1)
      .orderBy('id'),
  )
  return rows.map((row) => ({ ...row, avatar: absolute(address, row.avatar) }))
}

function operatorList({ store, address }: Office): OperatorEntry[] {
  const rows = store.all(
    store.query
      .selectFrom('agents')
      .innerJoin('roles', 'roles.id', 'agents.roleid')
      .select(['agents.id', 'operatorname', 'avatar', 'groupid', 'groupids', 'permissions'])
      .where('agents.deleted', '=', 0)
      .orderBy('agents.id'),
  )
  return rows.map(({ permissions, groupids, ...row }) => ({
    ...row,
    avatar: absolute(address, row.avatar),
    groupids: JSON.parse(groupids) as Id[],
    takesorders: takesOrders(permissions) ? 1 : 0,
  }))
}

/** Refuses names that can't be typed safely at the sign-in, and those that another agent has. */
export function demandLoginName({ store }: Office, name: string, agentid: number): void {
  if (!name || name !== name.trim() || hasSpecialSymbol(name)) throw new ServiceError('operatorname_illegal')
  const other = store.query
    .selectFrom('agents')
    .select('id')
    .where('operatorname', '=', name)
    .where('deleted', '=', 0)
    .where('id', '!=', agentid)
  if (store.first(other)) throw new ServiceError('operatorname_invalid')
}

/** After a change of an agent's card, name or picture: the agent's own window and every list of agents follow. */
export function announceOperator(office: Office, agentid: number): void {
  office.hub.toAgent(agentid, 'JSMain.updateOperatorInfo', operatorInfo(office, agentid))
  office.events.tell('staffChanged', { id: agentid, isRobot: false })
  announceOperators(office)
}

/** Every list of agents follows. */
export const announceOperators = (office: Office): void =>
  office.hub.toEveryone('JSMain.updateJSConfig', operatorLists(office))
