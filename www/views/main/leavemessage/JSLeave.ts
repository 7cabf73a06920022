/*
 * Joins the modules of the screen for left messages into one object published as JSLeave. Requests
 * name their callback as text, such as "JSLeave.getCurrSesstionComplete", so renaming a member
 * here also means changing those texts. Some functions stand under two names, and a change to one
 * of them reaches both.
 */
import type { PushedTo } from '@/contract/pushes'
import { publish } from '@/www/common/requests/api'
import { batchUpdateStatusCallback } from './batch'
import * as conversations from './conversation'
import * as list from './leaveList'
import * as panels from './panels'
import * as replying from './replying'
import * as screen from './screen'

/**
 * What visitors have left. State and rules stand in modules beside this file; this object gathers what the host calls by
 * name.
 */
export const JSLeave = publish('JSLeave', {
  // A getter, because opening another message replaces the session; a plain property would keep
  // the value from the time of publishing. Before the record has come it gives an empty object, so
  // fields can be read without a check for null.
  get CurrentSession() {
    return conversations.conversation.session ?? {}
  },

  initLeaveSessionList: list.initLeaveSessionList,
  pageLeaveSessionList: list.pageLeaveSessionList,
  leaveMsgFilterCallback: screen.leaveMsgFilterCallback,
  updateSession: screen.follow,

  getLeaveMessage: conversations.getLeaveMessage,
  getLeaveMessageCallback: conversations.getLeaveMessageCallback,
  getCurrSesstion: conversations.getCurrSesstion,
  // The session is stored before the tabs are loaded, so whatever reads CurrentSession from then
  // on finds the new visit. The tabs are loaded even when the answer was null or for another
  // message and nothing was stored.
  getCurrSesstionComplete(session: Parameters<typeof conversations.getCurrSesstionComplete>[0]): void {
    conversations.getCurrSesstionComplete(session)
    panels.loadCustomTabs()
  },
  appendLeaveMessage: conversations.appendLeaveMessage,
  markSingleDisposeCallback: conversations.markSingleDisposeCallback,
  batchUpdateStatusCallback,

  inputSection: replying.inputSection,
  canSend: replying.canSend,
  getReplyType: replying.getReplyType,
  getExtra: replying.getExtra,
  sendText: replying.inputSection.sendText,
  leaveFastreplySendCallback: replying.leaveFastreplySendCallback,
  uploadFailed: replying.uploadFailed,
  quickReply: replying.quickReply,
  getFastReplyCallBack: replying.quickReply.setPage,
  fastreplyCanSend: replying.fastreplyCanSend,
  fastreplyActions: replying.quickReply.fastreplyActions,
  fastreplyDbClick: replying.quickReply.fastreplyDbClick,

  crmInfo: panels.crmInfo,
  historyRecords: panels.historyRecords,
  customTabs: panels.customTabs,
  loadCRMInfo: panels.loadCRMInfo,
  loadRecords: panels.loadRecords,
  loadCustomTabs: panels.loadCustomTabs,
  getCRMInfoCompleted: panels.getCRMInfoCompleted,
  updateCRMInfo: panels.getCRMInfoCompleted,
  loadHistorySessionsCompleted: panels.loadHistorySessionsCompleted,

  pageReady: screen.start,
}) satisfies PushedTo<'JSLeave'>
