import type { HostObject } from '../operation'
import { hostAbout } from './hostAbout'
import { hostChat } from './hostChat'
import { hostHistory } from './hostHistory'
import { hostInfoDock } from './hostInfoDock'
import { hostLeave } from './hostLeave'
import { hostLogin } from './hostLogin'
import { hostMain } from './hostMain'
import { hostNoticeService } from './hostNoticeService'
import { hostQuickButton } from './hostQuickButton'
import { hostQuickReply } from './hostQuickReply'
import { hostSettings } from './hostSettings'

/** The host objects that pages of the main window reach, in the order of their registry. */
export const hosts = {
  hostMain,
  hostChat,
  hostHistory,
  hostLeave,
  hostSettings,
  hostNoticeService,
  hostInfoDock,
  hostQuickReply,
  hostQuickButton,
} satisfies Record<string, HostObject>

/** The login window reaches `hostLogin` alone, the about box `hostAbout` alone. */
export const windowHosts = { hostLogin, hostAbout } satisfies Record<string, HostObject>

export type Hosts = typeof hosts & typeof windowHosts
export type HostName = keyof Hosts
