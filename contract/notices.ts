import { z } from 'zod'
import { id, numeric, text, time } from './schemas'
import type { Id } from './sharedConfig'

/** An announcement as the notice centre shows it to those who are meant. */
export interface Notice {
  id: Id
  title: string
  content: string
  createtime: string
  /** Ids of the agents who have read it. */
  readids: Id[]
}

export interface NoticePage {
  messages: Notice[]
  /** 0 when no page follows. */
  nextcursor: number
}

export const publisher = { system: 0, agent: 1, platform: 2 } as const

/** An announcement as administrators keep it. */
export interface NoticeRecord {
  id: number
  title: string
  content: string
  /** When it is or was sent. */
  sendtime: number
  createtime: number
  senderid: number
  /** Ids of the agents it is meant for, joined by commas; empty for everybody. */
  receiverids: string
  /** A code of `publisher`. */
  status: number
}

export interface NoticePageData {
  notifications: NoticeRecord[]
  count: number
  page: number
  size: number
}

const moment = time.or(z.literal(''))

export const noticeQuery = z.object({
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(1_000)),
  /** Bounds of the send time, both within. */
  timebegin: moment,
  timeend: moment,
  title: text(200),
})

export const LONGEST_NOTICE = 500

export const newNotice = z.object({
  title: text(2_000, 1),
  content: text(LONGEST_NOTICE, 1),
  /** "0" goes out at once, "1" at `sendtime`. */
  status: z.enum(['0', '1']),
  sendtime: time.nullable(),
  receiverids: text(100_000),
})
export type NewNotice = z.input<typeof newNotice>

export const oneNotice = z.object({ id })
export const severalNotices = z.array(id).min(1).max(1_000)
