/*
 * Sets up the LINE channel: its paged list of accounts, the object that other screens call by
 * name, and the binding of a new account. The list and the object come from shared builders that
 * are given the channel's kind, menus and host. `bindLineAccount` checks what was typed before it
 * asks the host, so an incomplete form sends nothing.
 */
import type { ListedAccount } from '@/contract/channelAccounts'
import { accessway, enumErrorCode } from '@/contract/enums'
import type { LineAccountForm } from '@/contract/lineAccounts'
import { Line_MultiLang } from '@/www/i18n/main/channels/line'
import { api, publish } from '@/www/common/requests/api'
import { trimAll } from '@/www/common/util/values'
import { showOutcome } from '@/www/shared/prompts'
import { accountChannel } from '@/www/shared/channels/accountChannel'
import { serviceDoor } from '@/www/shared/channels/serviceDoor'
import { pageIn } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { lineMenus } from './menu'

const { getLngStr } = Line_MultiLang

/** The company's LINE accounts. */
export const lineAccounts = accountChannel<ListedAccount>({
  kind: accessway.line,
  menus: lineMenus,
  startsAnew: true,

  async find(name, page, size) {
    // The name is cleaned before the search, while `page` and `size` are also handed to `pageIn`
    // along with the answer.
    const query = { page, size, appname: trimAll(name) }
    return pageIn(await api.invoke('hostLine', 'post getpagelist', query), page, size)
  },
})

/** The LINE channel, as its pages and other screens know it by name. */
export const JSLine = publish('JSLine', serviceDoor('hostLine'))

export async function bindLineAccount(typed: LineAccountForm): Promise<boolean | Refusal> {
  // Checks and request both use the trimmed values, so a field of spaces counts as empty. The
  // first empty field is the one refused, in the order of the form.
  const [appname, appid, appsecret] = [typed.appname.trim(), typed.appid.trim(), typed.appsecret.trim()]
  if (!appname) return { field: 'appname', error: getLngStr('appname_tip') }
  if (!appid) return { field: 'appid', error: getLngStr('appid_tip') }
  if (!appsecret) return { field: 'appsecret', error: getLngStr('appsecret_tip') }
  const { error_code } = await api.invoke('hostLine', 'post auth', { appname, appid, appsecret })
  // An account that is bound already gets its own text. Other codes pick 'bind_failed', 0
  // included; the comparison with 0 below is what decides between success and failure.
  const failed = error_code === enumErrorCode.app_is_exist ? 'bind_known' : 'bind_failed'
  return showOutcome(error_code === 0, [getLngStr('bind_done'), getLngStr(failed)])
}
