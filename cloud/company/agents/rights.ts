import { covers, type Role, type RoleRights } from '@/contract/roles'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

const roles = ({ store }: Pick<Office, 'store'>) =>
  store.query.selectFrom('roles').select(['id', 'rolename', 'isadmin', 'permissions as permission'])

export const listRoles = (office: Office): Role[] =>
  office.store.all(roles(office).where('deleted', '=', 0).orderBy('id'))

export function findRole(office: Office, id: number): Role {
  const role = office.store.first(roles(office).where('id', '=', id).where('deleted', '=', 0))
  if (!role) throw new ServiceError('param_error')
  return role
}

/**
 * Refuses agents who lack a right of these roles. Every change to a role or to an agent begins here, with the role as it
 * is and as it becomes: whoever may weaken somebody can take over the account and wait for the rights to come back.
 */
export function demandCovers(desk: Desk, ...touched: RoleRights[]): void {
  const { store, agent } = desk
  const { roleid } = store.first(
    store.query.selectFrom('agents').select('roleid').where('id', '=', agent.id),
  )!
  const own = findRole(desk, roleid)
  if (!touched.every((role) => covers(own, role))) throw new ServiceError('authorize_error')
}

const WITH_RIGHT = `SELECT a.id FROM agents a JOIN roles r ON r.id = a.roleid
  WHERE a.deleted = 0 AND ',' || r.permissions || ',' LIKE '%,' || ? || ',%' ORDER BY a.id`

/** Those of the company who have a right: whoever shall see to something must be able to open it. */
export const agentsWith = (store: Store, right: string): number[] =>
  store.statement(WITH_RIGHT).pluck().all(right) as number[]

/** The role of agents, or what it allows, has changed: their windows follow at once. */
export function announceRights({ hub, events }: Office, role: Role, agentids: readonly number[]): void {
  const { rolename, permission } = role
  const holders = new Set(agentids)
  hub.toAgents((id) => holders.has(id), 'JSMain.updateJSConfig', {
    RoleName: rolename,
    RolePermissions: permission,
  })
  for (const agentid of agentids) events.tell('rightsChanged', { agentid })
}
