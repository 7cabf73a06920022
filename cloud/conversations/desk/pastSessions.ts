import { mayRead } from '@/contract/conversationRights'
import type {
  HistoryMessagePage,
  HistorySessionList,
  PastSession,
  SessionNeighbour,
} from '@/contract/history'
import type { Message, Track } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { Session } from '@/contract/session'
import type { Desk, Office } from '../../office'
import { lastFor } from '../chat/messages/lastRead'
import { messagesOf, pageVisits } from '../chat/messages/messages'
import { ownNumber } from '../chat/visitors/ownNumber'
import type { SessionTable, VisitorTable } from '../chat/schema'

const PAGE = 20

/** Visits without a conversation are no part of the history. */
const IS_CONVERSATION = 'requesttime > 0'

type Key = Pick<SessionTable, 'createtime' | 'sessionid'>

/** A page of the visitor's past conversations, newest first; the one that is running is not past. */
export function pastSessions({ store, chat }: Office, visitorid: string, cursor = ''): HistorySessionList {
  const live = chat.live.get(visitorid)
  const running = live?.endtime === 0 ? live.sessionid : ''
  const [time = Number.MAX_SAFE_INTEGER, before = ''] = cursor ? (JSON.parse(cursor) as [number, string]) : []
  const rows = store
    .statement(
      `SELECT visitorid, sessionid, createtime, lastchatoid FROM sessions
       WHERE visitorid = ? AND ${IS_CONVERSATION} AND sessionid <> ? AND (createtime, sessionid) < (?, ?)
       ORDER BY createtime DESC, sessionid DESC LIMIT ?`,
    )
    .all(visitorid, running, time, before, PAGE + 1) as PastSession[]
  const sessions = rows.slice(0, PAGE)
  const last = sessions.at(-1)
  const hasmore = rows.length > PAGE
  return {
    visitorid,
    sessions,
    hasmore,
    nextcursor: hasmore ? JSON.stringify([last!.createtime, last!.sessionid]) : '',
  }
}

/** The record of a past conversation with what is known of its visitor; "customer" names the latest one. */
export function pastSession({ store }: Office, visitorid: string, sessionid: string): Session {
  const row = store
    .statement(
      sessionid === 'customer'
        ? `SELECT v.*, s.* FROM sessions s JOIN visitors v ON v.visitorid = s.visitorid
           WHERE s.visitorid = ? ORDER BY s.${IS_CONVERSATION} DESC, s.createtime DESC LIMIT 1`
        : `SELECT v.*, s.* FROM sessions s JOIN visitors v ON v.visitorid = s.visitorid
           WHERE s.visitorid = ? AND s.sessionid = ?`,
    )
    .get(...(sessionid === 'customer' ? [visitorid] : [visitorid, sessionid]))
  if (!row) throw new ServiceError('sessionid_invalid')
  const record = row as VisitorTable & SessionTable
  return { ...record, isblack: record.isblack === 1, istop: 0 }
}

const viewerOf = ({ agent }: Desk) => ({ id: agent.id, seesAll: agent.may('k5') || agent.may('k24') })

/** The same as the agent may see it: its last message is one that they may read. */
export function readSession(desk: Desk, visitorid: string, sessionid: string): Session {
  const session = pastSession(desk, visitorid, sessionid)
  return { ...session, ...lastFor(desk.store, session, viewerOf(desk)), ...ownNumber(desk.store, session) }
}

/** A past conversation with its neighbours; stepping to it gives the messages newest first. */
export function pastMessages(
  desk: Desk,
  visitorid: string,
  sessionid: string,
  step?: 'previous' | 'next',
): HistoryMessagePage {
  const isUnheard = !desk.store.statement('SELECT 1 FROM sessions WHERE visitorid = ? LIMIT 1').get(visitorid)
  if (sessionid === 'customer' && isUnheard) return { sessions: [], messages: [] }
  const current = readSession(desk, visitorid, sessionid)
  const messages = messagesOf(desk, current.sessionid, true).filter((message) =>
    mayReadPast(desk, current, message),
  )
  const neighbour = (navtype: SessionNeighbour) => {
    const id = neighbourOf(desk, current, navtype)
    return id ? [{ ...readSession(desk, visitorid, id), navtype }] : []
  }
  return {
    sessions: [{ ...current, navtype: 'current' }, ...neighbour('previous'), ...neighbour('next')],
    messages: step ? messages.reverse() : messages,
  }
}

/** Whether the agent may read a message of a past conversation. */
export const mayReadPast = (desk: Desk, session: Session, message: Message): boolean =>
  mayReadRobots(desk, session) && mayRead(session, message, viewerOf(desk))

/** What robots alone have talked about needs a right of its own. */
const mayReadRobots = ({ agent }: Desk, { chatoperatorids, lastchatotype }: Session) =>
  lastchatotype !== 1 || chatoperatorids !== '' || agent.may('k5') || agent.may('k9')

function neighbourOf(
  { store }: Office,
  { visitorid, createtime, sessionid }: Session,
  side: SessionNeighbour,
): string | undefined {
  const [sign, order] = side === 'previous' ? ['<', 'DESC'] : ['>', 'ASC']
  const row = store
    .statement(
      `SELECT createtime, sessionid FROM sessions
       WHERE visitorid = ? AND ${IS_CONVERSATION} AND (createtime, sessionid) ${sign} (?, ?)
       ORDER BY createtime ${order}, sessionid ${order} LIMIT 1`,
    )
    .get(visitorid, createtime, sessionid) as Key | undefined
  return row?.sessionid
}

/** The pages that the visitor opened, oldest first. */
export function pastTracks(desk: Desk, visitorid: string, sessionid: string): Track[] {
  const session = pastSession(desk, visitorid, sessionid)
  return pageVisits(desk, session.sessionid).map(({ content }) => JSON.parse(content) as Track)
}
