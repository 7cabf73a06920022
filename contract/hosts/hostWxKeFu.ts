import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

export const hostWxKeFu = {
  wxKeFuGet: later.sent('last', codeAndFields(1)),
  wxKeFuAuthUrl: later.sent('JSWeChatCS.getauthcodeSuccess', codeAndFields(1)),
  wxKeFuBind: later.called(codeAndFields(1)),
  wxKeFuBindSecret: later.called(codeAndFields(1)),
  wxKeFuDel: later.called(codeOnly(1)),
  wxKeFuThirdAuth: later.called(codeAndData(1)),

  wxKeFuGetParameters: later.called(bare([])),
  wxKeFuUpdateParam: later.called(codeOnly(1)),
  wxKeFuLoadAutoReplyRule: later.called(codeAndFields(1)),
  wxKeFuAddAutoReplyRule: later.called(codeOnly(1)),
  wxKeFuUpAutoReplyRule: later.called(codeOnly(1)),
  wxKeFuDelAutoReplyRule: later.called(codeOnly(1)),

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
