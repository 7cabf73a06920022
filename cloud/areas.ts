import { accounts } from './accounts'
import { answering } from './answering'
import { apps } from './apps'
import type { Area } from './area'
import { articles } from './articles'
import { automations } from './automations'
import { autoReplies } from './autoReplies'
import { baidu } from './baidu'
import { blacklist } from './blacklist'
import { campaigns } from './campaigns'
import { channels } from './channels'
import { chat } from './chat'
import { company } from './company'
import { conversionGoals } from './conversionGoals'
import { customers } from './customers'
import { developer } from './developer'
import { dialogueRules } from './dialogueRules'
import { dialogueFlows } from './dialogueFlows'
import { directory } from './directory'
import { distribution } from './distribution'
import { facts } from './facts'
import { figures } from './figures'
import { groupBots } from './groupBots'
import { history } from './history'
import { jobs } from './jobs'
import { knowledge } from './knowledge'
import { leaveMessages } from './leaveMessages'
import { line } from './line'
import { marketing } from './marketing'
import { massSends } from './massSends'
import { materials } from './materials'
import { messenger } from './messenger'
import { miniPrograms } from './miniPrograms'
import { models } from './models'
import { monitoring } from './monitoring'
import { notices } from './notices'
import { officialAccounts } from './officialAccounts'
import { officialMenus } from './officialMenus'
import { officialStaff } from './officialStaff'
import { platformPage } from './platformPage'
import { platforms } from './platforms'
import { quickReplies } from './quickReplies'
import { reports } from './reports'
import { robotAnalysis } from './robotAnalysis'
import { robotResources } from './robotResources'
import { robots } from './robots'
import { sensitiveWords } from './sensitiveWords'
import { settings } from './settings'
import { shortVideos } from './shortVideos'
import { site } from './site'
import { speech } from './speech'
import { telegram } from './telegram'
import { visitor } from './visitor'
import { weChat } from './weChat'
import { whatsApp } from './whatsApp'
import { weChatService } from './weChatService'
import { weChatShops } from './weChatShops'
import { widgets } from './widgets'
import { workOrders } from './workOrders'

/** Every subject of the service. A new one joins here, its tables in `tables.ts`. */
export const areas: readonly Area[] = [
  accounts,
  company,
  settings,
  jobs,
  directory,
  notices,
  facts,
  chat,
  distribution,
  dialogueRules,
  customers,
  history,
  leaveMessages,
  workOrders,
  channels,
  autoReplies,
  widgets,
  officialAccounts,
  officialMenus,
  officialStaff,
  miniPrograms,
  weChatService,
  weChatShops,
  weChat,
  line,
  telegram,
  shortVideos,
  platforms,
  platformPage,
  articles,
  apps,
  baidu,
  robots,
  models,
  knowledge,
  dialogueFlows,
  automations,
  robotResources,
  answering,
  robotAnalysis,
  reports,
  monitoring,
  messenger,
  whatsApp,
  massSends,
  blacklist,
  marketing,
  campaigns,
  conversionGoals,
  materials,
  sensitiveWords,
  quickReplies,
  groupBots,
  developer,
  speech,
  visitor,
  site,
  figures,
]
