/*
 * Gathers the host objects into two registries, one for the main window and one for the login
 * window and the about box, and derives the types of both from the values. Some members of `hosts`
 * come from the `uncalled` module and stand under their names like the others. `satisfies` checks
 * each member against `HostObject` without widening it, so the exact names and operations survive
 * into `Hosts` and `HostName`. A new host object has to be imported and entered in one of the
 * registries before those types know it.
 */
import type { HostObject } from '../operation'
import { hostAbout } from './hostAbout'
import { hostApis } from './hostApis'
import { hostAppStore } from './hostAppStore'
import { hostAutomation } from './hostAutomation'
import { hostBaiduBcp } from './hostBaiduBcp'
import { hostChannels } from './hostChannels'
import { hostChat } from './hostChat'
import { hostChatForms } from './hostChatForms'
import { hostCustomerQueue } from './hostCustomerQueue'
import { hostCustormer } from './hostCustormer'
import { hostDialogueLables } from './hostDialogueLables'
import { hostDialogueRules } from './hostDialogueRules'
import { hostDistribution } from './hostDistribution'
import { hostEnterprise } from './hostEnterprise'
import { hostEvaluationService } from './hostEvaluationService'
import { hostHistory } from './hostHistory'
import { hostInfoDock } from './hostInfoDock'
import { hostInteraction } from './hostInteraction'
import { hostLeave } from './hostLeave'
import { hostLine } from './hostLine'
import { hostLogin } from './hostLogin'
import { hostMain } from './hostMain'
import { hostMessageSet } from './hostMessageSet'
import { hostNoticeService } from './hostNoticeService'
import { hostNotify } from './hostNotify'
import { hostOperators } from './hostOperators'
import { hostPreventMalicious } from './hostPreventMalicious'
import { hostQuickButton } from './hostQuickButton'
import { hostQuickReply } from './hostQuickReply'
import { hostRobot } from './hostRobot'
import { hostRobotFlow } from './hostRobotFlow'
import { hostRoles } from './hostRoles'
import { hostSecurity } from './hostSecurity'
import { hostSettingCustomer } from './hostSettingCustomer'
import { hostSettings } from './hostSettings'
import { hostStatistic } from './hostStatistic'
import { hostTelegram } from './hostTelegram'
import { hostWeapp } from './hostWeapp'
import { hostWebApp } from './hostWebApp'
import { hostWebhooks } from './hostWebhooks'
import { hostWhatsApp } from './hostWhatsApp'
import { hostWorkOrder } from './hostWorkOrder'
import { hostWxKeFu } from './hostWxKeFu'
import { hostWxMp } from './hostWxMp'
import { hostWxShop } from './hostWxShop'
import * as uncalled from './uncalled'

/** The host objects that pages of the main window reach, in the order of their registry. */
export const hosts = {
  hostMain,
  hostChat,
  hostHistory,
  hostCustormer,
  hostStatistic,
  hostLeave,
  hostRobot,
  hostSms: uncalled.hostSms,
  hostWorkOrder,
  hostSettings,
  hostOperators,
  hostRoles,
  hostApis,
  hostNotify,
  hostNoticeService,
  hostWebhooks,
  hostSettingCustomer,
  hostWeapp,
  hostAutoReply: uncalled.hostAutoReply,
  hostChatForms,
  hostEnterprise,
  hostCustomerQueue,
  hostDistribution,
  hostDialogueRules,
  hostSecurity,
  hostSessionForm: uncalled.hostSessionForm,
  hostDialogueToAssess: uncalled.hostDialogueToAssess,
  hostBuffetMenu: uncalled.hostBuffetMenu,
  hostAuth: uncalled.hostAuth,
  hostWxMp,
  hostDouyin: uncalled.hostDouyin,
  hostFeiShu: uncalled.hostFeiShu,
  hostTouTiao: uncalled.hostTouTiao,
  hostWxKeFu,
  hostWeiBo: uncalled.hostWeiBo,
  hostWeWork: uncalled.hostWeWork,
  hostDialogueLables,
  hostMessageSet,
  hostEvaluationService,
  hostWorkingTime: uncalled.hostWorkingTime,
  hostPreventMalicious,
  hostSensitiveWord: uncalled.hostSensitiveWord,
  hostInfoDock,
  hostExtendFunction: uncalled.hostExtendFunction,
  hostMailBox: uncalled.hostMailBox,
  hostAppAccess: uncalled.hostAppAccess,
  hostQuickReply,
  hostXiaoHongShu: uncalled.hostXiaoHongShu,
  hostKuaiShou: uncalled.hostKuaiShou,
  hostWebApp,
  hostQuickButton,
  hostAutomation,
  hostInteraction,
  hostRobotFlow,
  hostChannels,
  hostAppStore,
  hostTelegram,
  hostBaiduBcp,
  hostWxShop,
  hostWhatsApp,
  hostLine,
} satisfies Record<string, HostObject>

/** The login window reaches `hostLogin` alone, the about box `hostAbout` alone. */
export const windowHosts = { hostLogin, hostAbout } satisfies Record<string, HostObject>

/**
 * Has the members of both registries, with the exact type of each operation. It exists for the
 * compiler alone: there is no value that holds both, so code that needs an object at run time must
 * look in `hosts` or in `windowHosts`. The two should share no name, because the types of a shared
 * member would be intersected.
 */
export type Hosts = typeof hosts & typeof windowHosts
/**
 * The union of the literal names, such as 'hostMain' or 'hostLogin'. It follows the registries by
 * itself: taking an object out of them makes every use of its name as a `HostName` a type error.
 * Were the registries annotated as plain records instead of checked with `satisfies`, this would
 * shrink to `string` and misspelt names would pass.
 */
export type HostName = keyof Hosts
