import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** What official accounts and mini programs are bound with by hand; `PublicAccountFields.vue` asks for it. */
export interface TypedAccount {
  appname: string
  /** The account's own id on the platform. */
  username: string
  appid: string
  appsecret: string
}

const lettersAndDigits = /^[A-Za-z0-9]+$/

/** The first field that is wrong, with its text of `errors`. */
export function checkAccount(
  { appname, username, appid, appsecret }: TypedAccount,
  errors: Record<keyof TypedAccount, string>,
): Refusal | undefined {
  const holds: Record<keyof TypedAccount, boolean> = {
    appname: appname.trim().length >= 2,
    username: username.trim().length >= 10,
    appid: appid.length >= 10 && lettersAndDigits.test(appid),
    appsecret: lettersAndDigits.test(appsecret),
  }
  const field = (Object.keys(holds) as (keyof TypedAccount)[]).find((name) => !holds[name])
  return field && { field, error: errors[field] }
}

/** Tells why an account wasn't bound, by the channel's code for it. */
export function showNotBound(reason: string, codes: { mismatch: string; exists: string }): void {
  const { getLngStr } = Channels_MultiLang
  if (reason === codes.mismatch) showErrorTip(getLngStr('err_3'))
  else if (reason === codes.exists) showErrorTip(getLngStr('err_4'))
  else showFailed()
}
