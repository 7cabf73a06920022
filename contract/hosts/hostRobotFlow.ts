import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostRobotFlow = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
  openURL: later.called(),
}
