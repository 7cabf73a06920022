import { recordFact } from '../../facts'
import type { Office } from '../../office'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages'
import { agentOf, nameOf, type By } from './by'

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
