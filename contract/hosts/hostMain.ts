/*
 * Declares what the pages of the main window can ask for: the agent's own account and settings,
 * notices, past conversations, uploads, and actions on the window, files and clipboard. An entry
 * made with `called` has no callback, while one made with `sent` names one when an answer is
 * expected, by `'first'` or `'last'`. The schemas in `takes` check the arguments in order, and
 * `answers` fixes the form of the reply. Loading a conversation goes from the session list of a
 * visitor to one session's messages, track or customer data, with `visitorid` and `sessionid` as
 * the keys.
 */
import { z } from 'zod'
import {
  bare,
  bareCode,
  codeAndData,
  codeOnly,
  errorCodeAndData,
  forSession,
  forVisitor,
  uploaded,
  type UploadedFile,
} from '../answers'
import type { Customer } from '../customer'
import { historyStep, type HistoryMessagePage, type HistorySessionList, type TrackList } from '../history'
import type { NoticePage } from '../notices'
import { called, sent } from '../operation'
import { accountCard, type GeneralSettings, type PersonalAutoReply } from '../personalSettings'
import { channel, code, count, id, sessionid, text, url, visitorid } from '../schemas'
import type { Session } from '../session'
import { savedReplies, savedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import { changedGeneralSettings } from '../settings/personal'
import type { SharedConfig } from '../sharedConfig'
import { pastedFile, recordedVoice, uploadOptions } from '../uploads'
import { windowStateCode } from './hostAbout'

/**
 * The answer of `editorUploadImage`. It has no envelope around it, so the caller has to read
 * `code` before anything else; the `{ code: 4 }` given to `bare` there is one of the failures.
 */
export interface EditorPicture {
  /** 0 uploaded, 2 larger than `maxsize`, 3 or 4 failed, 1 nothing chosen. */
  code: number
  /**
   * Optional because an answer can be as short as `{ code: 4 }`; check `code` before putting it
   * into the editor.
   */
  url?: string
  /**
   * Belongs to code 2, where it lets the page name the limit that was passed.
   */
  maxsize?: number
}

/**
 * Whether a callback is `'first'` or `'last'` differs between neighbours: `changeName` has it
 * first, `changeAvatar` last. Changing one means changing its callers too. The `.nullish()` on the
 * trailing arguments of the history calls is needed because `.optional()` alone would refuse the
 * null that arrives for a left-out value. Limits refuse and do not clip: a notice page of `size`
 * 100 passes, 0 and 101 fail. Answers made with `bare` carry no code beside the value, so
 * `saveSettings` tells its outcome by the boolean itself. Only `invitePublicChat` names a right
 * here.
 */
export const hostMain = {
  getInitConifg: called({ answers: bare<Partial<SharedConfig>>() }),
  ready: sent({ takes: [z.object({})], quiet: true, repeatable: true }),

  changeStatus: sent({ takes: [code, code] }),
  updateOperatorInfo: called({ takes: [accountCard], answers: codeOnly() }),
  changeName: sent({ callback: 'first', takes: [text(50, 1)], answers: codeOnly(), byHost: true }),
  changePassword: sent({ callback: 'first', takes: [text(64), text(64)], answers: codeOnly(), byHost: true }),
  changeAvatar: sent({ callback: 'last', answers: bare<string | null>(null), byHost: true }),

  getSettings: called({ answers: bare<GeneralSettings>(), byHost: true }),
  saveSettings: called({ takes: [changedGeneralSettings], answers: bare<boolean>(false), byHost: true }),
  loadPersonalAutoReply: sent({ callback: 'last', answers: codeAndData<PersonalAutoReply>() }),
  updatePersonalAutoReply: called({ takes: [savedReplies], answers: codeOnly() }),

  loadNotifyData: sent({
    callback: 'last',
    takes: [z.object({ cursor: count, size: z.int().min(1).max(100) })],
    answers: errorCodeAndData<NoticePage>(),
  }),
  notifyMarkSingleRead: sent({ takes: [z.object({ id })], quiet: true }),
  notifyMarkAllRead: sent({ callback: 'last', answers: errorCodeAndData<null>() }),

  /** The number of the last change to what several administrators keep; asked for before something is read to be edited. */
  latestChange: called({ answers: bare<number>(), repeatable: true }),
  getSystemSettings: called({
    takes: [wantedSettings],
    answers: codeAndData<{ data: SystemSettingRecord[] }>(),
  }),
  saveSettingWith: called({ takes: [savedSetting], answers: codeOnly() }),

  // Past conversations; the customer screens pass "customer" for the latest one. An undefined last argument
  // arrives as null.
  loadHistorySessions: sent({
    callback: 'first',
    takes: [visitorid, text(200).nullish()],
    answers: forVisitor<HistorySessionList>(),
  }),
  loadHistorySessionMessage: sent({
    callback: 'first',
    takes: [visitorid, sessionid, historyStep.nullish()],
    answers: forVisitor<HistoryMessagePage>(),
  }),
  loadHistorySession: sent({
    callback: 'first',
    takes: [visitorid, sessionid],
    answers: forVisitor<{ session: Session }>(),
  }),
  loadHistoryTrack: sent({
    callback: 'first',
    takes: [visitorid, sessionid],
    answers: forSession<TrackList>(),
  }),
  loadCRMInfo: sent({
    callback: 'first',
    takes: [visitorid, sessionid.nullish()],
    answers: forSession<Customer>(),
  }),
  invitePublicChat: sent({
    callback: 'first',
    takes: [z.object({ accessway: channel, visitorid, contenttype: z.literal(0) })],
    answers: codeOnly(),
    right: 'k1',
  }),

  uploadImageAsync: called({ takes: [uploadOptions], answers: uploaded(), byHost: true }),
  uploadVideoAsync: called({ takes: [uploadOptions], answers: uploaded(), byHost: true }),
  uploadVoiceAsync: called({ takes: [uploadOptions], answers: uploaded(), byHost: true }),
  uploadFileAsync: called({ takes: [uploadOptions], answers: uploaded(), byHost: true }),
  uploadVoiceFromBytes: called({
    takes: [recordedVoice],
    answers: uploaded<Pick<UploadedFile, 'url'> & { playlength: number }>(),
    byHost: true,
  }),
  /** Without a file the agent picks one. */
  editorUploadImage: called({
    takes: [pastedFile.optional()],
    answers: bare<EditorPicture>({ code: 4 }),
    byHost: true,
  }),
  remind: sent({
    quiet: true,
    takes: [z.object({ tip: text(2_000).optional(), pop: z.literal(1).optional() })],
    byHost: true,
  }),
  saveFile: sent({ takes: [url, code, text(255)], byHost: true }),
  downLoad: sent({
    callback: 'last',
    takes: [z.object({ url, name: text(255) })],
    answers: bareCode(),
    byHost: true,
  }),
  copyContent: sent({ takes: [text(200_000)], byHost: true }),
  copyImage: sent({ takes: [url], byHost: true }),
  openURL: sent({ takes: [url], byHost: true }),
  setWindowState: sent({ takes: [windowStateCode], byHost: true }),
  showAbout: sent({ byHost: true }),
  logout: sent({ byHost: true }),
  exit: sent({ byHost: true }),
}
