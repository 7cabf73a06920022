import { isWebChannel } from '@/contract/channelRules'
import { msgType } from '@/contract/enums'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages/messages'
import { isExpired, isGone, isInReach } from '../messages/reach'
import { agentOf, nameOf, type By } from './by'

const INVITED = `SELECT 1 FROM messages WHERE sessionid IN (?, ?) AND msgtype = ${msgType.operatorinvitescore}`
const LEFT = 'SELECT 1 FROM leave_messages WHERE sessionid = ?'

/**
 * Whether the service may ask for a rating by itself: once for a conversation, while the platform takes messages, and nobody
 * who was blocked, never wrote a word, whom no one has served or whose question was left as a message.
 */
export function mayInvite(office: Office, session: LiveSession): boolean {
  const { sessionid, accepttime, vcount } = toRate(office, session)
  const { store } = office
  return (
    accepttime > 0 &&
    vcount > 0 &&
    !session.isblack &&
    isInReach(office, session) &&
    !isExpired(office, session) &&
    !isGone(office, session) &&
    !store.statement(INVITED).get(sessionid, session.sessionid) &&
    !store.statement(LEFT).get(sessionid)
  )
}

/** The first rating counts: nobody is asked for another. */
export const isRated = ({ store }: Office, { sessionid }: Pick<LiveSession, 'sessionid'>): boolean =>
  !!store.statement('SELECT 1 FROM scores WHERE sessionid = ?').get(sessionid)

/** Asks the visitor for a rating. */
export function inviteScore(office: Office, session: LiveSession, by: By): void {
  office.store.write(() => {
    addEvent(office, session, 'operatorinvitescore', {
      sender: agentOf(by) || '',
      nickname: nameOf(office, by),
    })
    const { sessionid } = toRate(office, session)
    recordFact(office, 'score_invitations', agentOf(by), { sessionid })
  })
}

type Rated = Pick<LiveSession, 'sessionid' | 'accepttime' | 'vcount' | 'lastchatoid' | 'lastchatotype'>

const RATED =
  'SELECT sessionid, accepttime, vcount, lastchatoid, lastchatotype FROM sessions WHERE sessionid = ?'

/**
 * What a visitor is asked to rate now: the conversation, or the last one as long as only the company has written since. Whose
 * question was left as a message waits for its answer first.
 */
export function toRate({ store }: Office, session: LiveSession): Rated {
  const { accessway, accepttime, vcount, lastsid, unserved } = session
  if (isWebChannel(accessway) || accepttime || vcount || unserved || !lastsid) return session
  return store.statement(RATED).get(lastsid) as Rated
}

const ASKED = `SELECT s.sessionid, accepttime, vcount, lastchatoid, lastchatotype
  FROM sessions s JOIN score_invitations i USING (sessionid)
  WHERE visitorid = ? AND ? IN (s.sessionid, visitsid) ORDER BY i.id DESC
  LIMIT 1 OFFSET ?`
const LATER = `SELECT count(*) FROM messages m JOIN sessions s USING (sessionid)
  WHERE s.visitorid = ? AND m.id > ? AND m.msgtype = ${msgType.operatorinvitescore}`

/**
 * About which conversation the visitor was asked last during this visit, whatever has begun since; or by the invitation that they
 * answer.
 */
export function askedAbout({ store }: Office, session: LiveSession, invitation?: number): Rated | undefined {
  const { visitorid, sessionid, visitsid } = session
  const later = invitation ? store.statement(LATER).pluck().get(visitorid, invitation) : 0
  return store.statement(ASKED).get(visitorid, visitsid || sessionid, later) as Rated | undefined
}
