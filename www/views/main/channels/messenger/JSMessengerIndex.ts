/*
 * Lists, binds and changes the Messenger pages of a company through the service behind hostLine.
 * The list is an account channel that searches by name, page by page. savePage returns a refusal
 * for the first empty field without asking the service, and otherwise what showOutcome makes of
 * the answer.
 */
import { accessway, enumErrorCode } from '@/contract/enums'
import type { MessengerPageForm, MessengerPageRow } from '@/contract/messenger'
import { Messenger_MultiLang } from '@/www/i18n/main/channels/messenger'
import { api, publish } from '@/www/common/requests/api'
import { trimAll } from '@/www/common/util/values'
import { showOutcome } from '@/www/shared/prompts'
import { accountChannel } from '@/www/shared/channels/accountChannel'
import { serviceDoor } from '@/www/shared/channels/serviceDoor'
import { pageIn } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { pageMenus } from './menu'

const { getLngStr } = Messenger_MultiLang

/** The company's pages on Facebook. */
export const messengerPages = accountChannel<MessengerPageRow>({
  kind: accessway.messenger,
  menus: pageMenus,
  startsAnew: true,

  async find(name, page, size) {
    const query = { page, size, appname: trimAll(name) }
    return pageIn(await api.invoke('hostLine', 'post messenger/pagelist', query), page, size)
  },
})

/** The Messenger channel, as its pages and other screens know it by name. */
export const JSMessengerIndex = publish('JSMessengerIndex', serviceDoor('hostLine'))

/** Binds a page, or saves what changed of one that is bound; its token only where another was typed. */
export async function savePage(typed: Required<MessengerPageForm>): Promise<boolean | Refusal> {
  const [pagename, pageid, token] = [typed.pagename.trim(), typed.pageid.trim(), typed.token.trim()]
  if (!pagename) return { field: 'pagename', error: getLngStr('page_name_tip') }
  if (!pageid) return { field: 'pageid', error: getLngStr('page_id_tip') }
  // A page that has an id may leave the token empty and keep the stored one; a new page can't be
  // bound without it.
  if (!token && !typed.id) return { field: 'token', error: getLngStr('page_token_tip') }
  // Spreading an empty value adds nothing, so a new page is sent without an id, and an empty token
  // is left out rather than sent as ''.
  const request = { pagename, pageid, ...(typed.id && { id: typed.id }), ...(token && { token }) }
  const { error_code } = await api.invoke('hostLine', 'post messenger/auth', request)
  // A page that is bound already gets a message of its own; any other failure gets the general
  // one.
  const failed = error_code === enumErrorCode.app_is_exist ? 'bind_known' : 'bind_failed'
  return showOutcome(error_code === 0, [getLngStr('bind_done'), getLngStr(failed)])
}
