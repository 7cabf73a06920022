import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { sent } from '../operation'
import { changedRole, newRole, type Role, type RoleHolder } from '../roles'
import { id } from '../schemas'

const role = z.object({ id })

export const hostRoles = {
  rolesReady: sent({ callback: 'last', answers: errorCodeAndData<Role[]>(), right: 'k50' }),
  /** The role's codes, joined by commas. */
  getRolePermission: sent({
    callback: 'last',
    takes: [role],
    answers: errorCodeAndData<string>(),
    right: 'k50',
  }),
  roleAddRole: sent({ callback: 'last', takes: [newRole], answers: errorCodeAndData<Role>(), right: 'k50' }),
  /** 1: agents hold a role that had no rights; who they are comes as the data, and their ids must be sent along. */
  roleUpdateRole: sent({
    callback: 'last',
    takes: [changedRole],
    answers: errorCodeAndData<void | RoleHolder[]>(),
    right: 'k50',
  }),
  /** 1: agents hold the role. */
  roleDelRole: sent({ callback: 'last', takes: [role], answers: errorCodeAndData<void>(), right: 'k50' }),
}
