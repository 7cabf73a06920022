import type { Desk } from '../../office'
import { holds } from '@/cloud/ground/rights'

/** Who reads the analyses can open the conversations that stand there. */
export const analysesTalkOf = (desk: Desk, visitorid: string): boolean =>
  holds(desk, 'k39') &&
  desk.store.statement('SELECT 1 FROM robot_talks WHERE visitorid = ? LIMIT 1').get(visitorid) !== undefined
