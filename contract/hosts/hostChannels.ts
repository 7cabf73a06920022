import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostChannels = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
}
