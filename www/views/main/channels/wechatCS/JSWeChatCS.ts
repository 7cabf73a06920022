import type { CodeAndFields } from '@/contract/answers'
import type { AccountPage } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import type { WeChatAccount } from '@/contract/weChatAccounts'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { accountChannel, foundAccounts } from '@/www/shared/channels/accountChannel'
import { serviceMenus } from './menu'

const found = answersInTurn<CodeAndFields<AccountPage<WeChatAccount>>>()

/** The enterprises whose customer service on WeChat the company answers. */
export const serviceAccounts = accountChannel<WeChatAccount>({
  kind: accessway.wxkefu,
  menus: serviceMenus,

  async find(appname, page, size) {
    const ask = () => api.send('hostWxKeFu', 'wxKeFuGet', { appname, page, size }, 'JSWeChatCS.ready')
    return foundAccounts(await found.after(ask))
  },

  async all() {
    const { code, data } = await api.invoke('hostWxKeFu', 'wxKeFuThirdAuth')
    return Number(code) === 1 ? data : undefined
  },
})

/** The page of WeChat customer service, as the host calls it by name. */
export const JSWeChatCS = publish('JSWeChatCS', {
  ready: found.arrive,
  wxkefuGetList: serviceAccounts.load,

  /** The answer to the wish for a page on which an enterprise agrees: its one-time code. */
  getauthcodeSuccess({ code, authcode }: { code: number; authcode?: string }): void {
    if (Number(code) !== 1) return
    const { APIURL, AccountID } = JSConfig
    api.send('hostMain', 'openURL', `${APIURL}api/WxKeFu/oauth?accountid=${AccountID}&code=${authcode}`)
  },
})
