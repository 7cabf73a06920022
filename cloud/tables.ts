import type { AccountTables } from './accounts/schema'
import type { AppTables } from './apps/schema'
import type { AnsweringTables } from './answering/schema'
import type { ArticleTables } from './articles/schema'
import type { AutomationTables } from './automations/schema'
import type { AutoReplyTables } from './autoReplies/schema'
import type { BaiduTables } from './baidu/schema'
import type { BlacklistTables } from './blacklist/schema'
import type { CampaignTables } from './campaigns/schema'
import type { ChannelTables } from './channels/schema'
import type { ChatTables } from './chat/schema'
import type { GoalTables } from './conversionGoals/schema'
import type { CustomerTables } from './customers/schema'
import type { DeveloperTables } from './developer/schema'
import type { DirectoryTables } from './directory/schema'
import type { FactRows } from './facts/schema'
import type { FigureTables } from './figures/schema'
import type { FlowTables } from './flows/schema'
import type { GroupBotTables } from './groupBots/schema'
import type { HistoryTables } from './history/schema'
import type { JobTables } from './jobs/schema'
import type { KnowledgeTables } from './knowledge/schema'
import type { LeaveMessageTables } from './leaveMessages/schema'
import type { ModelTables } from './models/schema'
import type { MarketingTables } from './marketing/schema'
import type { MassSendTables } from './massSends/schema'
import type { MaterialTables } from './materials/schema'
import type { MessengerTables } from './messenger/schema'
import type { NoticeTables } from './notices/schema'
import type { OfficialMenuTables } from './officialMenus/schema'
import type { OfficialStaffTables } from './officialStaff/schema'
import type { WechatMediaTables } from './platforms/wechatMedia'
import type { WechatMenuTables } from './platforms/wechatMenus'
import type { PlatformTables } from './platforms/schema'
import type { WechatArticleTables } from './platforms/wechatArticles'
import type { QuickReplyTables } from './quickReplies/schema'
import type { RobotAnalysisTables } from './robotAnalysis/schema'
import type { RobotResourceTables } from './robotResources/schema'
import type { SensitiveWordTables } from './sensitiveWords/schema'
import type { SettingTables } from './settings/schema'
import type { SpeechTables } from './speech/schema'
import type { VisitorLinkTables } from './visitor/schema'
import type { WeChatServiceTables } from './weChatService/schema'
import type { WhatsAppTables } from './whatsApp/schema'
import type { WorkOrderTables } from './workOrders/schema'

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
    DirectoryTables,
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
    SensitiveWordTables,
    SettingTables,
    SpeechTables,
    VisitorLinkTables,
    WechatMediaTables,
    WechatMenuTables,
    WechatArticleTables,
    WeChatServiceTables,
    WhatsAppTables,
    WorkOrderTables {}
