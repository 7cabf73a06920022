import { accessway } from '@/contract/enums'
import type { AgreedAccount } from '@/contract/platforms'
import { ServiceError } from '@/contract/serviceError'
import { accountState } from '@/contract/shortVideos'
import { accountOf, bindAccount, changeAccount, newAppid } from '../accounts/accounts'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { ownedAccounts, type OwnedAccount } from './accounts'

/** The owner lets the company serve an account. One that it serves already only gets its authorisation renewed. */
export function letServe(office: Office, agentid: number, kind: number, agreed: AgreedAccount): void {
  const account = chosenOrNew(office.store, kind, agreed)
  if (!account) throw new ServiceError('param_error')
  const { appid, appname } = account
  const { normal: state } = accountState
  if (accountOf(office.store, kind, appid)) changeAccount(office, kind, appid, { state })
  else bindAccount(office, agentid, { kind, appid, appname, openappid: appid, state })
}

/** Whoever tries the platform can name an account that it doesn't have yet. */
function chosenOrNew(
  store: Store,
  kind: number,
  { appid, appname }: AgreedAccount,
): Pick<OwnedAccount, 'appid' | 'appname'> | undefined {
  const known = ownedAccounts(store, kind).find((one) => one.appid === appid || one.appname === appname)
  if (known || !appname) return known
  const account = { appid: newAppid(), appname }
  store.run(store.query.insertInto('platform_accounts').values({ kind, ...account }))
  return account
}

/** Whoever left contact details in a message to an account whose leads go back; the platform knows them by their account. */
const PASSED = `INSERT OR IGNORE INTO platform_leads (kind, appid, visitorid)
  SELECT a.kind, a.appid, v.visitorid FROM visitors v
  JOIN bound_accounts a ON a.kind = v.accessway AND a.appid = v.appid
  WHERE v.visitorid = ? AND a.kind IN (${accessway.kuaishou}, ${accessway.xiaohongshu}) AND a.apptype = 1`

export const passLeadBack = ({ store }: Office, { visitorid }: { visitorid: string }): void =>
  void store.statement(PASSED).run(visitorid)

export const countLeads = (store: Store, kind: number, appid: string): number =>
  store
    .statement('SELECT count(*) FROM platform_leads WHERE kind = ? AND appid = ?')
    .pluck()
    .get(kind, appid) as number
