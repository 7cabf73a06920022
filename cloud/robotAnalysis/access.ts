import type { Desk } from '../office'

/** Who reads the analyses can open the conversations that stand there. */
export const analysesTalkOf = ({ store, agent }: Desk, visitorid: string): boolean =>
  agent.may('k39') &&
  store.statement('SELECT 1 FROM robot_talks WHERE visitorid = ? LIMIT 1').get(visitorid) !== undefined
