import { z } from 'zod'
import type { ChannelAccount } from './channelAccounts'
import type { Message, Track } from './message'
import { id, numeric, text, time } from './schemas'
import type { Session } from './session'

export type PastSession = Pick<Session, 'visitorid' | 'sessionid' | 'createtime' | 'lastchatoid'>

/** A page of a visitor's past conversations, newest first. */
export interface HistorySessionList {
  visitorid: string
  sessions: PastSession[]
  hasmore: boolean
  /** Handed back for the next page. */
  nextcursor: string
}

export type SessionNeighbour = 'current' | 'previous' | 'next'

/**
 * One past conversation and the neighbours that it has. Its messages come oldest first, or newest first where a
 * viewer steps to it; viewers sort them before they draw.
 */
export interface HistoryMessagePage {
  sessions: (Session & { navtype: SessionNeighbour })[]
  messages: Message[]
}

export const historyStep = z.enum(['previous', 'next'])

export interface TrackList {
  /** Oldest first. */
  tracks: Track[]
}

const words = text(500)
const numbers = z.array(numeric).max(50)

/**
 * What the history is searched for. No condition is: an empty text or list, -1, `area` ",,", a count type of 0, and a
 * span type of 1 with both ends 0. Types: 1 range, 2 more than, 3 less than; the last two ignore the second end.
 */
export const historyQuery = z.object({
  visitorid: words,
  visitorname: words,
  timebegin: time.optional(),
  timeend: time.optional(),
  /** 1 with a lead, 0 without. */
  clued: numeric,
  /** The receiving agent, that agent's group, or the receiving robot (0: any robot). */
  firstchatoid: numeric,
  firstchatgid: numeric,
  firstchatrid: numeric,
  /** Countries, provinces and cities between ","; names in a group between "，". */
  area: text(20_000),
  /** An agent or a robot who took part. */
  chatoperatorids: words.optional(),
  chatrobotids: words.optional(),
  accessway: numeric,
  appid: words,
  chatdevice: numeric,
  /** 0 not evaluated, which the found sessions carry as 3. */
  score: numbers,
  sessiontype: numbers,
  stayspan_type: numeric,
  startstayspan: numeric,
  endstayspan: numeric,
  responsetime_type: numeric,
  startresponsetime: numeric,
  endresponsetime: numeric,
  refertype: numbers,
  pagerefer: words,
  pageurl: words,
  chatpage: words,
  searchkey: words,
  /** 2 exact, otherwise fuzzy. */
  searchkeymodel: numeric,
  ip: words,
  chatcontent: words,
  /** Ids joined by commas. */
  tagids: text(5_000),
  stagids: text(5_000),
  ssum: words,
  v_type: numeric,
  v_start_count: numeric,
  v_end_count: numeric,
  o_type: numeric,
  o_start_count: numeric,
  o_end_count: numeric,
  /** Sent by the page, never believed: the agent is known from the sign-in. */
  operatorid: id,
})
export type HistoryQuery = z.input<typeof historyQuery>

/** One past conversation, as the history lists it. */
export interface HistorySession extends Session {
  id: number
  leavetime: number
  /** Seconds: of the visit and of the conversation. */
  stayspan: number
  chaspan: number
  /** Seconds until the first reply, and from the first message to it; null where nobody has answered. */
  accesstime: number | null
  responsetime: number | null
  /** 0 visit only, 1 invalid, 2 average, 3 good, 4 excellent. */
  sessiontype: number
  chatstarttime: number
  chatendtime: number
  firstchatoid: number
  firstchatrid: number
  /** Ids between "|". */
  chatrobotids: string
  /** The conversation's summary. */
  ssum: string
  /** 1 satisfied, 2 dissatisfied, 3 not evaluated. */
  score: number
  scoretags: string
  scoreremark: string
  /** {name, title, value} rows as JSON text; empty without a lead. */
  clueinfo: string
  currentvisitpages: number
}

export interface HistoryListPage {
  /** How many match in all, and the rows of this page. */
  list: { Item1: number; Item2: HistorySession[] }
  page: number
  size: number
  thirds?: ChannelAccount[]
}

export interface ExportTask {
  /** 0 and 1 being prepared, 2 ready, otherwise there is none. */
  status: number
  tsid: string
  /** When it was asked for, in milliseconds, and how many conversations it holds; 0 as long as nobody knows. */
  createtime: number
  total: number
}
