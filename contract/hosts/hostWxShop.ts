import { z } from 'zod'
import { codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, type AccountPage } from '../channelAccounts'
import { called } from '../operation'
import { firmAccountForm, firmSecret, type ServerKeys, type WeChatAccount } from '../weChatAccounts'

const right = 'k46'

export const hostWxShop = {
  wxShopGet: called({
    takes: [accountQuery],
    answers: codeAndFields<AccountPage<WeChatAccount>>(1),
    right,
  }),
  /** The first step of binding: what is entered on the platform. */
  wxShopBind: called({
    takes: [firmAccountForm.extend({ secret: firmSecret })],
    answers: codeAndFields<ServerKeys>(1),
    right,
  }),
  /** The second, which shows the shop. */
  wxShopBindSecret: called({ takes: [z.object({ appid })], answers: codeOnly(1), right }),
  wxShopDel: called({ takes: [z.object({ appid })], answers: codeOnly(1), right }),
}
