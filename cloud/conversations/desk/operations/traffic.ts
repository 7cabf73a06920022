/*
 * Lists the desk's sessions for the traffic view, without those between colleagues, the oldest by
 * createtime first.
 */
import { accessway } from '@/contract/enums'
import { answers } from '../../../area'
import { wholeList } from '../lists'

export const trafficOperations = answers('hostInteraction', {
  async getSeesionList(desk) {
    const sessions = await wholeList(desk, (session) => session.accessway !== accessway.colleague)
    return sessions.sort((a, b) => a.createtime - b.createtime)
  },
})
