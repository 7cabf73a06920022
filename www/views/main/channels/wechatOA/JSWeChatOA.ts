/*
 * Ties the company's official accounts to the shared account channel and publishes the functions
 * that the host calls back. A page of accounts takes two halves: `find` sends the request, and the
 * answer comes in later through `ready`, which passes it to `found`.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { AccountPage } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import type { OfficialAccount } from '@/contract/officialAccounts'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { accountChannel, foundAccounts } from '@/www/shared/channels/accountChannel'
import { delAppidSuccess } from './binding'
import { accountMenus } from './menu'

const found = answersInTurn<CodeAndFields<AccountPage<OfficialAccount>>>()

/** The company's official accounts. */
export const officialAccounts = accountChannel<OfficialAccount>({
  kind: accessway.mp,
  menus: accountMenus,

  async find(appname, page, size) {
    // The last argument has to match the published name and its key `ready`; otherwise the answer
    // wouldn't reach the waiting call.
    const ask = () => api.send('hostWxMp', 'wechatGetList', { appname, page, size }, 'JSWeChatOA.ready')
    return foundAccounts(await found.after(ask))
  },

  async all() {
    const { code, data } = await api.invoke('hostWxMp', 'wechatThirdAuth')
    // A refusal gives undefined instead of an empty list.
    return Number(code) === 1 ? data : undefined
  },
})

/** The page of official accounts, as the host and other screens call it by name. */
export const JSWeChatOA = publish('JSWeChatOA', {
  ready: found.arrive,
  delAppidSuccess,
  wechatGetList: officialAccounts.load,
})
