import { bare } from '../answers'
import { later } from '../operation'
import { passesOn } from '../passing'

export const hostInteraction = {
  post: passesOn,
  get: passesOn,
  getSeesionList: later.called(bare([])),
  openURL: later.called(),
}
