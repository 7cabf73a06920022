import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, type AccountPage, type OfferedAccount } from '../channelAccounts'
import type { OfficialAccount } from '../officialAccounts'
import { called, later, sent } from '../operation'
import { officialAccountMaterials } from './materials'

const right = 'k46'

export const hostWxMp = {
  wechatGetList: sent({
    takes: [accountQuery],
    callback: 'last',
    answers: codeAndFields<AccountPage<OfficialAccount>>(1),
    right,
  }),
  wechatThirdAuth: called({ answers: codeAndData<OfferedAccount[]>(1), right }),
  wxWeChatAuthUrl: later.called(codeAndData(1)),
  wechatBind: later.called(codeAndData(1)),
  wechatDelAppid: later.sent('last', codeOnly(1)),
  wechatAddJobs: later.called(codeOnly(1)),

  wechatDrafts: later.called(codeAndFields(1)),
  wechatAddDraft: later.called(codeOnly(1)),
  wechatUpdateDraft: later.called(codeOnly(1)),
  wechatDelDraft: later.called(codeOnly(1)),
  wechatAddFreepublish: later.called(codeOnly(1)),
  wechatCreateQRCode: later.called(bare()),
  wechatWxampLinkGet: later.called(codeAndFields(1)),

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
