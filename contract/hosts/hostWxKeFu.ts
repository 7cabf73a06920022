import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'
import { replyOperations } from './autoReplies'

export const hostWxKeFu = {
  wxKeFuGet: later.sent('last', codeAndFields(1)),
  wxKeFuAuthUrl: later.sent('JSWeChatCS.getauthcodeSuccess', codeAndFields(1)),
  wxKeFuBind: later.called(codeAndFields(1)),
  wxKeFuBindSecret: later.called(codeAndFields(1)),
  wxKeFuDel: later.called(codeOnly(1)),
  wxKeFuThirdAuth: later.called(codeAndData(1)),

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
