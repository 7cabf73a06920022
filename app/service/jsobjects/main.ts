import type { JsObject } from './handler'
import { hostAbout } from './hostAbout'
import { hostChat } from './hostChat'
import { hostCustormer } from './hostCustormer'
import { hostEnterprise } from './hostEnterprise'
import { hostHistory } from './hostHistory'
import { hostInteraction } from './hostInteraction'
import { hostLeave } from './hostLeave'
import { hostLogin } from './hostLogin'
import { hostMain } from './hostMain'
import { hostQuickButton } from './hostQuickButton'
import { hostQuickReply } from './hostQuickReply'
import { hostRobot } from './hostRobot'
import { hostRobotFlow } from './hostRobotFlow'
import { hostSettings } from './hostSettings'
import { hostStatistic } from './hostStatistic'
import { hostWebApp } from './hostWebApp'
import { hostWhatsApp } from './hostWhatsApp'
import { hostWeapp } from './hostWeapp'
import { hostWorkOrder } from './hostWorkOrder'
import { hostWxKeFu } from './hostWxKeFu'

/** What the host answers itself, by host object; every other operation is forwarded to the service. */
export const jsobjects: Record<string, JsObject> = {
  hostLogin,
  hostAbout,
  hostMain,
  hostChat,
  hostCustormer,
  hostHistory,
  hostInteraction,
  hostLeave,
  hostQuickButton,
  hostQuickReply,
  hostRobot,
  hostRobotFlow,
  hostSettings,
  hostStatistic,
  hostWebApp,
  hostWhatsApp,
  hostWeapp,
  hostWorkOrder,
  hostWxKeFu,
  hostEnterprise,
}
