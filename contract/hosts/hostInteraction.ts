import { bare } from '../answers'
import { called, later } from '../operation'
import { passesOn } from '../passing'
import { url } from '../schemas'
import { campaigns } from './campaigns'
import { conversionGoals } from './conversionGoals'

export const hostInteraction = {
  post: passesOn,
  get: passesOn,
  getSeesionList: later.called(bare([])),
  openURL: called({ takes: [url], byHost: true }),
  ...conversionGoals,
  ...campaigns,
}
