import { accessway } from '@/contract/enums'
import type { OfficialAccount } from '@/contract/officialAccounts'
import { answers, type Area } from '../area'
import type { StoredAccount } from '../channels/accounts'
import { offeredAccounts, pageOfAccounts } from '../channels/pages'
import type { Office } from '../office'
import { accountNumber } from '../company/accountNumber'

const { mp } = accessway

interface Details {
  verify_type_info?: number
}

/** With token and key: whoever may bind accounts copies them to the platform. */
function toListed(
  { store, secrets }: Office,
  { details, ...account }: StoredAccount<Details>,
): OfficialAccount {
  const { appid, appname, appavatar, apptype, openappid, createtime } = account
  const { token = '', aeskey = '' } = secrets.open(account.secrets)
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

/** Official accounts of WeChat: followers who write to one reach the agents. */
export const officialAccounts: Area = {
  answers: [
    answers('hostWxMp', {
      wechatGetList: (office, query) =>
        pageOfAccounts<Details, OfficialAccount>(office.store, mp, query, (account) =>
          toListed(office, account),
        ),
      wechatThirdAuth: ({ store }) => offeredAccounts(store, mp),
    }),
  ],
}
