import { publish } from '@/www/common/requests/api'
import { renderPermission } from './rights'
import { addOrUpdateRoleCallback, delRoleCallback, ready, updateRolePermissionCallback } from './roleList'

/** The page that keeps roles, as the host calls it by name. `roleList.ts` holds the roles, `rights.ts` what one allows. */
export const JSRoles = publish('JSRoles', {
  ready,
  renderPermission,
  addOrUpdateRoleCallback,
  updateRolePermissionCallback,
  delRoleCallback,
})
