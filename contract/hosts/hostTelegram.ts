import { codeAndData, errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostTelegram = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
  getSystemSettings: later.called(codeAndData()),
  saveSystemSettings: later.called(codeAndData()),
}
