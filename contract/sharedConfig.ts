/** An id travels as a number or as text; both name the same record when they read the same. */
export type Id = number | string

/** 0 or 1, as the service stores its switches. */
export type Flag = 0 | 1

export interface OperatorInfo {
  id: Id
  operatorname: string
  /** Empty when the agent chose no picture. */
  avatar: string
  /** A code of `operatorStatus`. */
  status: number
  /** 0 unless the status is "leave". */
  leavestatus: number
  groupid: Id
  friendlyname: string
  signature: string
  mobile: string
  tel: string
  email: string
  qq: string
  weixin: string
}

export interface OperatorEntry extends Pick<OperatorInfo, 'id' | 'operatorname' | 'avatar' | 'groupid'> {
  /** All groups of the agent; `groupid` is the first, under which the agent is counted. */
  groupids?: Id[]
  /** 1: may open work orders, and so be given some. */
  takesorders?: Flag
}

export type FormerOperator = Pick<OperatorInfo, 'id' | 'operatorname' | 'avatar' | 'groupid'>

interface NamedEntry {
  id: Id
  name: string
}

interface RobotEntry extends NamedEntry {
  avatar: string
}

interface TagGroupEntry extends NamedEntry {
  seq: number
}

export interface TagEntry extends NamedEntry {
  /** The tag's colour. */
  op: string
  /** The group that holds the tag. */
  pid: Id
  seq: number
}

export interface UserSetting {
  unreadSwitchShortCut: string
  endChatShortCut: string
  /** 0: a quick reply replaces the input; 1: it is appended. */
  fastReplyQuoteWay: Flag
  /** 0: a double-clicked quick reply goes into the input; 1: it is sent. */
  fastReplyDbClickSend: Flag
  /** 1: the quick-reply panel starts with every group folded. */
  fastReplyInitState: Flag
  /** 1: visitors may see that the agent is typing. */
  displayInputState: Flag
  promptMode: number
}

export type Tool = 'translate' | 'rewrite' | 'summarise' | 'recognise' | 'speaker'

/** What the host hands the main window at start and pushes, key by key, whenever it changes. */
export interface SharedConfig {
  AccountID: number
  APIURL: string
  ChatMessageUndo: { enable: boolean; timespan: number }
  /** A list of field definitions as JSON text. */
  CustomerFields: string
  CustomerTagGroupList: TagGroupEntry[]
  CustomerTagList: TagEntry[]
  /** A list of docking pages as JSON text. */
  DataAccessPages: string
  DataAccessSecret: string
  DataAccessSecretEnable: Flag
  EvaluateTypeGroupList: NamedEntry[]
  EvaluateTypeList: NamedEntry[]
  FaceURL: string
  GroupList: NamedEntry[]
  /** Groups that were deleted, for the names of what their agents did. */
  FormerGroupList: NamedEntry[]
  OperatorID: Id
  OperatorInfo: OperatorInfo
  OperatorList: OperatorEntry[]
  /** Agents who were deleted, for the names and filters of what they did: nothing new can be given to them. */
  FormerOperatorList: FormerOperator[]
  FormerRobotList: RobotEntry[]
  RobotList: RobotEntry[]
  RoleName: string
  /** Permission codes joined by commas, without blanks. */
  RolePermissions: string
  ServerURL: string
  SessionTagGroupList: TagGroupEntry[]
  SessionTagList: TagEntry[]
  SID: string
  StaticFileHost: string
  /** What outside programs or services do for the company; all other tools rest. */
  Tools: Tool[]
  TransPovider: { channel: number; mode: number }
  UploadMaxSize: number
  UserSetting: UserSetting
  WebURL: string
}

export interface CustomerField {
  field: string
  name: string
  desc: string
  type: number | string
  display: Flag
  kind: number
  seq: number
  fdata: string
}
