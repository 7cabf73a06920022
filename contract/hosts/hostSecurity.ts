import { codeOnly, codeThenData } from '../answers'
import { later } from '../operation'

export const hostSecurity = {
  securityReady: later.sent('last', codeThenData()),
  saveSettingWith: later.called(codeOnly()),
}
