/*
 * Describes what the chat workbench can ask of its host: lists, conversations, sending, transfers,
 * customers, quick replies, writing aids and work orders. An entry joins the argument schemas in
 * `takes`, listed by position, with the form of the answer and, where needed, a right. Entries
 * made with `sent` often name a `callback` for the answer; those made with `called` have none. Two
 * answer forms are written out here because they rebuild their answer from the call's own
 * arguments, so a failure still tells which conversation or message it concerns. The remaining
 * constants are schemas shared by related calls.
 */
import { z } from 'zod'
import {
  bare,
  bareCode,
  codeAndData,
  codeAndFields,
  codeOnly,
  errorCodeAndData,
  forVisitor,
  uploaded,
  type AnswerForm,
} from '../answers'
import { customerChange, customerTag, type Customer, type NewerField } from '../customer'
import { type KuaishouCards, type NotePage, type XiaohongshuCards } from '../marketing'
import { cardAccount, noteQuery } from '../marketingRequests'
import { outgoingMessage, type MarketingCard, type Message, type OutgoingMessage } from '../message'
import { called, sent } from '../operation'
import { passed, passesOn } from '../passing'
import type { FastReply, FastReplyPage } from '../quickReplies'
import { LONGEST_SENT } from '../quickReplyLimits'
import {
  channel,
  code,
  count,
  flag,
  id,
  json,
  jsonText,
  sessionid,
  text,
  time,
  unnumbered,
  url,
  visitorid,
} from '../schemas'
import {
  changedSensitiveRule,
  sensitiveKind,
  sensitiveRule,
  type StoredSensitiveRule,
} from '../sensitiveWords'
import {
  groupRule,
  sessionTab,
  type ForwardTarget,
  type OpenedConversation,
  type OutsideAgent,
  type Session,
  type TransferCandidate,
  type UnreadCount,
} from '../session'
import { savedSetting } from '../settingRecords'
import { pastedFile } from '../uploads'
import type { SynthesisedVoice, SynthesisEntry, Voice } from '../voices'
import { type WorkOrderFile, type WorkOrderRefusal } from '../workOrders'
import { newWorkOrder } from '../workOrderRequests'
import type { WorkOrderTemplate } from '../workOrderTemplates'

/**
 * Accepting, closing, transferring and blacklisting in batches take 1 to 20 visitors: an empty
 * list is refused, and so is one of 21. Duplicates aren't filtered out here. `batchInviteChat`
 * repeats the same bounds for its own list, so a new limit has to be set in both places.
 */
const visitors = z.array(visitorid).min(1).max(20)
/**
 * Both ids are required here, because inviting in batches and summarising concern one particular
 * conversation of a visitor, not whichever is newest.
 */
const conversation = z.object({ visitorid, sessionid })
/**
 * Setting and removing a tag take the same fields, so what was sent to `tagSession` can be sent
 * unchanged to `unTagSession`.
 */
const conversationTag = z.object({ visitorid, sessionid, accessway: channel, tagid: id })
/** The workbench names conversations, the customer list names customer records. */
const taggedVisitors = z.object({
  tagid: id,
  visitors: z
    .array(z.object({ visitorid, sessionid: text(64).optional(), id: id.optional() }))
    .min(1)
    .max(1_000),
})
/**
 * Stands for additional data that goes along with a file; beyond what `json` accepts, its shape
 * isn't checked here.
 */
const extra = json
/**
 * Common part of the three ways to send files to a visitor. `sendPastedFile` extends it with 1 to
 * 20 files because the page already holds them; `sendPhoto` and `sendFile` bring none, and are
 * marked `byHost`.
 */
const filesFrom = z.object({ visitorid, extra })
/**
 * Limit for text the agent is still working on: changing its tone, simplifying, correcting,
 * translating and speaking it share this bound, so a draft that one of them takes isn't too long
 * for the next.
 */
