import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostAppStore = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
}
