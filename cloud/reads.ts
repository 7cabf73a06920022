/*
 * Maps the name of a read to the function that does it, and lets `perform` call one by that name.
 * `Reader` sends name and arguments to a worker process, which calls `perform` with its own
 * read-only store; where the built worker is absent, `Reader` calls `perform` directly with the
 * store it was given. The callers' types come from the same table, so an entry added here can be
 * asked for through `Reader` without further registration.
 */
import { findSaying } from '@/cloud/conversations/chat/messages/messageSearch'
import type { ChunkSettings } from '@/contract/knowledge'
import type { ExportOrder } from '@/cloud/insights/history/export/writeExport'
import { findCustomers } from '@/cloud/crm/customers/search'
import { customerWorkbook } from '@/cloud/crm/customers/workbook'
import { signInSheet } from '@/cloud/company/facts/signInSheet'
import { findPage } from '@/cloud/insights/history/search'
import { findLeaveMessages } from '@/cloud/crm/leaveMessages/list'
import { agentDayDetail, agentDetail } from '@/cloud/insights/reports/agentDays'
import { dayOverview, dayTrend, dayWork } from '@/cloud/insights/monitoring/today'
import { agentOrderReport } from '@/cloud/insights/reports/agentOrders'
import { channelReport, channelTrend } from '@/cloud/insights/reports/channels'
import { leaveReport } from '@/cloud/insights/reports/leaveMessages'
import { customerReport, customerTagReport } from '@/cloud/insights/reports/customers'
import { dialogueTagReport } from '@/cloud/insights/reports/dialogueTags'
import { orderReport } from '@/cloud/insights/reports/workOrders'
import { onlineTimeReport } from '@/cloud/insights/reports/onlineTime'
import { workloadReport } from '@/cloud/insights/reports/workload'
import { ratingReport, ratingTrend } from '@/cloud/insights/reports/ratings'
import { questionPage, talkPage } from '@/cloud/robots/analysis/find'
import { questionWorkbook, talkWorkbook } from '@/cloud/robots/analysis/sheets'
import { robotTotals } from '@/cloud/robots/analysis/totals'
import { leadReport, leadTrend } from '@/cloud/insights/reports/leads'
import { webReport, webTrend } from '@/cloud/insights/reports/web'
import type { Store } from '@/cloud/ground/store/store'
import { contactSheet } from '@/cloud/platforms/whatsApp/contactSheet'
import { findWorkOrders } from '@/cloud/crm/workOrders/list'
import type { OrderExport } from '@/cloud/crm/workOrders/writeExport'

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
    (await import('@/cloud/insights/history/export/writeExport')).writeExport(store, order),
  // The store is not used but must keep its place: `perform` passes it first to every read, and
  // without this parameter `content` would receive the store. The module is loaded on the first
  // call and reused after that.
  cutDocument: async (_store: Store, content: Uint8Array, settings: ChunkSettings) =>
    (await import('@/cloud/robots/knowledge/cutDocument')).cutDocument(content, settings),
  // Loaded on demand like the two above, so a process that never exports work orders does not load
  // their writer.
  exportWorkOrders: async (store: Store, order: OrderExport) =>
    (await import('@/cloud/crm/workOrders/writeExport')).writeOrders(store, order),
} satisfies Record<string, (store: Store, ...args: never[]) => unknown>

/**
 * `Reader` derives its signatures from this type: the parameters after the store become the
 * arguments of `run`, and the awaited result becomes its answer. Changing a function's parameters
 * therefore shows up as type errors where it is asked for.
 */
export type Reads = typeof reads

/**
 * The name is known only at run time, so the cast gives up the check of arguments that
 * `Reader.run` makes for its callers. For example, 'leaveReport' with `[query, now]` becomes
 * `leaveReport(store, query, now)`. The result may be a promise, which the caller has to await.
 */
export const perform = (store: Store, name: keyof Reads, args: readonly unknown[]): unknown =>
  (reads[name] as (store: Store, ...args: readonly unknown[]) => unknown)(store, ...args)
