import { z } from 'zod'
import { numeric, text } from './schemas'

/** How many staff accounts an official account can have. */
export const MOST_STAFF = 100

/** Under whose name and picture followers of an official account hear from an agent. */
export interface OAStaffRecord {
  id: number
  appid: string
  /** WeChat's name for it. */
  kf_account: string
  kf_nick: string
  /** The stored name of the picture. */
  kf_headimgurl: string
  /** The agent, or 0. */
  operatorid: number
}

export const staffFields = z.object({
  appid: text(64, 1),
  kf_headimgurl: text(64, 1),
  kf_nick: text(16, 1),
  operatorid: z.union([z.literal('').transform(() => 0), numeric]),
})
