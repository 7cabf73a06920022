import type { OperatorInfo, SharedConfig, UserSetting } from '@/contract/sharedConfig'
import { api, publish } from '../common/api'
import { sameId } from '../common/ids'
import { agentStatus } from './agentStatus'
import { JSConfig, mergeConfig } from './config'
import { identity } from './identity'
import * as lookups from './lookups'
import { maininit } from './maininit'
import { navSettings, resetNav } from './navSettings'
import { checkPermissions } from './permissions'
import * as prompts from './prompts'
import { storage } from './storage'
import { themeRender } from './theme'

/**
 * The main window's object: what the host pushes to, and by name what every screen shares. Code imports these
 * members from their own modules.
 */
export const JSMain = publish('JSMain', {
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
    if (record) JSConfig.UserSetting = { ...JSConfig.UserSetting, ...record } as UserSetting
  },

  /** The record of another agent changes nothing. */
  updateOperatorInfo(record: OperatorInfo | null | undefined): void {
    if (!record || !sameId(record.id, JSConfig.OperatorInfo?.id)) return
    JSConfig.OperatorInfo = record
    agentStatus.setLoginInfo()
  },

  ready(record: Partial<SharedConfig>): void {
    mergeConfig(record)
    agentStatus.setLoginInfo()
    ;(globalThis as { JSChat?: { initUI?(): void } }).JSChat?.initUI?.()
  },

  /** The start of the window, once its texts are there. */
  async pageReady(): Promise<void> {
    mergeConfig(await api.invoke('hostMain', 'getInitConifg'))
    themeRender.init()
    maininit.render()
  },

  ...agentStatus,
  ...lookups,
  ...prompts,
  checkPermissions,
  navSettings,
  resetNav,
  storage,
  themeRender,
})
