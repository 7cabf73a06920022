/*
 * Lists the shops and binds a new one in two steps. The first sends the typed credentials and
 * hands back a token and a key; the second confirms the binding by the appid alone, after the
 * owner has entered those on the platform. Both take success from a code of 1 and call their
 * callback before they return true.
 */
import { accessway, enumErrorCode } from '@/contract/enums'
import type { ServerConfiguration, ServerKeys, WeChatAccount } from '@/contract/weChatAccounts'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { WechatShop_MultiLang } from '@/www/i18n/main/channels/wechatShop'
import { api, publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { accountChannel, foundAccounts } from '@/www/shared/channels/accountChannel'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WechatShop_MultiLang

/** The company's shops on WeChat. */
export const shops = accountChannel<WeChatAccount>({
  kind: accessway.wxshop,
  find: async (appname, page, size) =>
    foundAccounts(await api.invoke('hostWxShop', 'wxShopGet', { appname, page, size })),
})

/** The page of WeChat shops, as other screens know it by name. */
export const JSWeChatShop = publish('JSWeChatShop', { wxShopGet: shops.load })

interface TypedShop {
  appname: string
  appid: string
  secret: string
}

/** The first step: `told` gets what the shop's owner enters on the platform. */
export async function beginBinding(
  typed: TypedShop,
  told: (keys: ServerKeys) => void,
): Promise<boolean | Refusal> {
  // Blanks around pasted values don't count. The checks run in this order and the first failure
  // names its field, before the service is asked.
  const [appname, appid, secret] = [typed.appname.trim(), typed.appid.trim(), typed.secret.trim()]
  if (!appname) return { field: 'appname', error: getLngStr('name_missing') }
  if (!/^[A-Za-z0-9]+$/.test(appid)) return { field: 'appid', error: getLngStr('appid_invalid') }
  if (!secret) return { field: 'secret', error: WechatCS_MultiLang.getLngStr('wechatcs_21') }
  const { code, token, aeskey } = await api.invoke('hostWxShop', 'wxShopBind', { appid, appname, secret })
  // The code is compared as a number, so '1' counts like 1. Other codes show their message here
  // and give false, while a Refusal leaves its error to the caller.
  if (Number(code) === 1) told({ token, aeskey })
  else if (Number(code) === enumErrorCode.appid_error) showErrorTip(getLngStr('appid_taken'))
  else if (Number(code) === enumErrorCode.appidandsecret_error) showErrorTip(getLngStr('mismatch'))
  else showFailed()
  return Number(code) === 1
}

/** The second step, once that is done there. */
export async function endBinding({ appid }: TypedShop, bound: () => void): Promise<boolean> {
  // The typed values still hold their blanks, so the appid is trimmed again to match the one sent
  // in the first step.
  const { code } = await api.invoke('hostWxShop', 'wxShopBindSecret', { appid: appid.trim() })
  if (Number(code) === 1) bound()
  else showFailed()
  return Number(code) === 1
}

/** What the platform asks for, so that it brings the customers' messages here. */
export const configurationOf = ({ accountid, appid, token, aeskey }: ServerConfiguration) => [
  {
    name: getLngStr('address'),
    value: `${JSConfig.APIURL}api/WxShop/wxshop?accountid=${accountid}&appid=${appid}`,
  },
  { name: getLngStr('token'), value: token },
  { name: getLngStr('key'), value: aeskey },
]
