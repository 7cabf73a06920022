import { z } from 'zod'
import { numeric, text } from './schemas'

/** A robot of a group chat to which the service pushes notices. */
export interface GroupBot {
  id: number
  /** 1 DingTalk, 2 WeCom, 3 Feishu. */
  channeltype: 1 | 2 | 3
  name: string
  /** The address of its webhook. */
  url: string
  /** Signs what is pushed; empty for WeCom. */
  secret: string
  extra: string
}

export const newGroupBot = z.object({
  name: text(50, 1),
  url: text(200, 1),
  secret: text(200),
  channeltype: numeric.pipe(z.literal([1, 2, 3])),
})
