import { accessway, enumErrorCode } from '@/contract/enums'
import type { ServerConfiguration, ServerKeys, WeChatAccount } from '@/contract/weChatAccounts'
import { api, publish } from '@/www/modules/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { accountChannel, foundAccounts } from '@/www/shared/channels/accountChannel'
import type { Refusal } from '@/www/shared/settings/editBlock'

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
  const [appname, appid, secret] = [typed.appname.trim(), typed.appid.trim(), typed.secret.trim()]
  if (!appname) return { field: 'appname', error: '名称不能为空或超过20个字' }
  if (!/^[A-Za-z0-9]+$/.test(appid))
    return { field: 'appid', error: 'APPID不能为空，仅支持英文和数字，并且长度不能超过30个字符' }
  if (!secret) return { field: 'secret', error: '秘钥无效' }
  const { code, token, aeskey } = await api.invoke('hostWxShop', 'wxShopBind', { appid, appname, secret })
  if (Number(code) === 1) told({ token, aeskey })
  else if (Number(code) === enumErrorCode.appid_error) showErrorTip('APPID已存在')
  else if (Number(code) === enumErrorCode.appidandsecret_error) showErrorTip('APPID和秘钥不匹配')
  else showFailed()
  return Number(code) === 1
}

/** The second step, once that is done there. */
export async function endBinding({ appid }: TypedShop, bound: () => void): Promise<boolean> {
  const { code } = await api.invoke('hostWxShop', 'wxShopBindSecret', { appid: appid.trim() })
  if (Number(code) === 1) bound()
  else showFailed()
  return Number(code) === 1
}

/** What the platform asks for, so that it brings the customers' messages here. */
export const configurationOf = ({ accountid, appid, token, aeskey }: ServerConfiguration) => [
  {
    name: '服务器地址',
    value: `${JSConfig.APIURL}api/WxShop/wxshop?accountid=${accountid}&appid=${appid}`,
  },
  { name: 'Token令牌', value: token },
  { name: '消息秘钥', value: aeskey },
]
