import { bare, codeAndData } from '../answers'
import { later } from '../operation'

export const hostMessageSet = {
  messageSetInit: later.sent('JSMessageSet.initCallback', bare()),
  getSystemSetting: later.called(codeAndData()),
  saveSystemSettings: later.called(codeAndData()),
}
