import type { AccountPage, AccountQuery, ListedAccount, OfferedAccount } from '@/contract/channelAccounts'
import type { Store } from '@/cloud/ground/store/store'
import { findAccounts, type StoredAccount } from './accounts'

/** Answers the list of a channel's accounts: `pageOfAccounts(store, accessway.line, query, toRow)`. */
export function pageOfAccounts<Row, Details = object>(
  store: Store,
  kind: number,
  { appname: name, page, size }: AccountQuery,
  toRow: (account: StoredAccount<Details>) => Row,
): AccountPage<Row> {
  const { count, list } = findAccounts<Details>(store, kind, { name, page, size })
  return { Item1: count, Item2: list.map(toRow), page, size }
}

/** The same for channels that answer `list` and `count`. */
export function listAccounts(
  store: Store,
  kind: number,
  query: Parameters<typeof findAccounts>[2],
): { list: ListedAccount[]; count: number } {
  const { count, list } = findAccounts(store, kind, query)
  const toRow = ({ appid, appname, appavatar, createtime }: StoredAccount) => ({
    appid,
    appname,
    appavatar,
    createtime,
  })
  return { count, list: list.map(toRow) }
}

/** Every account of a channel, for the switcher above their pages. */
export const offeredAccounts = (store: Store, kind: number): OfferedAccount[] =>
  store
    .statement(
      'SELECT appid, appname, appavatar FROM bound_accounts WHERE kind = ? ORDER BY createtime DESC, appid',
    )
    .all(kind) as unknown as OfferedAccount[]