const draft = text(10_000, 1)
/**
 * One answer form for the calls whose result is a single text, among them the summary and the
 * transcript of a voice message, so the page can read `content` alike for all of them.
 */
const rewritten = codeAndData<{ content: string }>()
/**
 * One message to translate. It carries `visitorid` and `msgid` because `batchTranslate` is quiet
 * and its results come later as pushes, apart from the call. That call takes one such object or an
 * array of at most 500; an empty array passes, as no minimum is set.
 */
const translation = z.object({
  visitorid,
  msgid: text(64, 1),
  content: text(20_000),
  form: text(8),
  to: text(8, 1),
})
/**
 * Shared by the single and the batch transfer, so a remark that fits one fits the other.
 */
const remark = text(1_000)
/**
 * `transferOutChat` extends this with `targetid`, so a transfer to another account still has to
 * name the receiving `opid`.
 */
const transfer = z.object({ opid: id, remark, visitorid })
/**
 * The batch counterpart of `transfer`: `visitorids` replaces `visitorid`, and one `opid` and one
 * remark hold for the whole batch.
 */
const batchTransfer = z.object({ opid: id, remark, visitorids: visitors })
/**
 * Exactly six digits, the first of them not zero: "100000" passes, "012345" and "12345" are
 * refused. It stays a string, so a number is refused too. Looking up the agents of another account
 * and transferring to them use the same rule.
 */
const account = z.string().regex(/^[1-9]\d{5}$/)

/** A visitor without a conversation, and one that can't be loaded, close the pane. */
const opened: AnswerForm<OpenedConversation, [OpenedConversation]> = {
  // Wrapped in an array because an answer form yields the list of arguments for the callback, here
  // a single one.
  ok: (answer) => [answer],
  // Turns a failure into a conversation without messages, so the callback gets the same kind of
  // object either way. Opening "v7" and failing with code 5 gives `{ Visitorid: "v7", Messages:
  // [], code: 5 }`. The id is taken from the first argument of the call and cast without a check,
  // so `visitorid` has to stay first in the `takes` of `loadConversation`.
  failed: (code, _details, [visitorid]) => [{ Visitorid: visitorid as string, Messages: [], code }],
}

/**
 * The arguments reach an answer form as `unknown`, so the message may be missing or lack a
 * `clientmsgid`. Either case yields an empty id instead of throwing, and the outcome can still be
 * reported.
 */
const outcomeOf = (message: unknown, state: number) => ({
  clientmsgid: (message as OutgoingMessage | undefined)?.clientmsgid ?? '',
  state,
})

/** What became of a sent message: 1 the service has it, 3 it could not be sent and is marked. */
const handedOver: AnswerForm<void, [{ clientmsgid: string; state: number; code?: number }]> = {
  // The service returns nothing to pass on, so the answer comes from the message that was sent:
  // one with `clientmsgid` "c1" gives `{ clientmsgid: "c1", state: 1 }`.
  ok: (_result, [message]) => [outcomeOf(message, 1)],
  // Keeps the same `clientmsgid`, by which the page can tell which message failed, and adds the
  // reason. For "c1" and code 7 that is `{ clientmsgid: "c1", state: 3, code: 7 }`; on success
  // there is no `code` at all.
  failed: (code, _details, [message]) => [{ ...outcomeOf(message, 3), code }],
}

/**
 * `forwardMsg` parses `content` to check it and then writes it as JSON text again, so spacing is
 * lost while fields besides `contenttype` survive, as the object is loose. `batchAddBlacklist`
 * fixes `blockip` at 0, so blocking addresses is possible for single visitors only. A `z.literal`
 * with a list accepts any one of its values: `sender` may be 0, 1 or 2. `undoMsg` and
 * `loadTransferObjects` take separate arguments, not one object, so the order of their schemas is
 * part of the contract.
 */
