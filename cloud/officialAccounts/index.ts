/*
 * Lets agents list, bind and unbind the company's official WeChat accounts. An account is bound
 * either through a consent page or by hand with its secret. The work on stored accounts is left to
 * the shared channel functions, while this code fixes the kind of account and translates between
 * their records and what the screen shows.
 */
import { accessway } from '@/contract/enums'
import type { OfficialAccount, OfficialAccountForm, ServerConfiguration } from '@/contract/officialAccounts'
import { answers, type Area } from '../area'
import { bindAccount, unbindAccount, type StoredAccount } from '../channels/accounts'
import { offeredAccounts, pageOfAccounts } from '../channels/pages'
import { accountNumber } from '../company/accountNumber'
import type { Desk, Office } from '../office'
import { askPlatform } from '../platforms/accounts'
import { consentPage, newConsent } from '../platforms/consents'
import { newServerKeys } from '../weChat/envelope'

const { mp } = accessway

/**
 * What is stored for this kind of account beside the common fields. Each may be missing, so
 * readers need a fallback.
 */
interface Details {
  verify_type_info?: number
  username?: string
  alias?: string
}

/** With token and key: whoever may bind accounts copies them to the platform. */
function toListed({ store, secrets }: Office, account: StoredAccount<Details>): OfficialAccount {
  const { appid, appname, appavatar, apptype, openappid, createtime, details } = account
  // Secrets are stored sealed and opened just for the answer. An account without token or key is
  // listed with empty ones.
  const { token = '', aeskey = '' } = secrets.open(account.secrets)
  // -1 stands in where no verification is known, the same value that bindByHand stores.
  const { verify_type_info = -1 } = details
  const accountid = accountNumber(store)
  return {
    appid,
    appname,
    appavatar,
    apptype,
    openappid,
    createtime,
    verify_type_info,
    accountid,
    token,
    aeskey,
  }
}

/**
 * Binds an account from a form and returns what must be entered on the platform's side.
 */
function bindByHand(
  desk: Desk,
  { appid, appname, apptype, appsecret, username, alias }: OfficialAccountForm,
): ServerConfiguration {
  const { store, agent } = desk
  // Comes first because it throws when the secret doesn't match a known account, before anything
  // is stored. An unknown account gives undefined and goes on, with -1 as its verification.
  const known = askPlatform(store, mp, appid, appsecret)
  const keys = newServerKeys()
  // The keys stored here must be the very ones returned below, or the platform and this service
  // would hold different ones. The appsecret is stored but not returned.
  bindAccount(desk, agent.id, {
    kind: mp,
    appid,
    appname,
    apptype: Number(apptype),
    openappid: '',
    details: { username, alias, verify_type_info: known?.verified ?? -1 } satisfies Details,
    secrets: { appsecret, ...keys },
  })
  return { accountid: accountNumber(store), appid, ...keys }
}

/** Official accounts of WeChat: followers who write to one reach the agents. */
export const officialAccounts: Area = {
  answers: [
    answers('hostWxMp', {
      wechatGetList: (office, query) =>
        pageOfAccounts<Details, OfficialAccount>(office.store, mp, query, (account) =>
          toListed(office, account),
        ),
      wechatThirdAuth: ({ store }) => offeredAccounts(store, mp),
      // The consent is made out for the signed-in agent and this kind of account before its page
      // is given.
      wxWeChatAuthUrl: (desk) => consentPage(desk, newConsent(desk, desk.agent.id, mp)),
      wechatBind: bindByHand,
      wechatDelAppid: (desk, { appid }) => unbindAccount(desk, desk.agent.id, mp, appid),
    }),
  ],
}
