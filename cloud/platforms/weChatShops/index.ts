/*
 * Answers the calls for binding and unbinding shops by handing them to the account functions that
 * other channels share, with the shop's accessway as the kind.
 */
import { accessway } from '@/contract/enums'
import { answers, type Area } from '../../area'
import { finishBinding, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { bindByHand, listOf } from '../weChatAccounts/binding'

const { wxshop } = accessway

/** Shops on WeChat: their customers reach the agents. */
export const weChatShops: Area = {
  answers: [
    answers('hostWxShop', {
      wxShopGet: listOf(wxshop),
      // Binding takes two steps: the shop goes in with isPending set, and wxShopBindSecret later
      // calls finishBinding for the same appid.
      wxShopBind: (desk, { secret, ...shop }) =>
        bindByHand(desk, { ...shop, kind: wxshop, appsecret: secret }, { isPending: true }),
      wxShopBindSecret: (desk, { appid }) => finishBinding(desk, desk.agent.id, wxshop, appid),
      wxShopDel: (desk, { appid }) => unbindAccount(desk, desk.agent.id, wxshop, appid),
    }),
  ],
}
