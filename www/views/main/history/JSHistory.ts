/*
 * Publishes one object through which the history modules are reached by name. It keeps no state of
 * its own: getters read the modules' state, most other members are their functions, and
 * `pageReady` puts the screen back to its start.
 */
import { publish } from '@/www/common/requests/api'
import { historyColumns } from './columns'
import { startForm } from './filterForm'
import * as exporting from './historyExport'
import { historyFilters } from './savedConditions'
import * as sessionList from './sessionList'
import * as texts from './texts'
import * as viewing from './viewer'

const { task } = exporting

/**
 * The conversation history. State and rules stand in modules beside this file; this object gathers what the host and
 * other screens call by name.
 */
export const JSHistory = publish('JSHistory', {
  // A getter reads the header at each access; a plain property would keep the value from when this
  // module loaded.
  get HistoryHeader() {
    return sessionList.historyTable.header
  },
  get TableCount() {
    // Counts 0 while there are no rows.
    return sessionList.list.rows?.length ?? 0
  },
  get TableColumn() {
    return viewing.steps.place
  },
  get Thirds() {
    return sessionList.historyTable.thirds
  },
  get CurrentSession() {
    return viewing.viewer.session
  },
  get Tsid() {
    return task.tsid
  },

  getsessionlist: sessionList.getsessionlist,
  getSessionSuccess: sessionList.getSessionSuccess,
  setTableHeader: sessionList.setTableHeader,

  myFunction: texts.myFunction,

  viewHistoryDetails: viewing.viewHistoryDetails,
  historyRecords: viewing.historyRecords,
  crmInfo: viewing.crmInfo,
  loadCRMInfoCompleted: viewing.loadCRMInfoCompleted,
  loadHistoryTrackCompleted: viewing.loadHistoryTrackCompleted,
  publicChatSuccess: viewing.publicChatSuccess,

  exportHistorySuccess: task.started,
  exportStatusSuccess: task.checked,
  getStatusSuccess: task.found,
  delStatusSuccess: (): void => undefined,

  /** The start of the screen, each time it is opened. */
  pageReady(): void {
    // The viewer outlives the screen, so a conversation left open on the last visit is closed
    // first.
    Object.assign(viewing.viewer, { open: false, session: null })
    sessionList.historyTable.columns = historyColumns()
    startForm()
    sessionList.getsessionlist()
    historyFilters.load()
    task.reset()
    // Without the right to export no status is asked for, and the task stays as `reset` left it.
    if (exporting.mayExport()) exporting.getStatus()
  },
})
