import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostAutomation = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
}
