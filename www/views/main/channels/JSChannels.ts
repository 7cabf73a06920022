/*
 * Publishes the object through which channel pages start the channel screen, recount accounts,
 * announce changes and send requests. The counts live in another module: `askCounts` fetches them,
 * and `showCounts` or `showFirstCounts` must come after it to show the new ones.
 */
import { enumErrorCode } from '@/contract/enums'
import type { ErrorCodeAndData } from '@/contract/answers'
import { api, publish } from '@/www/common/requests/api'
import { accountsChanged } from '@/www/shared/channels/accountChanges'
import { materialsChanged } from '@/www/shared/materials/changes'
import { channelsinit } from './channelsinit'
import { askCounts, knownCounts, showCounts, showFirstCounts } from './counts'

/** The hub of all channels, as the service and the channels' pages call it by name. */
export const JSChannels = publish('JSChannels', {
  // A getter, so each reading gives the counts known at that moment.
  get info() {
    return knownCounts()
  },

  // The menu is drawn before the counts are awaited, so it doesn't wait for the host.
  async ready(): Promise<void> {
    channelsinit.render()
    await askCounts()
    showFirstCounts()
  },

  /** Counts the accounts anew; the menu follows unless it is told not to. */
  async getAuthInfo(skipRefresh = false): Promise<void> {
    await askCounts()
    if (!skipRefresh) showCounts()
  },

  accountsChanged(kind: number): void {
    // Calls the imported function, not this method. The recount below isn't awaited, and is
    // skipped while the channel screen is inactive.
    accountsChanged(kind)
    if (channelsinit.state.active) void JSChannels.getAuthInfo()
  },

  materialsChanged,

  setWindowLeft: channelsinit.setWindowLeft,

  httpPost: (path: string, data?: unknown, route?: string) =>
    api.invoke('hostChannels', 'post', { api: path, data, route } as never),
  httpGet: (path: string, route?: string) => api.invoke('hostChannels', 'get', { api: path, route } as never),
  async request(payload: { api: string; data?: unknown }): Promise<ErrorCodeAndData<unknown>> {
    const answer = await api.invoke('hostRobot', 'post', payload as never)
    // A missing answer, or one without a code, becomes an error, so callers can rely on
    // `error_code` being there.
    return { error_code: answer?.error_code ?? enumErrorCode.error, data: answer?.data }
  },
})
