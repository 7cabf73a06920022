/*
 * Binds and unbinds official accounts and lists what an owner then enters on the platform. Binding
 * gets its answer straight from the call to the host. Unbinding only sends a request and waits in
 * `unbound` until the host calls delAppidSuccess, which JSWeChatOA publishes under that name.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { OfficialAccountForm } from '@/contract/officialAccounts'
import type { ServerConfiguration } from '@/contract/weChatAccounts'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { checkAccount, showNotBound } from '@/www/shared/channels/publicAccounts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WechatOA_MultiLang
/** Binds an account by hand; `bound` gets what its owner enters on the platform. */
export async function bindOfficialAccount(
  typed: OfficialAccountForm,
  bound: (configuration: ServerConfiguration) => void,
): Promise<boolean | Refusal> {
  // Each text is what its field is refused with; a refusal ends the binding before the host is
  // asked.
  const wrong = checkAccount(typed, {
    appname: getLngStr('wechatoa_11'),
    username: getLngStr('wechatoa_13'),
    appid: getLngStr('wechatoa_15'),
    appsecret: getLngStr('wechatoa_17'),
  })
  if (wrong) return wrong
  // The description may be missing from an answer; the empty default keeps showNotBound supplied
  // with a string.
  const { code, description = '', data } = await api.invoke('hostWxMp', 'wechatBind', typed)
  if (Number(code) === 1) {
    bound(data)
    return true
  }
  showNotBound(description, { mismatch: '1026', exists: '1027' })
  // False names no field, since showNotBound has dealt with the reason.
  return false
}

const unbound = answersInTurn<CodeAndFields<object>>()
export const delAppidSuccess = unbound.arrive

/**
 * The request is handed over as a function, so that it is sent by `unbound` and not before it is
 * ready for the answer.
 */
export const unbindOfficialAccount = (appid: string) =>
  unbound.after(() => api.send('hostWxMp', 'wechatDelAppid', { appid }, 'JSWeChatOA.delAppidSuccess'))

/** What the platform asks for, so that it brings the followers' messages here. */
export const configurationOf = ({ accountid, appid, token, aeskey }: ServerConfiguration) => [
  {
    name: getLngStr('wechatoa_21'),
    value: `${JSConfig.APIURL}api/WeiXin/index?accountid=${accountid}&appid=${appid}`,
  },
  { name: getLngStr('wechatoa_23'), value: token },
  { name: 'EncodingAESKey', value: aeskey },
]
