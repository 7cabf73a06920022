import { z } from 'zod'
import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, whyNotBound, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { officialAccountForm, type OfficialAccount, type ServerConfiguration } from '../officialAccounts'
import { called, later, sent } from '../operation'
import { officialAccountMaterials } from './materials'
import { platformCopies } from '../platforms'
import { officialAccountArticles } from './articles'

const right = 'k46'

export const hostWxMp = {
  wechatGetList: sent({
    takes: [accountQuery],
    callback: 'last',
    answers: codeAndFields<AccountPage<OfficialAccount>>(1),
    right,
  }),
  wechatThirdAuth: called({ answers: codeAndData<OfferedAccount[]>(1), right }),
  /** The page on which the owner of an account lets the company serve it. */
  wxWeChatAuthUrl: called({ answers: codeAndData<string>(1), right }),
  wechatBind: called({
    takes: [officialAccountForm],
    answers: whyNotBound(codeAndData<ServerConfiguration>(1)),
    right,
  }),
  wechatDelAppid: sent({ takes: [z.object({ appid })], callback: 'last', answers: codeOnly(1), right }),
  /** Copies anew what the account has on the platform. */
  wechatAddJobs: called({
    takes: [z.object({ name: z.enum(platformCopies), appid })],
    answers: codeOnly(1),
    right,
  }),

  ...officialAccountArticles,

  wechatGetParameters: later.called(bare([])),
  wechatUpdateParam: later.called(codeOnly(1)),
  wechatLoadAutoReplyRule: later.called(codeAndFields(1)),
  wechatAddAutoReplyRule: later.called(codeOnly(1)),
  wechatUpAutoReplyRule: later.called(codeOnly(1)),
  wechatDelAutoReplyRule: later.called(codeOnly(1)),

  ...officialAccountMaterials,

  wechatGetCustom: later.called(codeAndFields(1)),
  wechatAddCustom: later.called(codeOnly(1)),
  wechatUpdCustom: later.called(codeOnly(1)),
  wechatDelCustom: later.called(codeOnly(1)),
  wechatMenuInit: later.called(codeAndData(1)),
  setMenu: later.called(codeOnly(1)),
  syncMenu: later.called(codeOnly(1)),
}
