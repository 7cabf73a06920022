import { z } from 'zod'
import { codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, whyNotBound, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { staffFields, type OAStaffRecord } from '../officialStaff'
import { officialAccountForm, type OfficialAccount } from '../officialAccounts'
import type { ServerConfiguration } from '../weChatAccounts'
import { called, later, sent } from '../operation'
import { numeric, text } from '../schemas'
import { replyOperations } from './autoReplies'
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

  wechatGetParameters: replyOperations.switches,
  wechatUpdateParam: replyOperations.setSwitch,
  wechatLoadAutoReplyRule: replyOperations.load,
  wechatAddAutoReplyRule: replyOperations.add,
  wechatUpAutoReplyRule: replyOperations.update,
  wechatDelAutoReplyRule: replyOperations.remove,

  ...officialAccountMaterials,

  wechatGetCustom: called({
    takes: [z.object({ appid })],
    answers: codeAndFields<{ Item1: number; Item2: OAStaffRecord[] }>(1),
    right,
  }),
  wechatAddCustom: called({ takes: [staffFields], answers: codeOnly(1), right }),
  wechatUpdCustom: called({
    takes: [staffFields.extend({ id: numeric, kf_account: text(200) })],
    answers: codeOnly(1),
    right,
  }),
  wechatDelCustom: called({
    takes: [z.object({ appid, id: numeric, kf_account: text(200) })],
    answers: codeOnly(1),
    right,
  }),
  wechatMenuInit: later.called(codeAndData(1)),
  setMenu: later.called(codeOnly(1)),
  syncMenu: later.called(codeOnly(1)),
}
