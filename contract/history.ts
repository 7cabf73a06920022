import { z } from 'zod'
import type { Message, Track } from './message'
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

/** One past conversation with its messages, oldest first, and the neighbours that it has. */
export interface HistoryMessagePage {
  sessions: (Session & { navtype: SessionNeighbour })[]
  messages: Message[]
}

export const historyStep = z.enum(['previous', 'next'])

export interface TrackList {
  /** Oldest first. */
  tracks: Track[]
}
