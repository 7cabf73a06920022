/*
 * Starts the main window and gathers its members under one published name, so that host and
 * screens reach the same object. pageReady fetches the configuration and then runs the set-up
 * steps in order, ready merges a further configuration, and the update members take later changes.
 * They work on the shared JSConfig and, where the signed-in agent is concerned, refresh
 * agentStatus. Several modules are spread into the literal, where a later member replaces an
 * earlier one of the same name.
 */
import type { OperatorInfo, SharedConfig, UserSetting } from '@/contract/sharedConfig'
import { api, publish } from '@/www/common/requests/api'
import { customersChanged } from '@/www/shared/customers/changes'
import { isPageCovered } from '@/www/shared/dialogs/openDialogs'
import { editorMenus } from '@/www/shared/editor/editorMenus'
import { loadEditor } from '@/www/shared/editor/loadEditor'
import { emojis } from '@/www/shared/emojis/emojis'
import { fileMeta } from '@/www/shared/media/fileMeta'
import { saveAsFile, viewImage, viewVideo } from '@/www/shared/media/viewers'
import * as presentation from '@/www/shared/presentation'
import { JSConfig, mergeConfig } from '@/www/shared/config/config'
import { identity } from '@/www/shared/config/identity'
import * as lookups from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import { newsMissed } from '@/www/common/requests/missedNews'
import { listChanged } from '@/www/shared/settings/changedLists'
import { settingsSaved } from '@/www/shared/settings/savedElsewhere'
import { storage } from '@/www/shared/config/storage'
import { shortcuts } from '@/www/shared/replyBox/shortcuts'
import * as prompts from '@/www/shared/prompts'
import { audioTip } from '@/www/shared/audio/audioTip'
import { sameId } from '@/www/common/ids'
import { followFocus } from '@/www/common/shell/lastFocus'
import { leadNotices } from '@/www/common/shell/notify'
import { openLinksOutside } from '@/www/common/shell/outsideLinks'
import { agentStatus } from './frame/agentStatus'
import { noticeUpdate } from './frame/badges'
import { commonInit } from './frame/hotKeys'
import { showMessageNoticeDialog } from './frame/mainMenu'
import { navSettings, resetNav } from './frame/navSettings'
import { themeRender } from './frame/theme'
import { maininit } from './maininit'
import { notice } from './reminders/notice'
import { remind } from './reminders/remind'

/**
 * The main window's object: what the host pushes to, and by name what every screen shares. Code imports these
 * members from their own modules.
 */
export const JSMain = publish('JSMain', {
  // The getters in this literal read identity at the moment of access; plain properties would hold
  // the values from when the literal was built.
  get lng() {
    return identity.lng
  },
  get accountid() {
    return identity.accountid
  },
  get operatorid() {
    return identity.operatorid
  },

  updateJSConfig: mergeConfig,

  updateUserSetting(record: Partial<UserSetting> | null | undefined): void {
    // Merges one level deep into a new object: settings missing from the record stay, while a
    // nested object in it replaces the old one whole.
    if (record) JSConfig.UserSetting = { ...JSConfig.UserSetting, ...record } as UserSetting
  },

  /** The record of another agent changes nothing. */
  updateOperatorInfo(record: OperatorInfo | null | undefined): void {
    if (!record || !sameId(record.id, JSConfig.OperatorInfo?.id)) return
    // Unlike the user settings, this record is replaced whole, so it must be complete: fields
    // missing from it are gone afterwards.
    JSConfig.OperatorInfo = record
    agentStatus.setLoginInfo()
  },

  // Merges first and sets the login info after that. Where there is no JSChat global, or it has no
  // initUI, the last step does nothing.
  ready(record: Partial<SharedConfig>): void {
    mergeConfig(record)
    agentStatus.setLoginInfo()
    ;(globalThis as { JSChat?: { initUI?(): void } }).JSChat?.initUI?.()
  },

  /** The start of the window, once its texts are there. */
  async pageReady(): Promise<void> {
    const config = await api.invoke('hostMain', 'getInitConifg')
    // Ends the start here: the promise rejects, and none of the steps below runs without a
    // configuration.
    if (!config) throw new Error('The window got no configuration')
    mergeConfig(config)
    commonInit()
    openLinksOutside()
    followFocus()
    themeRender.init()
    remind.init()
    // All of them tell of conversations.
    leadNotices(() => isPageCovered() || void maininit.open('chat'))
    shortcuts.init()
    maininit.render()
  },

  ...agentStatus,
  ...lookups,
  ...presentation,
  ...prompts,
  audioTip,
  checkPermissions,
  commonInit,
  customersChanged,
  get editorMenus() {
    return editorMenus()
  },
  editorInsertPic: loadEditor,
  emojis,
  fileMeta,
  listChanged,
  navSettings,
  newsMissed,
  notice,
  // The call inside goes to the imported noticeUpdate, since a method's name is not in scope in
  // its own body; it does not recurse.
  noticeUpdate(counts: Parameters<typeof noticeUpdate>[0]): void {
    noticeUpdate(counts)
    // Compared with undefined because 0 is a count too: { nscount: 0 } still calls follow, and
    // counts without nscount do not.
    if (counts.nscount !== undefined) notice.follow()
  },
  remind,
  resetNav,
  saveAsFile,
  settingsSaved,
  shortcuts,
  showMessageNoticeDialog,
  storage,
  themeRender,
  viewImage,
  viewVideo,
})
