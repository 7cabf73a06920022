import { answers, type Area } from '../area'
import { demandVisitor } from '../chat/visitors'
import { pastTracks } from '../chat/pastSessions'
import { saveCustomer } from '../customers/records'
import { tagCustomer } from '../customers/tags'
import type { Desk } from '../office'
import type { Reader } from './conditions'
import { catchUp, followEndings } from './enter'
import { historyMigrations } from './schema'

const readerOf = ({ agent }: Desk): Reader => ({
  id: agent.id,
  seesAll: agent.may('k24'),
  seesRobots: agent.may('k9'),
})

const historyOperations = answers('hostHistory', {
  getsessionlist(desk, { search, page, size }) {
    // What has just ended is found at once.
    catchUp(desk.store)
    return desk.reader.run('findHistory', { search, reader: readerOf(desk), page, size })
  },

  loadHistoryTrack(desk, visitorid, sessionid) {
    demandVisitor(desk, visitorid)
    return { tracks: pastTracks(desk, visitorid, sessionid) }
  },

  saveCRMInfo(desk, { visitorid, fields }) {
    demandVisitor(desk, visitorid)
    saveCustomer(desk, visitorid, fields)
  },
  tagCustomer(desk, { visitorid, tagid }) {
    demandVisitor(desk, visitorid)
    tagCustomer(desk, visitorid, tagid, true)
  },
  unTagcustomer(desk, { visitorid, tagid }) {
    demandVisitor(desk, visitorid)
    tagCustomer(desk, visitorid, tagid, false)
  },
})

/** Past conversations, searched and exported. */
export const history: Area = {
  migrations: historyMigrations,
  answers: [historyOperations],
  start: followEndings,
}
