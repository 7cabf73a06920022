import type { ChannelAccount } from '@/contract/channelAccounts'
import { getAccesswayList } from '@/www/shared/presentation'
import { findItemById, get_id_groups, markOf, type ChosenItem, type SourceItem } from './choice'

/**
 * The channels, each with the company's accounts there: what channel pickers offer. Screens get the accounts with
 * their own data (`cloud/channels/accounts/`), so that choosing one takes no right to bind any.
 */
export const channelTree = (accounts: readonly ChannelAccount[]): SourceItem[] =>
  getAccesswayList().map(({ accessway, name }) => ({
    id: accessway,
    name,
    children: accounts
      .filter(({ kind }) => kind === accessway)
      .map(({ appid, appname }) => ({ id: appid, name: appname })),
  }))

/**
 * What a channel picker chose: the accounts, and the codes of channels that are ticked whole, which then find all that
 * came by them, also where they have no accounts.
 */
export function chosenChannels(chosen: readonly ChosenItem[], accounts: readonly ChannelAccount[]) {
  const tree = channelTree(accounts)
  const whole = chosen.filter((entry) => {
    const channel = findItemById(tree, entry.id!)
    return channel && markOf(channel, entry) === 'all'
  })
  return { appid: get_id_groups(chosen).level_2_ids, accessway: whole.map(({ id }) => String(id)) }
}
