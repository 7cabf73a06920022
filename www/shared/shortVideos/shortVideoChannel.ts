import { shortVideoRoutes, type ShortVideoAccount, type ShortVideoRoute } from '@/contract/shortVideos'
import { api } from '@/www/common/requests/api'
import { trimAll } from '@/www/common/util/values'
import { showFailed } from '@/www/shared/prompts'
import { accountChannel } from '@/www/shared/channels/accountChannel'
import { openAccount } from '@/www/shared/channels/openAccount'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

/** The accounts of Douyin, Kuaishou or Xiaohongshu; `ShortVideoAccounts.vue` draws their page. */
export function shortVideoChannel(
  route: ShortVideoRoute,
  options: { menus: () => SectionGroup[]; startsAnew?: boolean },
) {
  return accountChannel<ShortVideoAccount>({
    kind: shortVideoRoutes[route],
    ...options,
    tellFailed: showFailed,

    async find(name, page, size) {
      const query = { name: trimAll(name), page, size }
      const { error_code, data } = await api.invoke('hostChannels', `post ${route}:getauthlist`, query)
      return error_code === 0 ? { ...data, rows: data.list, total: data.count } : undefined
    },
  })
}

export type ShortVideoChannel = ReturnType<typeof shortVideoChannel>

/** What the object of such a channel's page has for other pages. */
export const accountsPage = ({ kind, load }: ShortVideoChannel) => ({
  /** The account whose pages are open; empty while none is. */
  get appID() {
    return openAccount.value?.kind === kind ? openAccount.value.appid : ''
  },
  getAuthList: load,
})
