import type { VisitorAnswer } from './answers'
import type { Customer } from './customer'
import type { LeaveMessageEntry, LeaveSession } from './leaveMessages'
import type { LoginFailure, LoginPageState, ServiceFault } from './login'
import type { Message } from './message'
import type { FastReplyPage } from './quickReplies'
import type { Session, SessionState, SyncPayload } from './session'
import type { SettingName } from './settings'
import type { OperatorInfo, SharedConfig, UserSetting } from './sharedConfig'
import type { CustomerServed, LostWorkOrder, WorkOrder, WorkOrderMessage } from './workOrders'

/** Lists that several administrators may keep at once. */
export type SettingList =
  | 'workOrderFields'
  | 'workOrderTemplates'
  | 'quickButtons'
  | 'quickReplies'
  | 'groupBots'
  | 'apiKeys'
  | 'webhooks'
  | 'announcements'
  | 'company'
  | 'blockingRules'
  | 'officialStaff'
  | 'autoReplies'
  | 'officialMenus'
  | 'dialogueFlows'
  | 'automations'
  | 'robotResources'
  | 'modelServices'
  | 'messengerNotifications'
  | 'robots'
  | 'serviceCards'
  | 'serviceLinks'
  | 'knowledge'
  | 'conversionGoals'
  | 'campaigns'
  | 'agents'
  | 'roles'
  | 'agentOrder'
  | 'sensitiveWords'
  | 'blacklist'
  | 'apps'

/** Lists of the WhatsApp channel, whose accounts are told like those of every channel. */
export type WhatsAppList = 'contacts' | 'templates' | 'massSends'

/** What pages are told unasked: the entry point that is called, and what it gets. */
export interface Pushes {
  'JSLogin.initUI': [state: LoginPageState]
  'JSLogin.loginError': [failure: LoginFailure]
  /** Nothing, once the service can be used. */
  'JSLogin.serviceFault': [fault: ServiceFault | null]

  'JSAbout.onWindowBlur': []
  'JSAbout.onWindowFocus': []

  /** The whole configuration, once for each `ready` of the page: it closes the open conversation. */
  'JSMain.ready': [config: Partial<SharedConfig>]
  'JSMain.updateJSConfig': [changed: Partial<SharedConfig>]
  'JSMain.updateUserSetting': [changed: Partial<UserSetting>]
  'JSMain.updateOperatorInfo': [agent: OperatorInfo]
  'JSMain.setLoginStatus': [state: Pick<OperatorInfo, 'status' | 'leavestatus'>]
  /** Whether the service answers; unless it does, the host is looking for a new connection. */
  'JSMain.setConnected': [connected: boolean]
  /** By how many milliseconds the service's clock is ahead of this machine's, and the time zone of the company. */
  'JSMain.setClock': [difference: number, zone: string]
  /** Something failed that the agent did and no answer tells of. */
  'JSMain.showFailed': []
  /** For administrators: nothing can be stored until somebody makes room, or there is room again. */
  'JSMain.setDiskFull': [isFull: boolean]
  /** 2: maximised. */
  'JSMain.setMaxState': [state: number]
  /** Ends the sign-in; the code tells why. */
  'JSMain.errorConfirm': [reason: { code: number }]
  /**
   * Lists and open records have to be read again: the service no longer has all that was to be told, or the agent may see other
   * conversations than before.
   */
  'JSMain.newsMissed': []
  /** Untreated leave messages and work orders, unread notices. */
  'JSMain.noticeUpdate': [counts: { lmcount?: number; wocount?: number; nscount?: number }]

  /** Records of these visitors' customers were made, changed or deleted. */
  'JSMain.customersChanged': [visitorids: string[]]
  /** Another agent has changed a list that several administrators keep. */
  'JSMain.listChanged': [list: SettingList]
  /** Another agent has saved settings. */
  'JSMain.settingsSaved': [names: SettingName[]]

