import { codeOnly, codeThenData } from '../answers'
import { called, later } from '../operation'
import { savedSetting } from '../settingRecords'

export const hostSecurity = {
  securityReady: later.sent('last', codeThenData()),
  saveSettingWith: called({ takes: [savedSetting], answers: codeOnly() }),
}
