import { miniProgramType, type MiniProgramForm } from '@/contract/miniPrograms'
import { accessway } from '@/contract/enums'
import type { WeChatAccount } from '@/contract/weChatAccounts'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { WechatApplet_MultiLang } from '@/www/i18n/main/channels/wechatapplet'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { checkAccount, showNotBound, type TypedAccount } from '@/www/shared/channels/publicAccounts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WechatApplet_MultiLang

/** Binds a mini program by hand; `bound` gets what its owner enters on the platform. */
export async function bindMiniProgram(
  typed: TypedAccount,
  bound: (account: WeChatAccount) => void,
): Promise<boolean | Refusal> {
  const wrong = checkAccount(typed, {
    appname: getLngStr('wechatapplet_10'),
    username: getLngStr('wechatapplet_13'),
    appid: getLngStr('wechatapplet_15'),
    appsecret: getLngStr('wechatapplet_18'),
  })
  if (wrong) return wrong
  const form: MiniProgramForm = { kind: accessway.wxopen, apptype: miniProgramType.byHand, ...typed }
  const { code, description = '', data } = await api.invoke('hostWeapp', 'weappBind', form)
  if (Number(code) === 1) {
    bound(data)
    return true
  }
  showNotBound(description, { mismatch: '1017', exists: '004' })
  return false
}

/** Gives a mini program that was authorised by its owner the secret with which customers' names are fetched. */
export async function changeSecret(appid: string, appsecret: string): Promise<boolean> {
  const { getLngStr: text } = Channels_MultiLang
  if (appsecret.trim().length === 0) showErrorTip(text('err_5'))
  else if (appsecret.length < 32) showErrorTip(text('err_6'))
  else {
    const { code } = await api.invoke('hostWeapp', 'updateWeapp', { appid, appsecret })
    if (Number(code) === 1) showDone()
    else showFailed()
    return Number(code) === 1
  }
  return false
}

/** What the platform asks for, so that it brings the users' messages here. */
export const configurationOf = ({ appid, token, aeskey }: WeChatAccount) => [
  {
    name: getLngStr('wechatapplet_22'),
    value: `${JSConfig.APIURL}api/WeiXin/index?appid=${appid}&accountid=${JSConfig.AccountID}`,
  },
  { name: getLngStr('wechatapplet_24'), value: token },
  { name: 'EncodingAESKey', value: aeskey },
]
