/*
 * Links the list of mini programs to a host that answers some requests by calling a published
 * function by name. Such a request waits in a queue until that function hands over the answer;
 * requests made with `invoke` get theirs directly.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { AccountPage } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import type { WeChatAccount } from '@/contract/weChatAccounts'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { showDone, showFailed } from '@/www/shared/prompts'
import { accountChannel, foundAccounts } from '@/www/shared/channels/accountChannel'
import { miniProgramMenus } from './menu'

/**
 * Lists and unbindings wait in separate queues, so an answer to one can't settle the other.
 */
const found = answersInTurn<CodeAndFields<AccountPage<WeChatAccount>>>()
const unbound = answersInTurn<{ code: number }>()

/** The company's mini programs. */
export const miniPrograms = accountChannel<WeChatAccount>({
  kind: accessway.wxopen,
  menus: miniProgramMenus,
  startsAnew: true,

  async find(appname, page, size) {
    // The last argument must match the published name below, or the answer never reaches `found`.
    const ask = () => api.send('hostWeapp', 'weappGetList', { appname, page, size }, 'JSWeChatApplet.ready')
    return foundAccounts(await found.after(ask))
  },

  async all() {
    const { code, data } = await api.invoke('hostWeapp', 'weappThirdAuth')
    return Number(code) === 0 ? data : undefined
  },
})

export const unbindMiniProgram = (appid: string) =>
  unbound.after(() => api.send('hostWeapp', 'unbindWeapp', { appid }, 'JSWeChatApplet.unbindWeappSuccess'))

/** The page of mini programs, as the host calls it by name. */
export const JSWeChatApplet = publish('JSWeChatApplet', {
  ready: found.arrive,
  weappgetlist: miniPrograms.load,
  unbindWeappSuccess: unbound.arrive,
  // Number() lets both 1 and '1' count as success.
  downloadSuccess: (result: unknown) => (Number(result) === 1 ? showDone() : showFailed()),
})
