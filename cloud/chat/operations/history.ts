import type { Track } from '@/contract/message'
import { answers } from '../../area'
import { pageVisits } from '../messages'
import { pastMessages, pastSession, pastSessions } from '../pastSessions'
import { inviteBack } from '../serving'
import { demandVisitor } from '../visitors'

export const historyOperations = answers('hostMain', {
  loadHistorySessions(desk, visitorid, cursor) {
    demandVisitor(desk, visitorid)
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
    const session = pastSession(desk, visitorid, sessionid)
    return {
      tracks: pageVisits(desk, session.sessionid).map(({ content }) => JSON.parse(content) as Track),
    }
  },

  invitePublicChat(desk, { visitorid }) {
    demandVisitor(desk, visitorid)
    inviteBack(desk, visitorid)
  },
})
