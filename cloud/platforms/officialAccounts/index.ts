/*
 * Answers the calls by which agents list, bind and unbind official accounts of WeChat. It uses the
 * same account functions as the mini programs, with the kind mp, and adds to each listed account
 * the verify_type_info from its details.
 */
import { accessway } from '@/contract/enums'
import { answers, type Area } from '../../area'
import { unbindAccount, type StoredAccount } from '@/cloud/channels/accounts/accounts'
import { offeredAccounts, pageOfAccounts } from '@/cloud/channels/accounts/pages'
import { consentPage, newConsent } from '@/cloud/channels/platformStandIn/consents'
import { bindByHand, toListed } from '../weChatAccounts/binding'

const { mp } = accessway
type Account = StoredAccount<{ verify_type_info?: number }>

/** Official accounts of WeChat: followers who write to one reach the agents. */
export const officialAccounts: Area = {
  answers: [
    answers('hostWxMp', {
      // An account whose details lack verify_type_info is listed with -1; a stored 0 stays 0.
      wechatGetList: (office, query) =>
        pageOfAccounts(office.store, mp, query, (account: Account) => ({
          ...toListed(office, account),
          verify_type_info: account.details.verify_type_info ?? -1,
        })),
      wechatThirdAuth: ({ store }) => offeredAccounts(store, mp),
      wxWeChatAuthUrl: (desk) => consentPage(desk, newConsent(desk, desk.agent.id, mp)),
      // The form sends apptype as text, so '2' is stored as the number 2. The username and alias
      // go into the details.
      wechatBind: (desk, { username, alias, apptype, ...typed }) =>
        bindByHand(desk, { ...typed, kind: mp, apptype: Number(apptype), details: { username, alias } }),
      wechatDelAppid: (desk, { appid }) => unbindAccount(desk, desk.agent.id, mp, appid),
    }),
  ],
}
