import { z } from 'zod'
import { numeric } from '../schemas'
import { reportPeriod, serviceReport } from './query'

/** One agent, or AI employee, over a period; for a single day both ends are its `time`. */
export const agentDaysQuery = z.object({
  ...reportPeriod,
  wltype: serviceReport.shape.wltype,
  operatorid: numeric,
})
export type AgentDaysQuery = z.output<typeof agentDaysQuery>

export interface AgentTotals {
  chatnum: number
  /** On each day of the period. */
  avgchatnum: number
  /** "66.67%" of those who rated. */
  goodpercent: string
  /** Whole seconds for each conversation. */
  avgavgtime: number
  avgchaspan: number
}

/** The states of an agent who is signed in, as fields name them. */
export const agentStates = ['online', 'busy', 'leave', 'hide'] as const
export type AgentState = (typeof agentStates)[number]

/** Since when in milliseconds, and for how many seconds. An entry holds the pair of one state. */
export type StateEntry = Partial<Record<`${AgentState}time` | `${AgentState}span`, number>>

export interface AgentDay extends Record<`${AgentState}span`, number> {
  id: number
  /** Its beginning, and its name: "2026-03-02". */
  time: number
  date: string
  onlinedetail: StateEntry[]
}

export interface AgentDetail {
  /** When the agent was created; empty where nobody knows. */
  time: string
  item: AgentTotals
  /** The oldest first. */
  list: AgentDay[]
}

export interface AgentDayDetail {
  item: AgentTotals
  list: StateEntry[]
}
