import type { ChannelAccount } from '@/contract/channelAccounts'
import { getAccesswayList } from '@/www/shared/presentation'
import type { SourceItem } from './choice'

/**
 * The channels, each with the company's accounts there: what channel pickers offer. Screens get the accounts with
 * their own data (`boundAccounts` in the service), so that choosing one takes no right to bind any.
 */
export const channelTree = (accounts: readonly ChannelAccount[]): SourceItem[] =>
  getAccesswayList().map(({ accessway, name }) => ({
    id: accessway,
    name,
    children: accounts
      .filter(({ kind }) => kind === accessway)
      .map(({ appid, appname }) => ({ id: appid, name: appname })),
  }))
