/*
 * Declares one read and one write. The read answers roles and the wanted settings together under
 * `k56`, while the write takes a single setting and names no right in its declaration.
 */
import { codeOnly, codeThenData } from '../answers'
import { called, sent } from '../operation'
import type { Role } from '../roles'
import { savedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export interface SecuritySettings {
  roles: Pick<Role, 'id' | 'rolename' | 'isadmin'>[]
  /** One for each name asked for, also where nothing is stored. */
  params: SystemSettingRecord[]
}

export const hostSecurity = {
  securityReady: sent({
    callback: 'last',
    takes: [wantedSettings],
    answers: codeThenData<SecuritySettings>(),
    right: 'k56',
  }),
  saveSettingWith: called({ takes: [savedSetting], answers: codeOnly() }),
}
