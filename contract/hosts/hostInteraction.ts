import { bare, errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostInteraction = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
  getSeesionList: later.called(bare([])),
  openURL: later.called(),
}
