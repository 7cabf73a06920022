import { randomInt } from 'node:crypto'
import type { AccountQuery } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import type { MessengerPageForm, MessengerPageRow } from '@/contract/messenger'
import { ServiceError } from '@/contract/serviceError'
import { accountOf, bindAccount, changeAccount, findAccounts } from '@/cloud/channels/accounts/accounts'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

const { messenger: kind } = accessway

/** What belongs to a page is out of reach while it is not bound. */
export function requirePage(store: Store, appid: string): void {
  if (!accountOf(store, kind, appid)) throw new ServiceError('appid_error')
}

export function listPages(
  { store, secrets }: Office,
  { appname, page, size }: AccountQuery,
): { list: MessengerPageRow[]; count: number } {
  const { count, list } = findAccounts(store, kind, { name: appname, page, size, ignoresBlanks: true })
  const toRow = ({ appid, createtime, ...page }: (typeof list)[number]): MessengerPageRow => ({
    id: appid,
    appid,
    appname: page.appname,
    appavatar: page.appavatar,
    createtime,
    access_token: secrets.masked(page.secrets).token ?? '',
  })
  return { count, list: list.map(toRow) }
}

/** Binds a page, or changes the name and the token of one that is bound. */
export function savePage(desk: Desk, { id, pagename, pageid, token }: MessengerPageForm): void {
  const changes = { appname: pagename, ...(token && { secrets: { token } }) }
  if (id) return changeAccount(desk, kind, id, changes)
  if (!token) throw new ServiceError('param_error')
  if (accountOf(desk.store, kind, pageid)) throw new ServiceError('app_is_exist')
  bindAccount(desk, desk.agent.id, { kind, appid: pageid, ...changes })
}

/** The company's own word by which Messenger knows that it has come to the right place. */
export function verifyToken({ store, secrets }: Office): string {
  const kept = store.statement('SELECT secrets FROM messenger_webhook').pluck().get() as string | undefined
  const { token } = secrets.open(kept ?? '')
  if (token) return token
  const drawn = String(randomInt(10 ** 11, 10 ** 12))
  store.write(() => {
    store.statement('DELETE FROM messenger_webhook').run()
    store.statement('INSERT INTO messenger_webhook VALUES (?)').run(secrets.seal({ token: drawn }))
  })
  return drawn
}
