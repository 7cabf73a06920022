/*
 * Gathers the helpers of the window into one object and hands it to publish under the name JSMain.
 * Records that come in from outside are written into the shared JSConfig first; where they concern
 * the agent, agentStatus.setLoginInfo() follows. pageReady() fetches the configuration and merges
 * it before it starts hot keys, links, theme, reminders and shortcuts, and it renders last.
 */
import type { OperatorInfo, SharedConfig, UserSetting } from '@/contract/sharedConfig'
import { api, publish } from '../common/api'
import { sameId } from '../common/ids'
import { agentStatus } from './agentStatus'
import { audioTip } from './audioTip'
import { noticeUpdate } from './badges'
import { JSConfig, mergeConfig } from './config'
import { editorMenus } from './editor/editorMenus'
import { loadEditor } from './editor/loadEditor'
import { emojis } from './emojis'
import { fileMeta } from './fileMeta'
import { commonInit } from './hotKeys'
import { identity } from './identity'
import * as lookups from './lookups'
import { showMessageNoticeDialog, showShortcutKeysDialog } from './mainMenu'
import { maininit } from './maininit'
import { navSettings, resetNav } from './navSettings'
import { notice } from './notice'
import { openLinksOutside } from './outsideLinks'
import { checkPermissions } from './permissions'
import * as presentation from './presentation'
import * as prompts from './prompts'
import { remind } from './remind'
import { shortcuts } from './shortcuts'
import { storage } from './storage'
import { themeRender } from './theme'
import { layuiTimeShortcuts } from './timeShortcuts'
import { downloadImage, saveAsFile, viewImage, viewVideo } from './viewers'

/**
 * The main window's object: what the host pushes to, and by name what every screen shares. Code imports these
 * members from their own modules.
 */
export const JSMain = publish('JSMain', {
  // A getter, so building this object does not yet read identity; the value is fetched when
  // somebody asks for it.
  get lng() {
    return identity.lng
  },
  get accountid() {
    return identity.accountid
  },
  get operatorid() {
    return identity.operatorid
  },

  initJSConfig: mergeConfig,
  updateJSConfig: mergeConfig,

  updateUserSetting(record: Partial<UserSetting> | null | undefined): void {
    // Puts a merged copy in place of the old object. Fields that the record lacks keep their
    // value, but a field present as undefined overwrites the stored one.
    if (record) JSConfig.UserSetting = { ...JSConfig.UserSetting, ...record } as UserSetting
  },

  /** The record of another agent changes nothing. */
  updateOperatorInfo(record: OperatorInfo | null | undefined): void {
    // A missing record stops here as well. One that passes replaces the stored record whole, so
    // fields it lacks are gone afterwards.
    if (!record || !sameId(record.id, JSConfig.OperatorInfo?.id)) return
    JSConfig.OperatorInfo = record
    agentStatus.setLoginInfo()
  },

  // JSChat is looked up on the global object at the time of the call, and a page without it, or
  // without its initUI, just skips that step.
  ready(record: Partial<SharedConfig>): void {
    mergeConfig(record)
    agentStatus.setLoginInfo()
    ;(globalThis as { JSChat?: { initUI?(): void } }).JSChat?.initUI?.()
  },

  /** The start of the window, once its texts are there. */
  async pageReady(): Promise<void> {
    const config = await api.invoke('hostMain', 'getInitConifg')
    // Without a configuration the promise rejects here, before any of the steps below has run.
    if (!config) throw new Error('The window got no configuration')
    mergeConfig(config)
    commonInit()
    openLinksOutside()
    themeRender.init()
    remind.init()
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
  downloadImage,
  // The menus are built anew at each read, not while this object is put together.
  get editorMenus() {
    return editorMenus()
  },
  editorInsertPic: loadEditor,
  emojis,
  fileMeta,
  layuiTimeShortcuts,
  navSettings,
  notice,
  noticeUpdate,
  remind,
  resetNav,
  saveAsFile,
  shortcuts,
  showMessageNoticeDialog,
  showShortcutKeysDialog,
  storage,
  themeRender,
  viewImage,
  viewVideo,
})
