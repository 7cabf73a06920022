import { z } from 'zod'
import { ids, reportPeriod } from './query'

/** `accessway`: codes of channels. */
export const leaveReportQuery = z.object({ ...reportPeriod, search: z.object({ accessway: ids }) })
export type LeaveReportQuery = z.output<typeof leaveReportQuery>

/** Messages that were left on a day, by how they stand now. */
export interface LeaveDay {
  /** "MM-DD". */
  time: string
  totalnumber: number
  unaccept: number
  disposing: number
  disposed: number
  noprocessing: number
  /** What the day adds to the average handling time of the whole period, in seconds. */
  disposedtime: number
}

export interface LeaveReport {
  one: LeaveDay[]
  /** How many were handled within 1, 12, 24 and 72 hours, and later. */
  two: { num: number }[]
  /** 0 is an unknown channel. */
  thr: { accessway: number; totalnumber: number }[]
}
