import { z } from 'zod'
import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { called, later, sent } from '../operation'
import { firmAccountForm, firmSecret, type ServerKeys, type WeChatAccount } from '../weChatAccounts'
import { replyOperations } from './autoReplies'

const right = 'k46'

export const hostWxKeFu = {
  wxKeFuGet: sent({
    takes: [accountQuery],
    callback: 'last',
    answers: codeAndFields<AccountPage<WeChatAccount>>(1),
    right,
  }),
  /** A code for the page on which an enterprise lets the company serve it. */
  wxKeFuAuthUrl: sent({
    callback: 'JSWeChatCS.getauthcodeSuccess',
    answers: codeAndFields<{ authcode: string }>(1),
    right,
  }),
  /** The first step of binding: what is entered on the platform. */
  wxKeFuBind: called({ takes: [firmAccountForm], answers: codeAndFields<ServerKeys>(1), right }),
  /** The second, which shows the account. */
  wxKeFuBindSecret: called({
    takes: [z.object({ appid, secret: firmSecret })],
    answers: codeOnly(1),
    right,
  }),
  wxKeFuDel: called({ takes: [z.object({ appid })], answers: codeOnly(1), right }),
  wxKeFuThirdAuth: called({ answers: codeAndData<OfferedAccount[]>(1), right }),

  wxKeFuGetParameters: replyOperations.switches,
  wxKeFuUpdateParam: replyOperations.setSwitch,
  wxKeFuLoadAutoReplyRule: replyOperations.load,
  wxKeFuAddAutoReplyRule: replyOperations.add,
  wxKeFuUpAutoReplyRule: replyOperations.update,
  wxKeFuDelAutoReplyRule: replyOperations.remove,

  wxKeFuGetCard: later.called(codeAndFields(1)),
  wxKeFuGetCustomList: later.called(codeAndFields(1)),
  wxKeFuAddCard: later.called(codeOnly(1)),
  wxKeFuUpdCard: later.called(codeOnly(1)),
  wxKeFuDelCard: later.called(codeOnly(1)),
  wxKeFuAddCustom: later.called(codeOnly(1)),
  wxKeFuUpdCustom: later.called(codeOnly(1)),
  wxKeFuDelCustom: later.called(codeOnly(1)),
  wxKeFuAsycCustom: later.called(codeOnly(1)),
  wxKeFuCreateQRCode: later.called(bare()),
  wxKeFuDownQRCode: later.called(bare({ success: false })),
}
