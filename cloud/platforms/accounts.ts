import type { Selectable } from 'kysely'
import { ServiceError } from '@/contract/serviceError'
import type { Store } from '../store/store'
import type { PlatformTables } from './schema'

type PlatformAccount = Selectable<PlatformTables['platform_accounts']>

/** The accounts that somebody keeps on a platform, bound here or not. */
export const platformAccounts = (store: Store, kind: number): PlatformAccount[] =>
  store.all(store.query.selectFrom('platform_accounts').selectAll().where('kind', '=', kind))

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
