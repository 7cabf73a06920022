/*
 * Declares the operations on official accounts: binding and removing them, copying anew what the
 * platform has, and keeping replies, staff and menus. It puts one flat object together from
 * entries written out here, the shared `replyOperations` under names of this host, and two spread
 * groups for articles and materials. Pages therefore reach all of them as members of one host,
 * although their schemas live in several modules.
 */
import { z } from 'zod'
import { codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, whyNotBound, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { officialAccountForm, type OfficialAccount } from '../officialAccounts'
import {
  menuDefinition,
  menuModel,
  MOST_ITEMS,
  MOST_PUBLISHED,
  type FanTag,
  type MenuModel,
} from '../officialMenus'
import { staffFields, type OAStaffRecord } from '../officialStaff'
import { called, sent } from '../operation'
import type { ServerConfiguration } from '../weChatAccounts'
import { replyOperations } from './autoReplies'
import { jsonText, numeric, text } from '../schemas'
import { officialAccountMaterials } from './materials'
import { platformCopies } from '../platforms'
import { officialAccountArticles } from './articles'

/**
 * A change here leaves the spread articles and materials and the reply entries as they are,
 * because they were built with values of their own modules.
 */
const right = 'k46'

/**
 * Takes a list as JSON text, or an empty text for no list. The empty text needs its own branch
 * because it is no valid JSON; it is turned into [], so whoever handles the request gets a list
 * either way. With a list that has `min(1)`, "" gives [] while the text "[]" is refused.
 */
const emptyOr = <Item extends z.ZodType>(list: z.ZodArray<Item>) =>
  z.union([z.literal('').transform((): z.output<Item>[] => []), jsonText(list)])

/**
 * Names must stay unique across the spreads and the entries around them, since a later member of
 * the same name replaces an earlier one. In `setMenu` the two texts are checked separately, each
 * against its own limit, so the schema doesn't compare `interface` with `models`.
 */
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
  wechatMenuInit: called({
    takes: [z.object({ appid })],
    /** `gone`: the addresses of articles that the menus still send and that were deleted. */
    answers: codeAndData<{ list: MenuModel[]; tags: FanTag[]; gone: string[] }>(1),
    right,
  }),
  /** With empty texts the account has no menu any more. */
  setMenu: called({
    takes: [
      z.object({
        interface: emptyOr(z.array(menuDefinition).min(1).max(MOST_PUBLISHED)),
        models: emptyOr(z.array(menuModel).min(1).max(MOST_ITEMS)),
        appid,
      }),
    ],
    answers: codeOnly(1),
    right,
  }),
  /** Takes over the menu that was set on WeChat itself. */
  syncMenu: called({ takes: [z.object({ appid })], answers: codeOnly(1), right }),
}
