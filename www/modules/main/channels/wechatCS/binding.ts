import { enumErrorCode } from '@/contract/enums'
import type { ServerKeys } from '@/contract/weChatAccounts'
import { api } from '@/www/modules/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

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
  if (!appname) return { field: 'appname', error: '企业简称不能为空或超过20个字' }
  if (!/^[A-Za-z0-9]+$/.test(appid))
    return { field: 'appid', error: '企业ID不能为空，仅支持英文和数字，并且长度不能超过30个字符' }
  const { code, token, aeskey } = await api.invoke('hostWxKeFu', 'wxKeFuBind', { appid, appname })
  if (Number(code) === 1) told({ token, aeskey })
  else showFailed()
  return Number(code) === 1
}

/** The second step, with the secret that the platform gives in return. */
export async function endBinding(typed: TypedFirm, bound: () => void): Promise<boolean | Refusal> {
  const [appid, secret] = [typed.appid.trim(), typed.secret.trim()]
  if (!secret) return { field: 'secret', error: '秘钥无效' }
  const { code } = await api.invoke('hostWxKeFu', 'wxKeFuBindSecret', { appid, secret })
  if (Number(code) === 1) bound()
  else if (Number(code) === enumErrorCode.appidandsecret_error) showErrorTip('企业id和秘钥不匹配')
  else showFailed()
  return Number(code) === 1
}

/** What the platform asks for, so that it brings the customers' messages here. */
export const configurationOf = ({ appid, token, aeskey }: ServerKeys & { appid: string }) => [
  {
    name: '回调URL',
    value: `${JSConfig.APIURL}api/WxKeFu/wxkf?accountid=${JSConfig.AccountID}&corpid=${appid}`,
  },
  { name: 'Token', value: token },
  { name: 'EncodingAESKey', value: aeskey },
]
