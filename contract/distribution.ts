import type { AgentGroup } from './agents'
import type { ChannelAccount } from './channelAccounts'
import type { SystemSettingRecord } from './settings'

/** An agent at their place in the order by which conversations are handed out. */
export interface OrderedAgent {
  id: number
  operatorname: string
  avatar: string
  groupid: number
  seq: number
}

/** What the page needs that settles who gets a new conversation. */
export interface DistributionPage {
  thirds: ChannelAccount[]
  operators: OrderedAgent[]
  groups: AgentGroup[]
  params: SystemSettingRecord[]
}
