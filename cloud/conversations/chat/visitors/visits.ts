import { randomUUID } from 'node:crypto'
import { webChannels } from '@/contract/channelRules'
import { visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { countSource } from '../../figures/counting'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import type { SessionTable } from '../schema'

export const newId = (): string => randomUUID().replaceAll('-', '')

const visitColumns = [
  'pagerefer',
  'pageurl',
  'pagetitle',
  'chatpage',
  'chatpagetitle',
  'site',
  'searchkey',
  'scene',
  'wantedoid',
  'wantedgid',
] as const

/** How the visitor came and to whom, and where the conversation is held. */
export type Visit = Partial<Pick<SessionTable, (typeof visitColumns)[number] | 'visitsid'>>

const isOver = ({ status, endtime }: LiveSession) => endtime > 0 || status === visitorStatus.leave

/** The visitor is there, without a conversation yet. Who comes back during a visit or conversation goes on with it. */
export function beginVisit(office: Office, visitorid: string, visit: Visit = {}): LiveSession {
  const current = office.chat.live.get(visitorid)
  if (current && !isOver(current)) return current
  return begin(office, visitorid, visit)
}

/** The visitor's conversation; after an ended one the next begins, which still belongs to the same visit. */
export function currentSession(office: Office, visitorid: string): LiveSession {
  const session = office.chat.live.get(visitorid) ?? unanswered(office, visitorid)
  if (session && !session.endtime) return session
  const visit = session && Object.fromEntries(visitColumns.map((column) => [column, session[column]]))
  return begin(office, visitorid, {
    ...visit,
    ...movedTo(session),
    visitsid: session?.visitsid || session?.sessionid,
  })
}

const movedTo = (session?: LiveSession): Visit => JSON.parse(session?.movedto || '{}') as Visit

/** The visitor is on another page, or there for somebody else. What is over stays where it was held: the next one begins there. */
export function moveVisit({ chat }: Office, session: LiveSession, to: Visit): void {
  if (session.status !== visitorStatus.visit) return
  if (session.endtime) {
    const movedto = JSON.stringify({ ...movedTo(session), ...to })
    return chat.live.changeSession(session, { movedto })
  }
  chat.live.changeSession(session, to)
  chat.sync.sessionChanged(session)
}

/** Where the company alone has spoken the visitor's answer belongs, however long it takes. */
function unanswered({ store, chat }: Office, visitorid: string): LiveSession | undefined {
  const found = store
    .statement(
      `SELECT 1 FROM visitors v JOIN sessions s ON s.sessionid = v.sessionid
       WHERE v.visitorid = ? AND s.endtime = 0 AND s.vcount = 0 AND s.lastmsg <> ''`,
    )
    .get(visitorid)
  return found ? chat.live.list(visitorid) : undefined
}

/** Nobody is on a platform as on a page: who says nothing there isn't there. */
export function beginWithoutVisit(office: Office, visitorid: string): LiveSession {
  const session = currentSession(office, visitorid)
  office.chat.live.changeSession(session, { status: visitorStatus.leave })
  return session
}

/**
 * When somebody came, in SQL on the rows `v` of a visitor and `s` of a session; null as long as only the company has
 * written. History and figures know nothing of such a session; the triggers of `cloud/conversations/figures/` hold the same rule.
 */
export const cameAt = (v: string, s: string): string => `CASE
  WHEN ${v}.accessway IN (${webChannels.join(', ')}) THEN ${s}.createtime
  WHEN ${s}.requesttime > 0 THEN ${s}.requesttime
  WHEN ${s}.vcount > 0 THEN ${s}.lastmsgtime END`

function begin({ store, clock, chat }: Office, visitorid: string, visit: Visit): LiveSession {
  const { query } = store
  const visitor = store.first(
    query.selectFrom('visitors').select('sessionid').where('visitorid', '=', visitorid),
  )
  if (!visitor) throw new ServiceError('visitorid_invalid')
  const before = store.first(
    query
      .selectFrom('sessions')
      .select([
        'sessionid',
        'lastsid',
        'requesttime',
        'heardtime',
        'lastchatoid',
        'lastchatotype',
        'lastchatgid',
      ])
      .where('sessionid', '=', visitor.sessionid),
  )
  const { sessionid = '', lastsid = '', requesttime, ...carried } = before ?? {}
  const session = chat.live.begin({
    ...carried,
    ...visit,
    // A visit without a conversation leaves nothing that could be read again.
    lastsid: requesttime ? sessionid : lastsid,
    sessionid: newId(),
    visitorid,
    createtime: clock.now().getTime(),
    status: visitorStatus.visit,
  })
  countSource(store, session)
  chat.sync.sessionChanged(session)
  return session
}
