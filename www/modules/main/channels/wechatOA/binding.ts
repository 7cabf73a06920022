/*
 * Binds an official account from typed details, unbinds it, and lists what its owner has to enter
 * on the platform. Binding checks the form first and only then asks the host; a success passes the
 * server's configuration to the caller, from which `configurationOf` makes the rows to show.
 * Unbinding is answered through a named callback instead of a returned value.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { OfficialAccountForm, ServerConfiguration } from '@/contract/officialAccounts'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { answersInTurn } from '@/www/modules/common/requests/answersInTurn'
import { api } from '@/www/modules/common/requests/api'
import { JSConfig } from '@/www/modules/main/config/config'
import { showErrorTip, showFailed } from '@/www/modules/main/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WechatOA_MultiLang
const lettersAndDigits = /^[A-Za-z0-9]+$/

/** The first field that is wrong. */
function check({ appname, username, appid, appsecret }: OfficialAccountForm): Refusal | undefined {
  // The order decides which error shows when several fields are wrong. The name and username are
  // measured without outer spaces, so " a " counts as one character and fails; an appid of nine
  // letters fails, one of ten passes.
  const rules = [
    { field: 'appname', holds: appname.trim().length >= 2, error: 'wechatoa_11' },
    { field: 'username', holds: username.trim().length >= 10, error: 'wechatoa_13' },
    { field: 'appid', holds: appid.length >= 10 && lettersAndDigits.test(appid), error: 'wechatoa_15' },
    { field: 'appsecret', holds: lettersAndDigits.test(appsecret), error: 'wechatoa_17' },
  ] as const
  const broken = rules.find(({ holds }) => !holds)
  return broken && { field: broken.field, error: getLngStr(broken.error) }
}

/**
 * Keyed by the `description` of a refused binding, not by its `code`. Other descriptions find
 * nothing here and end in the general failure message.
 */
const refusals: Partial<Record<string, 'err_3' | 'err_4'>> = { 1026: 'err_3', 1027: 'err_4' }

/** Binds an account by hand; `bound` gets what its owner enters on the platform. */
export async function bindOfficialAccount(
  typed: OfficialAccountForm,
  bound: (configuration: ServerConfiguration) => void,
): Promise<boolean | Refusal> {
  const wrong = check(typed)
  if (wrong) return wrong
  const { code, description = '', data } = await api.invoke('hostWxMp', 'wechatBind', typed)
  if (Number(code) === 1) {
    bound(data)
    return true
  }
  const reason = refusals[description]
  if (reason) showErrorTip(Channels_MultiLang.getLngStr(reason))
  else showFailed()
  // False means that the failure has already been shown, whereas a `Refusal` names the field to
  // correct.
  return false
}

const unbound = answersInTurn<CodeAndFields<object>>()
/**
 * The host's answer arrives here: the name matches the end of the callback
 * `JSWeChatOA.delAppidSuccess` sent below, so both must change together.
 */
export const delAppidSuccess = unbound.arrive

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
