import { findSaying } from './chat/messageSearch'
import type { ChunkSettings } from '@/contract/knowledge'
import type { ExportOrder } from './history/export/writeExport'
import { findCustomers } from './customers/search'
import { customerWorkbook } from './customers/workbook'
import { signInSheet } from './facts/signInSheet'
import { findPage } from './history/search'
import { findLeaveMessages } from './leaveMessages/list'
import { agentDayDetail, agentDetail } from './reports/agentDays'
import { dayOverview, dayTrend, dayWork } from './monitoring/today'
import { agentOrderReport } from './reports/agentOrders'
import { channelReport, channelTrend } from './reports/channels'
import { leaveReport } from './reports/leaveMessages'
import { customerReport, customerTagReport } from './reports/customers'
import { dialogueTagReport } from './reports/dialogueTags'
import { orderReport } from './reports/workOrders'
import { onlineTimeReport } from './reports/onlineTime'
import { workloadReport } from './reports/workload'
import { ratingReport, ratingTrend } from './reports/ratings'
import { questionPage, talkPage } from './robotAnalysis/find'
import { questionWorkbook, talkWorkbook } from './robotAnalysis/sheets'
import { robotTotals } from './robotAnalysis/totals'
import { leadReport, leadTrend } from './reports/leads'
import { webReport, webTrend } from './reports/web'
import type { Store } from './store/store'
import { contactSheet } from './whatsApp/contactSheet'
import { findWorkOrders } from './workOrders/list'
import type { OrderExport } from './workOrders/writeExport'

/**
 * Reads that take long on a large company: lists over the whole history, exports, reports. `office.reader` runs them
 * beside the service, so that live messages never wait. What they take and give travels between processes.
 */
export const reads = {
  findSaying,
  findHistory: findPage,
  findWorkOrders,
  findLeaveMessages,
  findCustomers,
  countRobotDays: robotTotals,
  findRobotTalks: talkPage,
  findRobotQuestions: questionPage,
  dayOverview,
  dayTrend,
  dayWork,
  channelReport,
  channelTrend,
  leaveReport,
  dialogueTagReport,
  customerReport,
  customerTagReport,
  orderReport,
  workloadReport,
  onlineTimeReport,
  agentDetail,
  agentDayDetail,
  ratingReport,
  ratingTrend,
  agentOrderReport,
  exportRobotTalks: talkWorkbook,
  exportRobotQuestions: questionWorkbook,
  exportCustomers: customerWorkbook,
  exportSignIns: signInSheet,
  exportWhatsAppContacts: contactSheet,
  webReport,
  webTrend,
  leadReport,
  leadTrend,
  /** Read only when it is needed: workbooks take a library that would hold up the first list. */
  exportHistory: async (store: Store, order: ExportOrder) =>
    (await import('./history/export/writeExport')).writeExport(store, order),
  cutDocument: async (_store: Store, content: Uint8Array, settings: ChunkSettings) =>
    (await import('./knowledge/cutDocument')).cutDocument(content, settings),
  exportWorkOrders: async (store: Store, order: OrderExport) =>
    (await import('./workOrders/writeExport')).writeOrders(store, order),
} satisfies Record<string, (store: Store, ...args: never[]) => unknown>

export type Reads = typeof reads

export const perform = (store: Store, name: keyof Reads, args: readonly unknown[]): unknown =>
  (reads[name] as (store: Store, ...args: readonly unknown[]) => unknown)(store, ...args)
