/*
 * Gathers functions and state from the neighbouring modules into one object and publishes it as
 * `JSLeave`. Most members are plain references, taken once when this module runs, and some
 * functions go by two names, such as `getCRMInfoCompleted` and `updateCRMInfo`. Only the members
 * that read changing state or join several steps have code of their own here.
 */
import type { PushedTo } from '@/contract/pushes'
import { storage } from '@/www/modules/main/config/storage'
import { publish } from '@/www/modules/common/requests/api'
import { showDone, showFailed } from '@/www/modules/main/prompts'
import { batchUpdateStatusCallback } from './batch'
import * as conversations from './conversation'
import { leaveFilters } from './filterForm'
import * as list from './leaveList'
import * as panels from './panels'
import * as replying from './replying'
import * as screen from './screen'
import { leaveMsgStatus } from './status'

/**
 * What visitors have left. State and rules stand in modules beside this file; this object gathers what the host calls by
 * name.
 */
export const JSLeave = publish('JSLeave', {
  // A getter, because the session changes: a plain property would hold the one from when the
  // object was built. Without a session it gives an empty object, so that a caller can read a
  // field without a check.
  get CurrentSession() {
    return conversations.conversation.session ?? {}
  },
  // The call inside reaches the imported function, not this property, and works the status out at
  // the time of reading.
  get leaveMsgStatus() {
    return leaveMsgStatus()
  },

  InitList: list.InitList,
  pageList: list.pageList,
  initLeaveSessionList: list.initLeaveSessionList,
  pageLeaveSessionList: list.pageLeaveSessionList,
  leaveMsgFilterCallback: screen.leaveMsgFilterCallback,
  updateSession: screen.follow,

  getLeaveMessage: conversations.getLeaveMessage,
  getLeaveMessageCallback: conversations.getLeaveMessageCallback,
  getCurrSesstion: conversations.getCurrSesstion,
  // The session is handed over first and the custom tabs are loaded after it. `loadCustomTabs`
  // gets no argument, so nothing of the session is passed to it from here.
  getCurrSesstionComplete(session: Parameters<typeof conversations.getCurrSesstionComplete>[0]): void {
    conversations.getCurrSesstionComplete(session)
    panels.loadCustomTabs()
  },
  appendLeaveMessage: conversations.appendLeaveMessage,
  chatWinSet: conversations.chatWinSet,
  markSingleDisposeCallback: conversations.markSingleDisposeCallback,
  batchUpdateStatusCallback,

  inputSection: replying.inputSection,
  canSend: replying.canSend,
  getReplyType: replying.getReplyType,
  getExtra: replying.getExtra,
  sendText: replying.inputSection.sendText,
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

  /** Takes the agent's saved filters as they are stored. */
  saveLeaveMsgFilter(text: string): void {
    // Storing comes first: when it fails, the filters in use stay as they were and don't differ
    // from the stored ones.
    if (!storage.set('leaveMsgFilter', text)) return showFailed()
    leaveFilters.load(text)
    showDone()
  },

  pageReady: screen.start,
}) satisfies PushedTo<'JSLeave'>
