import type { Id } from './sharedConfig'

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
