import { z } from 'zod'
import { text } from '../schemas'
import { trended } from './query'
import { sourceViews } from './sources'

/** Beside the sources "5" lists the channels, or the accounts of the one that the agent has opened, `accessway`. */
export const leadReportQuery = z.object({
  ...trended,
  refertype: z.enum([...sourceViews, '5']).default('5'),
  accessway: text(10).default(''),
})
export type LeadReportQuery = z.output<typeof leadReportQuery>

export interface LeadFigures {
  visitornum: number
  chatnum: number
  /** Visitors who left a lead. */
  cluedvisitornum: number
  validnum: number
  cluednum: number
}

/** `time` is "MM-DD", "MM-DD hh:00" or the number of the week. */
export type LeadPoint = LeadFigures & { time: string }

/** Leads whose channel or source nobody knows have '' there. */
export interface LeadRow extends LeadFigures {
  /** The number of a way or an engine, an address, or the name of an account. */
  appname?: number | string
  /** Of a channel its code, of an account its `appid`. */
  accessway?: number | string
}

export interface LeadReport {
  list: LeadPoint[]
  list2: LeadRow[]
}
