import { z } from 'zod'
import { ids, reportPeriod } from './query'

export const orderReportQuery = z.object({
  ...reportPeriod,
  /** Codes of channels, templates, and the agents who got the orders or made them. */
  search: z.object({ accessway: ids, tmplateid: ids, assignedoid: ids, creator: ids }),
})
export type OrderReportQuery = z.output<typeof orderReportQuery>

/** Work orders that were made on a day, by how they stand now. */
export interface OrderDay {
  /** "MM-DD". */
  time: string
  totalnum: number
  overnum: number
  unnum: number
  overduenum: number
  unassigned: number
  pending: number
  disposingnum: number
}

/** Times are whole seconds. */
export interface OrderReport {
  all: OrderDay[]
  avgfirstresponsetime: number
  avgprocessedtime: number
  /** How many were first answered, and resolved, within 1, 12, 24 and 72 hours, and later. */
  first: { num: number }[]
  deal: { num: number }[]
  /** 0 for those that came by no channel. */
  alist: { accessway: number; num: number }[]
}