  'JSChat.syncData': [changes: SyncPayload]
  /** The agent's own, with which the list begins; the others are asked for with theirs. */
  'JSChat.initCacheSessions': [sessions: Session[]]
  'JSChat.updateSessions': [sessions: Session[]]
  'JSChat.updateSession': [session: Session]
  /** As `updateSession`, and the header's buttons follow. */
  'JSChat.resetSession': [session: Session]
  /** The waiting visitor whom the agent wanted to accept is served already, by this agent. */
  'JSChat.onChatTaken': [operatorid: number]
  /** The agent may read more of the conversation than before: where it is open it is loaded again. */
  'JSChat.openAgain': [visitorid: string]
  'JSChat.setStates': [states: SessionState[]]
  'JSChat.removeSessions': [visitorids: string[]]
  /** Name, picture, tags or blacklist changed. */
  'JSChat.updateVisitorInfo': [session: Session]
  /** The content is that of `timeoutremind`. */
  'JSChat.onTimeOutRemind': [message: Message]
  'JSChat.updateMessages': [messages: Message[]]
  'JSChat.onVisitorInputting': [typing: Pick<Message, 'msgtype' | 'visitorid' | 'content'>]
  'JSChat.onCSeqIdUpdate': [read: { maxseqid: number }]
  /** `state` 1: the service has the message; 3: sending failed, and `code` tells why. */
  'JSChat.onSendCompleted': [outcome: { clientmsgid: string; state: number; code?: number }]
  'JSChat.onEditMsg': [message: Message]
  'JSChat.onUndoMsg': [recalled: { undoclientid: string }]
  'JSChat.onTranslated': [
    translation: { msgid: string; code: number; translate: string; translatelng: string },
  ]
  /** The picture as a data address. */
  'JSChat.onScreencutSuccess': [picture: string]
  /** The browser can't take a picture of the screen. */
  'JSChat.onScreencutFailed': []
  'JSChat.onUploadFile': [placeholder: Message]
  'JSChat.onUploading': [placeholder: Message]
  'JSChat.onUploadProgress': [progress: { id: string; percent: number }]
  'JSChat.onUploadCompleted': [upload: { id: string }]
  /** `result` 1018: the type of file is refused; `maxsize` comes with files that are larger. */
  'JSChat.onUploadFailed': [upload: { id: string; result: number; maxsize?: number }]
  'JSChat.onUploadFileFailed': [upload: { id: string }]
  'JSChat.updateCRMInfo': [answer: VisitorAnswer<Customer>]
  'JSChat.loadSelfFastreplyCompleted': [replies: FastReplyPage & { success: boolean }]

  /** The company's accounts of a channel, by its code, are others now; 0: its apps of outside tools. */
  'JSChannels.accountsChanged': [kind: number]
  /** The materials, articles or marketing cards of an account, or their groups, are others now; "": groups that accounts share. */
  'JSChannels.materialsChanged': [appid: string]

  /** Some of these records are others now. */
  'JSWhatsApp.listChanged': [list: WhatsAppList]

  /** "data error": there is nothing to export. */
  'JSWorkOrder.exportError': [reason: string]
  /** Changed or new. */
  'JSWorkOrder.orderChanged': [order: WorkOrder]
  /** The agent may no longer see it, as after a colleague took it. */
  'JSWorkOrder.orderLost': [order: LostWorkOrder]
  /** The conversation of a customer with open work orders goes on otherwise. */
  'JSWorkOrder.customerServed': [served: CustomerServed]
  /** The agent sees others than before, by the role or the groups. */
  'JSWorkOrder.sightChanged': []
  /** Answers were recalled or worded anew in the conversation. */
  'JSWorkOrder.messagesChanged': [workorderid: number]
  'JSWorkOrder.messageAdded': [message: WorkOrderMessage & { workorderid: number }]

  'JSLeave.updateCRMInfo': [answer: VisitorAnswer<Customer>]
  'JSLeave.appendLeaveMessage': [entry: LeaveMessageEntry]
  /** A left message is new, or stands otherwise in the list. */
  'JSLeave.updateSession': [left: LeaveSession]
  /** A picture couldn't be sent; `maxsize` is 0 unless it was too large. */
  'JSLeave.uploadFailed': [maxsize: number]

  /** The picture is larger than this. */
  'JSCompany.showErrorTip': [limit: string]

  /** 1: the template for imports is saved. */
  'JSQuickReply.downloadSuccess': [code: number]
  /** A file could not be uploaded; 1001: it is too large. */
  'JSQuickReply.errorTip': [code: number]
}

export type PushName = keyof Pushes

/** The members that the object of a page needs for its pushes: `PushedTo<'JSChat'>`. */
export type PushedTo<Page extends string> = {
  [Name in PushName as Name extends `${Page}.${infer Member}` ? Member : never]: (
    ...args: Pushes[Name]
  ) => unknown
}
