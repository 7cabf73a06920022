import { covers, type Role, type RoleRights } from '@/contract/roles'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../office'

type StoredRole = Role & RoleRights

const roles = ({ store }: Pick<Office, 'store'>) =>
  store.query.selectFrom('roles').select(['id', 'rolename', 'isadmin', 'permissions as permission'])

export const listRoles = (office: Office): StoredRole[] =>
  office.store.all(roles(office).where('deleted', '=', 0).orderBy('id'))

export function findRole(office: Office, id: number): StoredRole {
  const role = office.store.first(roles(office).where('id', '=', id).where('deleted', '=', 0))
  if (!role) throw new ServiceError('param_error')
  return role
}

/** Refuses to give a role, or the sign-in of somebody who holds it, to agents with fewer rights of their own. */
export function demandCovers(desk: Desk, roleid: number): void {
  const { store, agent } = desk
  const { roleid: own } = store.first(
    store.query.selectFrom('agents').select('roleid').where('id', '=', agent.id),
  )!
  if (!covers(findRole(desk, own), findRole(desk, roleid))) throw new ServiceError('authorize_error')
}

/** The role of agents, or what it allows, has changed: their windows follow at once. */
export function announceRights({ hub, events }: Office, role: StoredRole, agentids: readonly number[]): void {
  const { rolename, permission } = role
  const holders = new Set(agentids)
  hub.toAgents((id) => holders.has(id), 'JSMain.updateJSConfig', {
    RoleName: rolename,
    RolePermissions: permission,
  })
  for (const agentid of agentids) events.tell('rightsChanged', { agentid })
}
