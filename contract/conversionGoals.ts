import { z } from 'zod'
import { namedDays, numeric, text } from './schemas'

/** The days from that of one moment to that of another, both whole. */
export const dayRange = z.object({ starttime: numeric, endtime: numeric, ...namedDays })
export type DayRange = z.infer<typeof dayRange>

/** How many a company can have. */
export const MOST_GOALS = 10

export const goalInput = z.object({
  name: text(100, 1),
  /** 0 the whole address, 1 a part of it. */
  kind: numeric.pipe(z.literal([0, 1])),
  url: text(200, 1),
})

/** Visitors who chatted reach it when they open a page with that address. */
export interface Goal {
  id: number
  name: string
  kind: 0 | 1
  url: string
  /** 1 switched on. */
  state: number
}

export interface GoalCount {
  /** 0 for the row that counts visitors and conversations, which belong to no goal. */
  cvtid: number
  visitorcount: number
  sessioncount: number
  hits: number
}
