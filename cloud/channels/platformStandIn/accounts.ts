import type { Selectable } from 'kysely'
import { ServiceError } from '@/contract/serviceError'
import type { Store } from '@/cloud/ground/store/store'
import type { PlatformTables } from './schema'

type PlatformAccount = Selectable<PlatformTables['platform_accounts']>

/** The accounts that somebody keeps on a platform, bound here or not. */
export const platformAccounts = (store: Store, kind: number): PlatformAccount[] =>
  store.all(store.query.selectFrom('platform_accounts').selectAll().where('kind', '=', kind))

export type OwnedAccount = Pick<PlatformAccount, 'appid' | 'appname' | 'apptype' | 'verified' | 'appsecret'>

/** What the owner can let the company serve: the platform still has what was bound here once. */
export const ownedAccounts = (store: Store, kind: number): OwnedAccount[] =>
  store
    .statement(
      `SELECT appid, appname, apptype, verified, appsecret FROM platform_accounts WHERE kind = @kind
       UNION SELECT appid, appname, apptype, coalesce(details ->> 'verify_type_info', 0), ''
         FROM channel_accounts WHERE kind = @kind AND appid NOT IN (
           SELECT appid FROM platform_accounts WHERE kind = @kind)
       ORDER BY appname, appid`,
    )
    .all({ kind }) as OwnedAccount[]

/**
 * Asks the platform for an account by its secret, as one does before it is bound by hand. An account that the stand-in
 * doesn't know could be a real one, so any secret is right for it.
 */
export function askPlatform(
  store: Store,
  kind: number,
  appid: string,
  appsecret: string,
): PlatformAccount | undefined {
  const account = platformAccounts(store, kind).find((one) => one.appid === appid)
  if (account && account.appsecret !== appsecret) throw new ServiceError('appidandsecret_error')
  return account
}
