/*
 * Answers the `hostHistory` calls of agents and ties the history into the server as an area with
 * its migrations, export route, round, jobs and start. Searches and exports first enter what has
 * ended since, then work on a request that carries the agent's rights along.
 */
import { answers, type Area } from '../../area'
import { demandReader } from '@/cloud/conversations/chat/visitors/visitors'
import { pastTracks } from '@/cloud/conversations/desk/pastSessions'
import { saveCustomer } from '@/cloud/crm/customers/records'
import { tagCustomer, untagCustomer } from '@/cloud/crm/customers/tags'
import type { Desk } from '../../office'
import { conditionsOf, type HistorySearch } from './conditions'
import { catchUp, tryAgain } from './enter'
import { dropExport, exportRoute, exportState, prepareExport, removeExport, startExport } from './exports'
import { historyMigrations } from './schema'
import type { HistoryRequest } from './search'

/**
 * Turns rights into plain flags, so that search and export need no agent at hand.
 */
const requestOf = ({ agent }: Desk, search: HistorySearch): HistoryRequest => ({
  search,
  reader: { id: agent.id, seesAll: agent.may('k24'), seesRobots: agent.may('k9') },
  readsAll: agent.may('k5') || agent.may('k24'),
})

/** A full disk must not keep anybody from reading. */
function bringUpToDate(desk: Desk): void {
  try {
    // This writes before a search reads; if it fails, the search goes on with what was entered
    // earlier.
    catchUp(desk)
  } catch (error) {
    desk.log.error('history', error)
  }
}

const historyOperations = answers('hostHistory', {
  getsessionlist(desk, { search, page, size }) {
    // What has just ended is found at once.
    bringUpToDate(desk)
    return desk.reader.run('findHistory', { ...requestOf(desk, search), page, size })
  },

  exporthistory(desk, { search, export: kind, lng }) {
    bringUpToDate(desk)
    // What makes no sense is refused now, not when the file is due.
    const request = requestOf(desk, search)
    // Called only for what it throws; the conditions themselves are dropped.
    conditionsOf(desk.store, search, request.reader)
    return startExport(desk, { ...request, kind, lng })
  },
  exportstatus: (desk, { tsid }) => exportState(desk, tsid),
  getstatus: (desk) => exportState(desk),
  delstatus: (desk, { tsid }) => dropExport(desk, tsid),

  loadHistoryTrack(desk, visitorid, sessionid) {
    // Has to come before the tracks are read, as it can stop the call only by throwing.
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
