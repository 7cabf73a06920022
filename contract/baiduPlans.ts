import { z } from 'zod'
import { id, text } from './schemas'

/** Binds a consultation tool of the ad platform to groups of agents. */
export interface BaiduPlan {
  siteid: number
  /** The plan's name. */
  url: string
}

export interface PlanGroup {
  siteid: number
  gid: number
  gname: string
}

export const MOST_PLANS = 50
export const LONGEST_PLAN_NAME = 20

/** The groups of a plan; some pages name them as they got them. */
export const planGroups = z
  .array(z.union([z.object({ groupid: id }), z.object({ id }).transform(({ id: groupid }) => ({ groupid }))]))
  .min(1)
  .max(1_000)

export const planName = text(LONGEST_PLAN_NAME)
  .transform((name) => name.trim())
  .pipe(text(LONGEST_PLAN_NAME, 1))
