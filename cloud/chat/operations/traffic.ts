/*
 * Lists the visible conversations except those with colleagues, sorted again by creation time
 * instead of last activity.
 */
import { accessway } from '@/contract/enums'
import { answers } from '../../area'
import { visibleSessions } from '../lists'

export const trafficOperations = answers('hostInteraction', {
  getSeesionList: (desk) =>
    visibleSessions(desk, (session) => session.accessway !== accessway.colleague).sort(
      (a, b) => a.createtime - b.createtime,
    ),
})
