import type { AccountQuery } from '@/contract/channelAccounts'
import type { ServerConfiguration, WeChatAccount } from '@/contract/weChatAccounts'
import {
  bindAccount,
  pendingAccountOf,
  type NewAccount,
  type StoredAccount,
} from '@/cloud/channels/accounts/accounts'
import { pageOfAccounts } from '@/cloud/channels/accounts/pages'
import { accountNumber } from '@/cloud/company/profile/accountNumber'
import type { Desk, Office } from '../../office'
import { askPlatform } from '@/cloud/channels/platformStandIn/accounts'
import { newServerKeys } from './envelope'

/** An account for the list of its channel. Whoever may bind accounts copies token and key to the platform. */
export function toListed({ store, secrets }: Office, account: StoredAccount): WeChatAccount {
  const { appid, appname, appavatar, apptype, openappid, createtime } = account
  const { token = '', aeskey = '' } = secrets.open(account.secrets)
  const accountid = accountNumber(store)
  return { appid, appname, appavatar, apptype, openappid, createtime, accountid, token, aeskey }
}

/** Answers the list of such a channel. */
export const listOf = (kind: number) => (office: Office, query: AccountQuery) =>
  pageOfAccounts(office.store, kind, query, (account) => toListed(office, account))

type Typed = Omit<NewAccount, 'secrets'> & {
  /** Left out where it is typed in a second step. */
  appsecret?: string
}

/** Binds an account for which somebody typed what the platform told them; gives what they enter there. */
export function bindByHand(
  desk: Desk,
  { appsecret, details, ...account }: Typed,
  step: { isPending?: boolean } = {},
): ServerConfiguration {
  const { kind, appid } = account
  const known = appsecret === undefined ? undefined : askPlatform(desk.store, kind, appid, appsecret)
  // Whoever goes back a step may have entered them on the platform already.
  const pending = pendingAccountOf(desk.store, kind, appid)
  const { token, aeskey } = pending ? desk.secrets.open(pending.secrets) : {}
  const keys = token && aeskey ? { token, aeskey } : newServerKeys()
  bindAccount(
    desk,
    desk.agent.id,
    {
      ...account,
      openappid: '',
      details: { ...details, verify_type_info: known?.verified ?? -1 },
      secrets: { appsecret, ...keys },
    },
    step,
  )
  return { accountid: accountNumber(desk.store), appid, ...keys }
}
