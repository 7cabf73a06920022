/*
 * Joins past conversations to the service: their operations, download route, migrations and
 * recurring work. Searching and exporting first call `catchUp`, which also runs as a round, and
 * then pass on what the agent may see as a `Reader`.
 */
import { answers, type Area } from '../area'
import { demandReader } from '../chat/visitors'
import { pastTracks } from '../chat/pastSessions'
import { saveCustomer } from '../customers/records'
import { tagCustomer, untagCustomer } from '../customers/tags'
import type { Desk } from '../office'
import { conditionsOf, type Reader } from './conditions'
import { catchUp, tryAgain } from './enter'
import { dropExport, exportRoute, exportState, prepareExport, removeExport, startExport } from './exports'
import { historyMigrations } from './schema'

/**
 * Worked out anew for each request. It is plain data because an export stores it as JSON.
 */
const readerOf = ({ agent }: Desk): Reader => ({
  id: agent.id,
  seesAll: agent.may('k24'),
  seesRobots: agent.may('k9'),
})

/** A full disk must not keep anybody from reading. */
function bringUpToDate(desk: Desk): void {
  try {
    catchUp(desk)
  } catch (error) {
    // The error ends here, so the search or export goes on with what was caught up before.
    desk.log.error('history', error)
  }
}

const historyOperations = answers('hostHistory', {
  getsessionlist(desk, { search, page, size }) {
    // What has just ended is found at once.
    bringUpToDate(desk)
    return desk.reader.run('findHistory', { search, reader: readerOf(desk), page, size })
  },

  exporthistory(desk, { search, export: kind, lng }) {
    bringUpToDate(desk)
    // What makes no sense is refused now, not when the file is due.
    conditionsOf(desk.store, search, readerOf(desk))
    // Either right is enough. The answer is stored with the export, so a later change of rights
    // does not alter it.
    const readsAll = desk.agent.may('k5') || desk.agent.may('k24')
    return startExport(desk, { search, reader: readerOf(desk), readsAll, kind, lng })
  },
  exportstatus: (desk, { tsid }) => exportState(desk, tsid),
  // Needs no `tsid`: it finds the agent's export even when the caller does not know which one it
  // is.
  getstatus: (desk) => exportState(desk),
  delstatus: (desk, { tsid }) => dropExport(desk, tsid),

  loadHistoryTrack(desk, visitorid, sessionid) {
    demandReader(desk, visitorid)
    return { tracks: pastTracks(desk, visitorid, sessionid) }
  },

  saveCRMInfo: saveCustomer,
  tagCustomer,
  unTagcustomer: untagCustomer,
})

/** Past conversations, searched and exported. */
export const history: Area = {
  migrations: historyMigrations,
  answers: [historyOperations],
  routes: exportRoute,
  rounds: [{ name: 'history', every: 500, run: catchUp }],
  jobs: [prepareExport, removeExport],
  start: tryAgain,
}
