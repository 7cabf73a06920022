import type { Role } from '@/contract/roles'
import { Settings_MultiLang } from '@/www/i18n/main/settings'

/** The super administrator's role has its name in the agent's own language. */
export const roleName = ({ isadmin, rolename }: Pick<Role, 'isadmin' | 'rolename'>): string =>
  isadmin ? Settings_MultiLang.getLngStr('admin') : rolename
