import { offeredChannels, productNames, type Channel } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'

export interface AccesswayEntry {
  accessway: number
  name: string
}

/** The channels that an agent can choose from. */
export function getAccesswayList(): AccesswayEntry[] {
  return offeredChannels.map((code) => ({ accessway: code, name: getAccesswayName(code) }))
}

export function getAccesswayName(code: Id | null | undefined): string {
  const channels = Object.keys(accessway) as Channel[]
  const channel = channels.find((name) => accessway[name] === Number(code))
  if (!channel || channel === 'groupchat' || channel === 'sms') return ''
  return productNames[channel] ?? Main_MultiLang.getLngStr(channel)
}
