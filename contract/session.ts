import { z } from 'zod'
import { visitorStatus } from './enums'
import type { Message } from './message'
import { numeric, text } from './schemas'

export type VisitorStatus = (typeof visitorStatus)[keyof typeof visitorStatus]

/** A visitor's conversation: one record for each visitor, and one for each past conversation. */
export interface Session {
  visitorid: string
  sessionid: string
  /** The visitor's previous conversation; empty when there is none. */
  lastsid: string
  /** The channel. */
  accessway: number
  appname: string
  appid: string
  /** The visitor's id on the outside platform. */
  openid: string
  /** The number from which they write, where agents may read it. */
  ownnumber?: string
  /** The mini program's platform. */
  appkind: number
  /** Of web visitors: 0 the widget, otherwise a chat link. */
  apptype: number
  /** The two agents of a colleague conversation; `initiator` 1 marks a group chat of outside platforms. */
  initiator: number
  receiver: number
  status: VisitorStatus
  /** The receiving agent or robot; 0 when there is none. */
  currentoperatorid: number
  /** 0 an agent, 1 a robot. */
  currentoperatortype: number
  currentoperatorgid: number
  lastchatoid: number
  lastchatotype: number
  lastchatgid: number
  /** Ids of the agents who have taken part, joined by commas. */
  chatoperatorids: string
  /** 0 not pinned; the greater, the higher it stands. */
  istop: number
  unread: number
  vcount: number
  ocount: number
  /** Above 0 while the visitor has waited too long. */
  waitreply: number
  isblack: boolean
  /** Ids of customer tags and of conversation tags, joined by commas. */
  tagids: string
  stagids: string
  /** The last message as a digest, other forms as markers such as [IMG]. */
  lastmsg: string
  lastmsgtime: number
  /** When the customer last wrote; 0 as long as they never did. Platforms count from it how long they take answers. */
  heardtime: number
  createtime: number
  /** Absent when this is the first visit. */
  firstvisittime?: number
  /** Earlier visits. */
  visittimes: number
  /** The highest `seqid` that the visitor has read. */
  maxseqid: number
  nickname: string
  /** The agents' own name for the visitor, shown first. */
  remark: string
  avatar: string
  iplocation: string
  ip: string
  country: string
  province: string
  city: string
  os: string
  browser: string
  useragent: string
  lng: string
  pagerefer: string
  pageurl: string
  pagetitle: string
  chatpage: string
  chatpagetitle: string
  searchkey: string
  /** Above 0 for visitors from a paid search result. */
  scene: number
  /** Handed to the company's own pages as it stands. */
  extra: string
  /** Translation settings of this conversation as JSON text; empty leaves the agent's own choice. */
  trsettings: string
}

/** Somebody to whom a message can be forwarded: a colleague may have no conversation with the agent yet. */
export type ForwardTarget = Pick<Session, 'visitorid' | 'accessway'> & Partial<Session>

/** A change of a conversation's counters. */
export interface SessionState {
  visitorid: string
  lastmsg: string
  lastmsgtime: number
  heardtime: number
  unread: number
  vcount: number
  ocount: number
  /** Messages of the visitor since the last push. */
  newmsg?: number
}

/** What changed since the last push. */
export interface SyncPayload {
  Sessions?: Session[]
  States?: SessionState[]
  /** The conversation that the agent has open, and its new messages. */
  CurrentSession?: Session
  Messages?: Message[]
  /** Conversations newly assigned to the agent, and new requests in the queue. */
  NewChat?: number
  NewWait?: number
}

export interface OpenedConversation {
  /** Absent when the visitor has no conversation that the agent may see; `code` then tells why. */
  Session?: Session
  code?: number
  Visitorid: string
  /** Oldest first. Of a long conversation these are the newest; `loadEarlierMessages` has those before. */
  Messages: Message[]
  /** Whether the conversation has messages before these. */
  hasmore?: boolean
}

export const sessionTab = z.enum(['myChat', 'colleagueChat', 'aiChat', 'wait', 'myGroup', 'allChat', 'diy'])
export type SessionTab = z.infer<typeof sessionTab>

export interface UnreadCount {
  type: SessionTab
  msgCount: number
  sessionCount: number
}

/** A rule of an agent's own conversation group; all must admit a conversation. */
export const groupRule = z.object({
  /** 0 channel, 1 customer tag, 2 receiving agent, 3 conversation tag, 4 day of creation. */
  ruleType: numeric,
  /** 0 include, 1 exclude. */
  option: numeric.optional(),
  /** Ids joined by commas, or two days joined by "~". */
  value: text(5_000),
  other: text(5_000).optional(),
})
export type GroupRule = z.input<typeof groupRule>

export interface TransferCandidate {
  id: number
  avatar: string
  operatorname: string
  status: number
  leavestatus: number
  /** Conversations that the agent serves now. */
  count: number
}

export type OutsideAgent = Omit<TransferCandidate, 'leavestatus' | 'count'>