export const hostChat = {
  // The list
  reloadSessions: called({
    takes: [z.object({ type: sessionTab, rules: z.array(groupRule).max(5).optional() })],
    answers: bare<Session[]>(),
    repeatable: true,
  }),
  loadSessions: sent({ callback: 'last', answers: bare<Session[]>([]), repeatable: true }),
  statisticUnreadData: called({ answers: bare<UnreadCount[]>([]), repeatable: true }),
  setTop: sent({
    callback: 'first',
    takes: [visitorid],
    answers: bare<Pick<Session, 'visitorid' | 'istop'>>(),
  }),
  clearSelected: sent({ quiet: true }),

  // The open conversation
  loadConversation: sent({ callback: 'first', takes: [visitorid], answers: opened, repeatable: true }),
  /** Those of the same conversation before the one with this `seqid`, oldest first; empty at its beginning. */
  loadEarlierMessages: called({
    takes: [z.object({ visitorid, sessionid, seqid: z.int().positive() })],
    answers: bare<Message[]>(),
    repeatable: true,
  }),
  /** Puts the conversation with a colleague into the list, which can then be opened by this `visitorid`. */
  openColleagueChat: called({
    takes: [z.object({ oid: id })],
    answers: codeAndFields<{ visitorid: string }>(),
  }),
  getCRMInfo: sent({
    callback: 'first',
    takes: [visitorid],
    answers: forVisitor<Customer>(),
    repeatable: true,
  }),
  loadTrackMessages: called({ takes: [visitorid], answers: bare<Message[]>([]), repeatable: true }),
  /** The messages up to `seqid` stood on the agent's screen. */
  readMessages: sent({ takes: [z.object({ visitorid, seqid: count })], quiet: true }),

  // Sending; how it went arrives in pushes
  sendText: sent({
    callback: 'JSChat.onSendCompleted',
    takes: [outgoingMessage],
    answers: handedOver,
    repeatable: true,
  }),
  sendMsg: sent({
    callback: 'JSChat.onSendCompleted',
    takes: [outgoingMessage],
    answers: handedOver,
    repeatable: true,
  }),
  editMsg: sent({
    callback: 'first',
    takes: [z.object({ visitorid, msgid: text(64, 1), content: text(LONGEST_SENT, 1) })],
    answers: codeAndFields<{ msg: Message }>(),
    repeatable: true,
  }),
  undoMsg: sent({
    callback: 'first',
    takes: [visitorid, text(64, 1)],
    answers: codeAndFields<{ msgid: string }>(),
    repeatable: true,
  }),
  sendPastedFile: sent({
    takes: [filesFrom.extend({ files: z.array(pastedFile).min(1).max(20) })],
    byHost: true,
  }),
  sendPhoto: sent({ takes: [filesFrom], byHost: true }),
  sendFile: sent({ takes: [filesFrom], byHost: true }),
  sendScreencut: sent({ byHost: true }),
  cancelUpload: sent({ takes: [text(64, 1)], byHost: true }),
  retryUpload: sent({ takes: [text(64, 1)], byHost: true }),
  inputting: sent({ takes: [z.object({ visitorid, content: text(10_000) })], quiet: true }),
  changeInputState: sent({ takes: [z.literal(0)], quiet: true }),
  inviteScore: called({ takes: [z.object({ visitorid })], answers: codeOnly() }),
  forwardSearch: called({
    takes: [z.object({ word: text(100), contenttype: code, formatted: z.boolean().optional() })],
    answers: bare<ForwardTarget[]>([]),
    repeatable: true,
  }),
  forwardMsg: called({
    takes: [
      z.object({
        content: jsonText(z.looseObject({ contenttype: z.int() })).transform((given) =>
          JSON.stringify(given),
        ),
        vids: z.array(visitorid).min(1).max(10),
        note: text(2_000),
        /** By visitor, where it isn't to go on as it stands. */
        languages: z.record(visitorid, text(10)).optional(),
      }),
    ],
    /** A failure names those whom it didn't reach, unless that is everybody. */
    answers: codeOnly<{ failed: string[] }>(),
  }),

  // Accepting, ending, inviting and handing over
  acceptChat: sent({ takes: [visitorid] }),
  closeChat: sent({ takes: [visitorid] }),
  inviteChat: sent({ takes: [visitorid], right: 'k1' }),
  batchAcceptChat: called({ takes: [visitors], answers: bareCode() }),
  batchCloseChat: called({ takes: [visitors], answers: bareCode() }),
  batchInviteChat: called({
    takes: [z.array(conversation).min(1).max(20)],
    answers: bareCode(),
    right: 'k1',
  }),
  loadTransferObjects: called({
    takes: [text(100), id],
    answers: bare<TransferCandidate[]>([]),
    repeatable: true,
  }),
  transferChat: called({ takes: [transfer], answers: bareCode(), right: ['k2', 'k3'] }),
  batchTransferChat: called({ takes: [batchTransfer], answers: bareCode(), right: ['k2', 'k3'] }),
  loadTransferOutObjects: called({
    takes: [account],
    answers: codeAndFields<{ operators: OutsideAgent[] }>(),
    right: ['k2', 'k3'],
  }),
  transferOutChat: called({
    takes: [transfer.extend({ targetid: account })],
    answers: bareCode(),
    right: ['k2', 'k3'],
  }),
  batchTransferOutChat: called({
    takes: [batchTransfer.extend({ targetid: account })],
    answers: bareCode(),
    right: ['k2', 'k3'],
  }),

  // The customer, tags and the blacklist
  saveCustomerInfo: called({ takes: [customerChange], answers: codeOnly<NewerField>(), right: 'k8' }),
  tagCustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
  unTagcustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
  batchTagCustomer: called({ takes: [taggedVisitors], answers: bareCode(), right: 'k12' }),
  tagSession: called({ takes: [conversationTag], answers: codeOnly() }),
  unTagSession: called({ takes: [conversationTag], answers: codeOnly() }),
  batchTagSession: called({ takes: [taggedVisitors], answers: bareCode() }),
  addBlacklist: called({
    takes: [z.object({ visitorid, reason: text(200), blockip: flag })],
    answers: codeOnly(),
    right: 'k11',
  }),
  batchAddBlacklist: called({
    takes: [z.object({ visitorids: visitors, reason: text(200), blockip: z.literal(0) })],
    answers: codeOnly(),
    right: 'k11',
  }),
  removeBlacklist: called({
    takes: [z.object({ visitorid })],
    /** The visitor's address may be blocked as well, and stays so: others come from there. */
    answers: codeAndFields<{ ipblocked: boolean }>(),
    right: 'k11',
  }),

  // Quick replies and search
  getFastreply: called({ takes: [id], answers: bare<FastReply | null>(null), repeatable: true }),
  findFastreplyByHotkeys: sent({
    callback: 'first',
    takes: [text(64, 1)],
    answers: bare<FastReply | null>(null),
  }),
  fastreplySearch: called({
    takes: [text(200)],
    answers: bare<FastReplyPage>({ groups: [], replys: [] }),
    repeatable: true,
  }),
  fastreplyCopy: sent({ takes: [id], byHost: true }),
  fastreplyView: sent({ takes: [id], byHost: true }),
  quickReplySearch: called({
    takes: [z.object({ keyword: text(200, 1), type: z.literal([0, 1, 2]) })],
    answers: bare<(FastReply & { op: number })[]>([]),
    repeatable: true,
  }),
  visitorSearch: called({
    takes: [z.object({ keyword: text(200, 1), oid: id })],
    answers: bare<Session[]>([]),
    repeatable: true,
  }),
  chatHistorySearch: called({
    takes: [
      z.object({
        keyword: text(200, 1),
        sender: z.literal([0, 1, 2]),
        type: z.literal([0, 1, 2]),
        starttime: time,
        endtime: time,
      }),
    ],
    answers: bare<{ sessions: Session[]; maps: Record<string, Message[]> }>({ sessions: [], maps: {} }),
    repeatable: true,
  }),

  // Writing, translating and speaking
  adjustTone: called({
    takes: [
      z.object({
        target: z.enum(['kind', 'politeness', 'major', 'soothe', 'concise', 'relaxed']),
        content: draft,
      }),
    ],
    answers: rewritten,
  }),
  simplifyLanguage: called({ takes: [z.object({ content: draft })], answers: rewritten }),
  correctGrammar: called({ takes: [z.object({ content: draft })], answers: rewritten }),
  sessionSummary: called({ takes: [conversation], answers: rewritten }),
  /** Without a conversation it is the visitor's newest. */
  setSessionSummary: called({
    takes: [
      z.object({
        visitorid,
        sessionid: sessionid.optional(),
        accessway: channel,
        summary: text(5_000, 1),
      }),
    ],
    answers: codeOnly(),
  }),
  translate: called({
    takes: [z.object({ content: draft, from: text(8, 1), to: text(8, 1) })],
    answers: rewritten,
  }),
  /** The translations arrive one by one as pushes. */
  batchTranslate: called({ takes: [translation.or(z.array(translation).max(500))], quiet: true }),
  voiceToText: called({ takes: [z.object({ url })], answers: rewritten }),
  synthesisVoice: called({
    takes: [z.object({ taskid: text(64, 1), text: draft, voice: text(100, 1) })],
    answers: codeAndData<SynthesisedVoice>(),
  }),
  loadVoices: called({ answers: codeAndFields<{ voices: Voice[]; favorites: Voice[] }>() }),
  loadFavoriteVoices: called({ answers: codeAndFields<{ favorites: Voice[] }>() }),
  favoriteVoice: called({ takes: [z.object({ voice: text(100, 1) })], answers: codeOnly() }),
  unfavoriteVoice: called({ takes: [z.object({ voice: text(100, 1) })], answers: codeOnly() }),
  loadSynthesisHistory: called({ answers: codeAndData<SynthesisEntry[]>() }),
  deleteSynthesisHistory: called({ takes: [z.object({ id: count })], answers: codeOnly() }),

  // Work orders
  getTemplateList: sent({
    callback: 'last',
    takes: [z.object({})],
    answers: codeAndFields<{ list: WorkOrderTemplate[] }>(1),
  }),
  addWorkOrder: sent({ callback: 'last', takes: [newWorkOrder], answers: codeOnly<WorkOrderRefusal>(1) }),
  workUploadFile: called({ answers: uploaded<WorkOrderFile>(), byHost: true }),

  post_withauth: passesOn,
  'post_withauth DouYinSettings:getablemsgcard': passed({
    takes: [cardAccount],
    answers: errorCodeAndData<MarketingCard[]>(),
  }),
  'post_withauth KuaiShouSettings:kscardinit': passed({
    takes: [cardAccount],
    answers: errorCodeAndData<KuaishouCards>(),
  }),
  'post_withauth XiaoHongShuSettings:xhscardinit': passed({
    takes: [cardAccount],
    answers: errorCodeAndData<XiaohongshuCards>(),
  }),
  'post_withauth XiaoHongShuSettings:getnotes': passed({
    takes: [noteQuery],
    answers: errorCodeAndData<NotePage>(),
  }),
  'post_withauth Sensitive:getlist': passed({
    takes: [z.object({ kind: sensitiveKind })],
    answers: errorCodeAndData<{ sensitives: StoredSensitiveRule[] }>(),
    right: 'k52',
  }),
  'post_withauth Sensitive:add': passed({ takes: [unnumbered('', sensitiveRule)], right: 'k52' }),
  'post_withauth Sensitive:edit': passed({ takes: [changedSensitiveRule], right: 'k52' }),
  'post_withauth Sensitive:delete': passed({ takes: [z.array(id).min(1).max(200)], right: 'k52' }),

  saveSettingWith: called({ takes: [savedSetting], answers: codeOnly() }),
}
