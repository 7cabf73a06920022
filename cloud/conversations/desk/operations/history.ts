/*
 * Answers questions about a visitor's past conversations, their messages and opened pages, and
 * invites the visitor back. `demandReader` comes first in each, so nothing is looked up or started
 * for an agent who may not read this visitor.
 */
import { answers } from '../../../area'
import { pastMessages, pastSessions, pastTracks, readSession } from '../pastSessions'
import { inviteBack } from '../serving'
import { demandReader } from '../../chat/visitors/visitors'

export const historyOperations = answers('hostMain', {
  loadHistorySessions(desk, visitorid, cursor) {
    demandReader(desk, visitorid)
    // A window may send null for the first page, which becomes undefined here.
    return pastSessions(desk, visitorid, cursor ?? undefined)
  },

  loadHistorySessionMessage(desk, visitorid, sessionid, step) {
    demandReader(desk, visitorid)
    return pastMessages(desk, visitorid, sessionid, step ?? undefined)
  },

  loadHistorySession(desk, visitorid, sessionid) {
    demandReader(desk, visitorid)
    return { session: readSession(desk, visitorid, sessionid) }
  },

  loadHistoryTrack(desk, visitorid, sessionid) {
    demandReader(desk, visitorid)
    return { tracks: pastTracks(desk, visitorid, sessionid) }
  },

  invitePublicChat(desk, { visitorid }) {
    demandReader(desk, visitorid)
    inviteBack(desk, visitorid)
  },
})
