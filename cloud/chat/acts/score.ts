import { msgType } from '@/contract/enums'
import { recordFact } from '../../facts'
import type { Office } from '../../office'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages'
import { agentOf, nameOf, type By } from './by'

const INVITED = `SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = ${msgType.operatorinvitescore}`

/** Whether somebody has asked for a rating of this conversation: by itself the service asks once. */
export const wasInvited = ({ store }: Office, { sessionid }: Pick<LiveSession, 'sessionid'>): boolean =>
  !!store.statement(INVITED).get(sessionid)

/** Asks the visitor for a rating. */
export function inviteScore(office: Office, session: LiveSession, by: By): void {
  office.store.write(() => {
    addEvent(office, session, 'operatorinvitescore', {
      sender: agentOf(by) || '',
      nickname: nameOf(office, by),
    })
    recordFact(office, 'score_invitations', agentOf(by), { sessionid: session.sessionid })
  })
}
