import { operationKind, type OperationKind } from '@/contract/logs'
import { codesOf, permissionCodes } from '@/contract/permissions'
import type { RoleHolder } from '@/contract/roles'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import { recordOperation } from '../facts/operations'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { announceOperators, takesOrders } from './records'
import { announceRights, demandCovers, findRole, listRoles } from './rights'

/** Agents hold the role. */
const IN_USE = 1

/** The name without blanks around it, which no other role has. */
function freeName(office: Office, typed: string, id = 0): string {
  const name = typed.trim()
  const isTaken = listRoles(office).some((role) => role.id !== id && role.rolename === name)
  if (!name || isTaken) throw new ServiceError('data_error')
  return name
}

/** The text to store for a role's rights. */
const inOrder = (permission: string): string => codesOf(permission).join(',')

/** Does to the rights of by now what was done to those that were `seen`. */
function changedRights(stored: string, permission: string, seen = stored): string {
  const [now, ticked, before] = [codesOf(stored), codesOf(permission), codesOf(seen)]
  const isOn = (code: string) =>
    (ticked.includes(code) === before.includes(code) ? now : ticked).includes(code)
  return permissionCodes.filter(isOn).join(',')
}

const holdersOf = ({ store }: Office, roleid: number): RoleHolder[] =>
  store.all(
    store.query
      .selectFrom('agents')
      .select(['id', 'operatorname as name'])
      .where('roleid', '=', roleid)
      .where('deleted', '=', 0),
  )

/** What is changed. The super administrator's role stays as it is, so that somebody can always do everything. */
function changeable(desk: Desk, id: number) {
  const role = findRole(desk, id)
  demandCovers(desk, role)
  if (role.isadmin) throw new ServiceError('authorize_error')
  return role
}

/** Keeps the change for the record, and shows it to others who look at the roles. */
function announceChange(desk: Desk, actiontype: OperationKind, name: string): void {
  recordOperation(desk, desk.agent.id, actiontype, { name })
  tellChanged(desk, 'roles')
}

export const roleOperations = answers('hostRoles', {
  rolesReady: listRoles,
  getRolePermission: (desk, { id }) => findRole(desk, Number(id)).permission,

  roleAddRole(desk, { rolename: typed, permission }) {
    const { store } = desk
    return store.write(() => {
      const rolename = freeName(desk, typed)
      const rights = { isadmin: 0, permission: inOrder(permission) } as const
      demandCovers(desk, rights)
      const columns = { rolename, isadmin: rights.isadmin, permissions: rights.permission }
      const { id } = store.run(store.query.insertInto('roles').values(columns))
      announceChange(desk, operationKind.addRole, rolename)
      return { id, rolename, ...rights }
    })
  },

  roleUpdateRole(desk, { id, rolename, permission, seen, holders: known = [] }) {
    const { store } = desk
    store.write(() => {
      const role = changeable(desk, Number(id))
      const changed = {
        ...role,
        ...(rolename !== undefined && { rolename: freeName(desk, rolename, role.id) }),
        ...(permission !== undefined && { permission: changedRights(role.permission, permission, seen) }),
      }
      demandCovers(desk, changed)
      const holders = holdersOf(desk, role.id)
      // Anybody who keeps accounts can put an agent into a role without rights, and wait for them.
      const isFirst = !role.permission && changed.permission
      if (isFirst && !holders.every((holder) => known.map(Number).includes(holder.id)))
        throw new ServiceError(IN_USE, { data: holders })
      const { rolename: name, permission: permissions } = changed
      store.run(
        store.query.updateTable('roles').set({ rolename: name, permissions }).where('id', '=', role.id),
      )
      announceChange(desk, operationKind.editRole, name)
      announceRights(
        desk,
        changed,
        holders.map((holder) => holder.id),
      )
      if (takesOrders(role.permission) !== takesOrders(changed.permission)) announceOperators(desk)
    })
  },

  roleDelRole(desk, { id }) {
    const { store } = desk
    store.write(() => {
      const role = changeable(desk, Number(id))
      if (holdersOf(desk, role.id).length) throw new ServiceError(IN_USE)
      store.run(store.query.updateTable('roles').set({ deleted: 1 }).where('id', '=', role.id))
      announceChange(desk, operationKind.deleteRole, role.rolename)
    })
  },
})
