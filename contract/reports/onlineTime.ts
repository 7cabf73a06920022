import { z } from 'zod'
import type { AgentState } from './agentDays'
import { reportPeriod, serviceReport } from './query'

const { wltype, wloprids } = serviceReport.shape

export const onlineTimeQuery = z.object({ ...reportPeriod, wltype, wloprids })
export type OnlineTimeQuery = z.output<typeof onlineTimeQuery>

/** How long an agent was there in each state, in seconds. */
export interface AgentHours extends Record<`${'login' | AgentState}span`, number> {
  operatorid: number
  groupid: number
}

export interface OnlineTimeReport {
  list: AgentHours[]
  /** Pages lay these fields over those of the agent. */
  list2: { operatorid: number; validchatcount: number }[]
}
