import { publish } from '@/www/common/requests/api'
import * as details from './details'
import { buildItem } from './rows'
import * as list from './visitorList'

/** The visitors on the company's pages; the workbench and the host call its members by name. */
export const JSVisitorTraffic = publish('JSVisitorTraffic', {
  init: list.init,
  buildItem,
  refresh: list.refresh,

  syncSession: list.syncSession,
  dropSessions: list.dropSessions,

  cusInfoDetails: details.cusInfoDetails,
  getCRMInfoCompleted: details.getCRMInfoCompleted,
  loadHistorySessionsCompleted: details.loadHistorySessionsCompleted,
  crmInfo: details.crmInfo,
  historyRecords: details.historyRecords,
})
