import { z } from 'zod'
import type { Id } from './sharedConfig'
import { id, numeric, text } from './schemas'

/** What goes on just now, and what has come together since midnight. */
export interface Overview {
  /** When it was counted. */
  dtime: number
  opnum: number
  chatnum: number
  waitnum: number
  visitornum: number
  newnum: number
  allnum: number
  validnum: number
  missednum: number
  cluednum: number
  invitenum: number
  scorenum: number
  goodnum: number
  /** In seconds. */
  avgrestime: number
  avgfstrestime: number
}

export interface HourPoint {
  /** "09:00". */
  time: string
  visitornum: number
  chatnum: number
}

export interface AgentWork {
  operatorid: number
  status: number
  groupid: Id
  /** Conversations at this moment, and those of today that are over. */
  incount: number
  endcount: number
  /** In seconds. */
  onlinespan: number
  invitescore: number
  /** "96.43%", or "--" without a rating. */
  goodpercent: string
}

export interface AgentWorkPage {
  oplist: AgentWork[]
  count: number
  page: number
  size: number
}

export const agentWorkQuery = z.object({
  search: z.object({
    /** "-1" for any. */
    status: z.enum(['-1', '0', '1', '2', '3', '4']),
    /** Ids joined by commas; nobody asks for everybody. */
    oprids: text(100_000).default(''),
  }),
  page: numeric.pipe(z.number().int().min(1)),
  size: numeric.pipe(z.number().int().min(1).max(100)),
})
export type AgentWorkQuery = z.output<typeof agentWorkQuery>

export const agentToSignOut = z.object({ id })
