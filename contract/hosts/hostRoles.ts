import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostRoles = {
  rolesReady: later.sent('last', errorCodeAndData()),
  getRolePermission: later.sent('last', errorCodeAndData()),
  roleAddRole: later.sent('last', errorCodeAndData()),
  roleUpdateRole: later.sent('last', errorCodeAndData()),
  roleDelRole: later.sent('last', errorCodeAndData()),
}
