import { bare } from '../answers'
import { called } from '../operation'
import { passesOn } from '../passing'
import { url } from '../schemas'
import type { Session } from '../session'
import { campaigns } from './campaigns'
import { conversionGoals } from './conversionGoals'

export const hostInteraction = {
  post: passesOn,
  get: passesOn,
  /** Who is on the company's pages or left lately, the longest there first. */
  getSeesionList: called({ answers: bare<Session[]>(), right: 'k41', repeatable: true }),
  openURL: called({ takes: [url], byHost: true }),
  ...conversionGoals,
  ...campaigns,
}
