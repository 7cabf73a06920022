import { z } from 'zod'
import { reportPeriod } from './query'

export const customerTagQuery = z.object(reportPeriod)
export type CustomerTagQuery = z.output<typeof customerTagQuery>

export interface CustomerTagRow {
  id: number
  tagname: string
  background: string
  /** How often it was put on a customer. */
  tags_num: number
}
