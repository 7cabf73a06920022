/*
 * Declares how mini programs are listed, bound, updated and unbound, and how the SDK for one is
 * downloaded. The entries written here share one right; those for materials are spread in from
 * another module. Because that spread comes last, a name it shared with an entry above would
 * replace that entry.
 */
import { z } from 'zod'
import { bareCode, codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, whyNotBound, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { miniProgramForm } from '../miniPrograms'
import { called, sent } from '../operation'
import { text } from '../schemas'
import type { WeChatAccount } from '../weChatAccounts'
import { miniProgramMaterials } from './materials'

const right = 'k46'

/**
 * `downloadWeAppSDK` has its own `appid` schema: letters, digits, underscores and hyphens only, so
 * `ab_1-c` passes and `a/b` doesn't.
 */
export const hostWeapp = {
  weappGetList: sent({
    takes: [accountQuery],
    callback: 'last',
    answers: codeAndFields<AccountPage<WeChatAccount>>(1),
    right,
  }),
  /** The page on which the owner of a mini program lets the company serve it. */
  weappAuthUrl: called({ answers: codeAndData<string>(1), right }),
  weappBind: called({
    takes: [miniProgramForm],
    answers: whyNotBound(codeAndData<WeChatAccount>(1), { 1026: '1017', 1027: '004' }),
    right,
  }),
  updateWeapp: called({
    takes: [z.object({ appid, appsecret: text(500, 32) })],
    answers: codeOnly(1),
    right,
  }),
  unbindWeapp: sent({ takes: [z.object({ appid })], callback: 'last', answers: codeOnly(1), right }),
  downloadWeAppSDK: sent({
    takes: [z.object({ appid: text(64, 1).regex(/^[\w-]+$/) })],
    callback: 'JSWeChatApplet.downloadSuccess',
    answers: bareCode(1),
    right,
    byHost: true,
  }),
  weappThirdAuth: called({ answers: codeAndData<OfferedAccount[]>(), right }),

  ...miniProgramMaterials,
}
