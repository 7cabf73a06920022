import { z } from 'zod'
import { appid, type ListedAccount } from './channelAccounts'
import { accessway } from './enums'
import { flag, text } from './schemas'
import type { Flag } from './sharedConfig'

const { douyin, kuaishou, xiaohongshu } = accessway

/** The channels whose accounts are bound on the platform's own page alone, by the route of their requests. */
export const shortVideoRoutes = {
  DouYinSettings: douyin,
  KuaiShouSettings: kuaishou,
  XiaoHongShuSettings: xiaohongshu,
} as const

export type ShortVideoRoute = keyof typeof shortVideoRoutes

export const isShortVideo = (channel: number): boolean =>
  (Object.values(shortVideoRoutes) as number[]).includes(channel)

export const accountState = { normal: 0, expired: 1 } as const

export interface ShortVideoAccount extends ListedAccount {
  /** Whether the company may still serve it. */
  state: number
  /** Leads go back to the platform. */
  apptype: Flag
}

export const shortVideoQuery = z.object({
  /** Part of the account's name. */
  name: text(100),
  page: z.int().min(1),
  size: z.int().min(1).max(200),
})
export type ShortVideoQuery = z.infer<typeof shortVideoQuery>

export interface ShortVideoPage extends Pick<ShortVideoQuery, 'page' | 'size'> {
  list: ShortVideoAccount[]
  count: number
}

export const postbackSwitch = z.object({ appid, status: flag })
