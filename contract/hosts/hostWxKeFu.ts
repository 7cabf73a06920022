/*
 * Declares the operations that pages call to bind customer service accounts and to keep their
 * automatic replies, cards and links. Each entry written out here pairs the schemas of its
 * arguments, `takes`, with the form of its answer, `answers`. The list and the authorisation code
 * are `sent` and name a callback for their answer; the others written out here are `called`.
 * Binding takes two requests, first the form and then the secret for an `appid`. The entries for
 * automatic replies are the shared objects of `replyOperations`.
 */
import { z } from 'zod'
import { bare, codeAndData, codeAndFields, codeOnly } from '../answers'
import { accountQuery, appid, type AccountPage, type OfferedAccount } from '../channelAccounts'
import { called, sent } from '../operation'
import { text } from '../schemas'
import { firmAccountForm, firmSecret, type ServerKeys, type WeChatAccount } from '../weChatAccounts'
import {
  changedCard,
  changedLink,
  namedCard,
  namedLink,
  newCard,
  newLink,
  wantedCards,
  type ServiceCard,
  type ServiceLink,
} from '../weChatService'
import { replyOperations } from './autoReplies'

/**
 * Reaches the entries written out below and not those from `replyOperations`, which were built in
 * another module.
 */
const right = 'k46'

/**
 * The two picture operations at the end differ from the rest: they are marked `byHost` and answer
 * with `bare` instead of a code. `size` is a plain `z.int()` from 50 to 2,000, so 200 passes while
 * the text "200" is refused, unlike fields that are `numeric`.
 */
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

  wxKeFuGetCard: called({
    takes: [wantedCards],
    answers: codeAndFields<{ Item1: number; Item2: ServiceCard[]; page: number; size: number }>(1),
    right,
  }),
  wxKeFuAddCard: called({ takes: [newCard], answers: codeOnly(1), right }),
  wxKeFuUpdCard: called({ takes: [changedCard], answers: codeOnly(1), right }),
  wxKeFuDelCard: called({ takes: [namedCard], answers: codeOnly(1), right }),

  wxKeFuGetCustomList: called({
    takes: [z.object({ appid })],
    answers: codeAndFields<{ Item1: number; Item2: ServiceLink[] }>(1),
    right,
  }),
  wxKeFuAddCustom: called({ takes: [newLink], answers: codeOnly(1), right }),
  wxKeFuUpdCustom: called({ takes: [changedLink], answers: codeOnly(1), right }),
  wxKeFuDelCustom: called({ takes: [namedLink], answers: codeOnly(1), right }),
  /** Takes over what the enterprise has on WeChat. */
  wxKeFuAsycCustom: called({ takes: [z.object({ appid })], answers: codeOnly(1), right }),
  /** A text as the address of a picture. */
  wxKeFuCreateQRCode: called({ takes: [text(2_000, 1)], answers: bare(''), right, byHost: true }),
  /** Lets the agent save that picture. */
  wxKeFuDownQRCode: called({
    takes: [z.object({ url: text(2_000, 1), size: z.int().min(50).max(2_000) })],
    answers: bare({ success: false }),
    right,
    byHost: true,
  }),
}
