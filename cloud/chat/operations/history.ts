/*
 * Answers an agent's requests for a visitor's past conversations, messages and tracks, and invites
 * a visitor back. Each operation calls demandVisitor first, so an error thrown there stops it
 * before anything is read or sent.
 */
import { answers } from '../../area'
import { pastMessages, pastSession, pastSessions, pastTracks } from '../pastSessions'
import { inviteBack } from '../serving'
import { demandVisitor } from '../visitors'

export const historyOperations = answers('hostMain', {
  loadHistorySessions(desk, visitorid, cursor) {
    demandVisitor(desk, visitorid)
    // A null cursor becomes undefined, which counts as an omitted argument; null would not.
    return pastSessions(desk, visitorid, cursor ?? undefined)
  },

  loadHistorySessionMessage(desk, visitorid, sessionid, step) {
    demandVisitor(desk, visitorid)
    return pastMessages(desk, visitorid, sessionid, step ?? undefined)
  },

  loadHistorySession(desk, visitorid, sessionid) {
    demandVisitor(desk, visitorid)
    return { session: pastSession(desk, visitorid, sessionid) }
  },

  loadHistoryTrack(desk, visitorid, sessionid) {
    demandVisitor(desk, visitorid)
    return { tracks: pastTracks(desk, visitorid, sessionid) }
  },

  invitePublicChat(desk, { visitorid }) {
    demandVisitor(desk, visitorid)
    inviteBack(desk, visitorid)
  },
})
