import { accounts } from '@/cloud/company/agents'
import { answering } from '@/cloud/robots/answering'
import { apps } from '@/cloud/channels/apps'
import type { Area } from './area'
import { articles } from '@/cloud/channels/articles'
import { automations } from '@/cloud/robots/automations'
import { autoReplies } from '@/cloud/platforms/autoReplies'
import { baidu } from '@/cloud/platforms/baidu'
import { blacklist } from '@/cloud/conversations/blacklist'
import { campaigns } from '@/cloud/conversations/campaigns'
import { channels } from '@/cloud/channels/accounts'
import { chat } from '@/cloud/conversations/chat'
import { company } from '@/cloud/company/profile'
import { conversionGoals } from '@/cloud/insights/conversionGoals'
import { customers } from '@/cloud/crm/customers'
import { desk } from '@/cloud/conversations/desk'
import { developer } from '@/cloud/insights/developer'
import { dialogueRules } from '@/cloud/conversations/dialogueRules'
import { dialogueFlows } from '@/cloud/robots/dialogueFlows'
import { tags } from '@/cloud/conversations/tags'
import { distribution } from '@/cloud/conversations/distribution'
import { facts } from '@/cloud/company/facts'
import { figures } from '@/cloud/conversations/figures'
import { flows } from '@/cloud/robots/flows'
import { groupBots } from '@/cloud/company/groupBots'
import { history } from '@/cloud/insights/history'
import { jobs } from '@/cloud/ground/jobs'
import { knowledge } from '@/cloud/robots/knowledge'
import { leaveMessages } from '@/cloud/crm/leaveMessages'
import { line } from '@/cloud/platforms/line'
import { marketing } from '@/cloud/platforms/marketing'
import { massSends } from '@/cloud/platforms/massSends'
import { materials } from '@/cloud/channels/materials'
import { messenger } from '@/cloud/platforms/messenger'
import { miniPrograms } from '@/cloud/platforms/miniPrograms'
import { models } from '@/cloud/language/models'
import { monitoring } from '@/cloud/insights/monitoring'
import { notices } from '@/cloud/company/notices'
import { officialAccounts } from '@/cloud/platforms/officialAccounts'
import { officialMenus } from '@/cloud/platforms/officialMenus'
import { officialStaff } from '@/cloud/platforms/officialStaff'
import { playPage } from '@/cloud/platforms/playPage'
import { platformStandIn } from '@/cloud/channels/platformStandIn'
import { quickReplies } from '@/cloud/conversations/quickReplies'
import { reports } from '@/cloud/insights/reports'
import { robotAnalysis } from '@/cloud/robots/analysis'
import { robotResources } from '@/cloud/robots/resources'
import { robots } from '@/cloud/robots/aiEmployees'
import { sensitiveWords } from '@/cloud/conversations/sensitiveWords'
import { settings } from '@/cloud/ground/settings'
import { shortVideos } from '@/cloud/platforms/shortVideos'
import { site } from '@/cloud/company/site'
import { speech } from '@/cloud/language/speech'
import { telegram } from '@/cloud/platforms/telegram'
import { visitor } from '@/cloud/visitor'
import { weChat } from '@/cloud/platforms/weChat'
import { whatsApp } from '@/cloud/platforms/whatsApp'
import { weChatService } from '@/cloud/platforms/weChatService'
import { weChatShops } from '@/cloud/platforms/weChatShops'
import { widgets } from '@/cloud/conversations/widgets'
import { workOrders } from '@/cloud/crm/workOrders'

/** Every subject of the service. A new one joins here, its tables in `tables.ts`. */
export const areas: readonly Area[] = [
  accounts,
  company,
  settings,
  jobs,
  tags,
  notices,
  facts,
  chat,
  desk,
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
  platformStandIn,
  playPage,
  articles,
  apps,
  baidu,
  robots,
  models,
  knowledge,
  flows,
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
