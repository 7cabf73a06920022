import type { AccountTables } from '@/cloud/company/agents/schema'
import type { AppTables } from '@/cloud/channels/apps/schema'
import type { AnsweringTables } from '@/cloud/robots/answering/schema'
import type { ArticleTables } from '@/cloud/channels/articles/schema'
import type { AutomationTables } from '@/cloud/robots/automations/schema'
import type { AutoReplyTables } from '@/cloud/platforms/autoReplies/schema'
import type { BaiduTables } from '@/cloud/platforms/baidu/schema'
import type { BlacklistTables } from '@/cloud/conversations/blacklist/schema'
import type { CampaignTables } from '@/cloud/conversations/campaigns/schema'
import type { ChannelTables } from '@/cloud/channels/accounts/schema'
import type { ChatTables } from '@/cloud/conversations/chat/schema'
import type { GoalTables } from '@/cloud/insights/conversionGoals/schema'
import type { CustomerTables } from '@/cloud/crm/customers/schema'
import type { DeveloperTables } from '@/cloud/insights/developer/schema'
import type { FactRows } from '@/cloud/company/facts/schema'
import type { FigureTables } from '@/cloud/conversations/figures/schema'
import type { FlowTables } from '@/cloud/robots/flows/schema'
import type { GroupBotTables } from '@/cloud/company/groupBots/schema'
import type { HistoryTables } from '@/cloud/insights/history/schema'
import type { JobTables } from '@/cloud/ground/jobs/schema'
import type { KnowledgeTables } from '@/cloud/robots/knowledge/schema'
import type { LeaveMessageTables } from '@/cloud/crm/leaveMessages/schema'
import type { ModelTables } from '@/cloud/language/models/schema'
import type { MarketingTables } from '@/cloud/platforms/marketing/schema'
import type { MassSendTables } from '@/cloud/platforms/massSends/schema'
import type { MaterialTables } from '@/cloud/channels/materials/schema'
import type { MessengerTables } from '@/cloud/platforms/messenger/schema'
import type { NoticeTables } from '@/cloud/company/notices/schema'
import type { OfficialMenuTables } from '@/cloud/platforms/officialMenus/schema'
import type { OfficialStaffTables } from '@/cloud/platforms/officialStaff/schema'
import type { WechatMediaTables } from '@/cloud/channels/platformStandIn/wechatMedia'
import type { WechatMenuTables } from '@/cloud/channels/platformStandIn/wechatMenus'
import type { PlatformTables } from '@/cloud/channels/platformStandIn/schema'
import type { WechatArticleTables } from '@/cloud/channels/platformStandIn/wechatArticles'
import type { QuickReplyTables } from '@/cloud/conversations/quickReplies/schema'
import type { RobotAnalysisTables } from '@/cloud/robots/analysis/schema'
import type { RobotResourceTables } from '@/cloud/robots/resources/schema'
import type { RobotTables } from '@/cloud/robots/aiEmployees/schema'
import type { SensitiveWordTables } from '@/cloud/conversations/sensitiveWords/schema'
import type { SettingTables } from '@/cloud/ground/settings/schema'
import type { SpeechTables } from '@/cloud/language/speech/schema'
import type { TagTables } from '@/cloud/conversations/tags/schema'
import type { VisitorLinkTables } from '@/cloud/visitor/schema'
import type { WeChatServiceTables } from '@/cloud/platforms/weChatService/schema'
import type { WhatsAppTables } from '@/cloud/platforms/whatsApp/schema'
import type { WorkOrderTables } from '@/cloud/crm/workOrders/schema'

/** Every table of the service; each area declares its own. */
export interface Tables
  extends
    AccountTables,
    AnsweringTables,
    AppTables,
    ArticleTables,
    AutomationTables,
    AutoReplyTables,
    BaiduTables,
    BlacklistTables,
    CampaignTables,
    ChannelTables,
    ChatTables,
    CustomerTables,
    DeveloperTables,
    FactRows,
    FigureTables,
    FlowTables,
    GoalTables,
    GroupBotTables,
    HistoryTables,
    JobTables,
    KnowledgeTables,
    ModelTables,
    LeaveMessageTables,
    MarketingTables,
    MassSendTables,
    MaterialTables,
    MessengerTables,
    NoticeTables,
    OfficialMenuTables,
    OfficialStaffTables,
    PlatformTables,
    QuickReplyTables,
    RobotAnalysisTables,
    RobotResourceTables,
    RobotTables,
    SensitiveWordTables,
    SettingTables,
    SpeechTables,
    TagTables,
    VisitorLinkTables,
    WechatMediaTables,
    WechatMenuTables,
    WechatArticleTables,
    WeChatServiceTables,
    WhatsAppTables,
    WorkOrderTables {}
