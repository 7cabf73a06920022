/*
 * Binds an enterprise in two steps that a page runs one after the other with the same typed
 * record. The first sends name and id to the host and hands the returned token and key to `told`;
 * the second sends the id again with the secret. Both answer with a refusal that names the wrong
 * field, or with whether the host accepted.
 */
import { enumErrorCode } from '@/contract/enums'
import type { ServerKeys } from '@/contract/weChatAccounts'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WechatCS_MultiLang

interface TypedFirm {
  appname: string
  appid: string
  secret: string
}

/** The first step: `told` gets what the enterprise enters on the platform. */
export async function beginBinding(
  typed: TypedFirm,
  told: (keys: ServerKeys) => void,
): Promise<boolean | Refusal> {
  const [appname, appid] = [typed.appname.trim(), typed.appid.trim()]
  if (!appname) return { field: 'appname', error: getLngStr('wechatcs_10') }
  // The trimmed id has to be letters and digits throughout, so `ab12` passes, while an empty one
  // or `ab-12` is refused before the host is asked.
  if (!/^[A-Za-z0-9]+$/.test(appid)) return { field: 'appid', error: getLngStr('wechatcs_13') }
  const { code, token, aeskey } = await api.invoke('hostWxKeFu', 'wxKeFuBind', { appid, appname })
  if (Number(code) === 1) told({ token, aeskey })
  else showFailed()
  // False names no field, unlike a refusal: the failure was told by showFailed already.
  return Number(code) === 1
}

/** The second step, with the secret that the platform gives in return. */
export async function endBinding(typed: TypedFirm, bound: () => void): Promise<boolean | Refusal> {
  const [appid, secret] = [typed.appid.trim(), typed.secret.trim()]
  if (!secret) return { field: 'secret', error: getLngStr('wechatcs_21') }
  const { code } = await api.invoke('hostWxKeFu', 'wxKeFuBindSecret', { appid, secret })
  // Only a wrong pair of id and secret gets a text of its own; other codes end in the general
  // failure.
  if (Number(code) === 1) bound()
  else if (Number(code) === enumErrorCode.appidandsecret_error) showErrorTip(getLngStr('wechatcs_35'))
  else showFailed()
  return Number(code) === 1
}

/** What the platform asks for, so that it brings the customers' messages here. */
export const configurationOf = ({ appid, token, aeskey }: ServerKeys & { appid: string }) => [
  {
    name: getLngStr('wechatcs_15'),
    value: `${JSConfig.APIURL}api/WxKeFu/wxkf?accountid=${JSConfig.AccountID}&corpid=${appid}`,
  },
  { name: 'Token', value: token },
  { name: 'EncodingAESKey', value: aeskey },
]
