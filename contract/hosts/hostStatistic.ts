/*
 * Declares the requests behind the statistics reports and the monitoring figures, each pairing the
 * query it takes with the type of its answer. Four declarations stand as constants because two
 * operation names share each of them; the others are written in place. The operations whose names
 * end in `Time` take the same query as their full report but are typed to return its `list` alone,
 * so a change to such a report type reaches both. `oprsForceLogout` is the one entry without a
 * `right`.
 */
import { z } from 'zod'
import { bareCode, codeAndData, codeAndFields, codeOnly } from '../answers'
import {
  agentToSignOut,
  agentWorkQuery,
  type AgentWorkPage,
  type HourPoint,
  type Overview,
} from '../monitoring'
import { called, sent } from '../operation'
import { agentDaysQuery, type AgentDayDetail, type AgentDetail } from '../reports/agentDays'
import { agentOrderQuery, type AgentOrders } from '../reports/agentOrders'
import { channelReportQuery, type ChannelReport } from '../reports/channels'
import { customerQuery, type CustomerReport } from '../reports/customers'
import { customerTagQuery, type CustomerTagRow } from '../reports/customerTags'
import { dialogueTagQuery, type DialogueTagReport } from '../reports/dialogueTags'
import { leaveReportQuery, type LeaveReport } from '../reports/leaveMessages'
import { onlineTimeQuery, type OnlineTimeReport } from '../reports/onlineTime'
import { reportSheet, serviceReport } from '../reports/query'
import type { WorkloadReport } from '../reports/workload'
import { leadReportQuery, type LeadReport } from '../reports/leads'
import { orderReportQuery, type OrderReport } from '../reports/workOrders'
import type { WorkOrderTemplate } from '../workOrderTemplates'
import { ratingQuery, type RatingReport } from '../reports/ratings'
import { webReportQuery, type WebReport } from '../reports/web'

/**
 * Shared by `chatAccesswayStatisticInit` and `getChatAccesswayStatistic`. Both therefore name the
 * init callback, so its handler has to cope with later requests as well as the first one.
 */
const channels = sent({
  callback: 'JSAccessway.statisticInitCallback',
  takes: [channelReportQuery],
  answers: codeAndFields<ChannelReport>(1),
  right: 'k27',
})

/**
 * Shared by `getScoreStatisticInit` and `getScoreStatistic`. Here the callback bears the name of
 * the later request, the reverse of `channels`, so the name can't be derived from a pattern.
 */
const ratings = sent({
  callback: 'JSEvaluation.getScoreStatisticCallback',
  takes: [ratingQuery],
  answers: codeAndFields<RatingReport>(1),
  right: 'k28',
})

/**
 * A change here reaches both `webChatStatisticInit` and `getWebChatStatistic`. `webChatTime` is
 * declared apart, so its query and right have to be kept in step by hand.
 */
const web = sent({
  callback: 'JSWebsite.getWebChatStatisticCallback',
  takes: [webReportQuery],
  answers: codeAndFields<WebReport>(1),
  right: 'k27',
})

/**
 * Made with `called` and without a callback, unlike the three constants above; `cluedTime` is
 * declared in the same way. Moving it to `sent` would also mean naming a callback for the answer,
 * as the other reports do.
 */
const leads = called({
  takes: [leadReportQuery],
  answers: codeAndFields<LeadReport>(1),
  right: 'k26',
})

/**
 * Rights follow the subject of a report: channels, web chats and dialogue tags share `k27`,
 * agents' work, online time and ratings share `k28`. The export needs `k32` whichever table it
 * writes, and takes the same `reportSheet` as `exportReport` in `hostSelf`, so a change to that
 * schema touches both. Mind the answer helper when copying an entry: `getCustomerTags` and
 * `getTemplateList` both describe an object with a `list`, but one uses `codeAndFields` and the
 * other `codeAndData`.
 */
export const hostStatistic = {
  /** The first request of a page and its later ones ask for the same. */
  chatAccesswayStatisticInit: channels,
  getChatAccesswayStatistic: channels,
  getChatAccesswayTime: sent({
    callback: 'JSAccessway.getChatAccesswayTimeCallback',
    takes: [channelReportQuery],
    answers: codeAndFields<Pick<ChannelReport, 'list'>>(1),
    right: 'k27',
  }),
  webChatStatisticInit: web,
  getWebChatStatistic: web,
  webChatTime: sent({
    callback: 'JSWebsite.webChatTimeCallback',
    takes: [webReportQuery],
    answers: codeAndFields<Pick<WebReport, 'list'>>(1),
    right: 'k27',
  }),
  getChatTagStatistic: sent({
    callback: 'JSDialogueLabel.getChatTagStatisticCallback',
    takes: [dialogueTagQuery],
    answers: codeAndFields<DialogueTagReport>(1),
    right: 'k27',
  }),
  /** One agent over a period, and on one of its days; several reports open these. */
  getOperatorOnlineStatistic: sent({
    callback: 'first',
    takes: [agentDaysQuery],
    answers: codeAndFields<AgentDetail>(1),
    right: 'k28',
  }),
  getOperatorOnlineDetail: sent({
    callback: 'first',
    takes: [agentDaysQuery],
    answers: codeAndFields<AgentDayDetail>(1),
    right: 'k28',
  }),
  getOperatorWorkStatistic: sent({
    callback: 'JSWorkloadList.getOperatorWorkStatisticCallback',
    takes: [serviceReport],
    answers: codeAndFields<WorkloadReport>(1),
    right: 'k28',
  }),
  getOperatoronline: sent({
    callback: 'JSOnlinetime.getOperatoronlineCallback',
    takes: [onlineTimeQuery],
    answers: codeAndFields<OnlineTimeReport>(1),
    right: 'k28',
  }),
  getScoreStatisticInit: ratings,
  getScoreStatistic: ratings,
  getScoreTime: sent({
    callback: 'JSEvaluation.getScoreTimeCallback',
    takes: [ratingQuery],
    answers: codeAndFields<Pick<RatingReport, 'list'>>(1),
    right: 'k28',
  }),
  getCustomerData: sent({
    callback: 'JSCustomerAnalyze.getCustomerDataCallback',
    takes: [customerQuery],
    answers: codeAndFields<CustomerReport>(1),
    right: 'k29',
  }),
  getCustomerTags: sent({
    callback: 'JSCustomerLabel.getCustomerTagsCallback',
    takes: [customerTagQuery],
    answers: codeAndFields<{ list: CustomerTagRow[] }>(1),
    right: 'k29',
  }),
  workorderSts: sent({
    callback: 'JSWorkorderOverview.workorderStsCallback',
    takes: [orderReportQuery],
    answers: codeAndFields<OrderReport>(1),
    right: 'k30',
  }),
  oprWorkorderSts: sent({
    callback: 'JSCsReport.oprWorkorderStsCallback',
    takes: [agentOrderQuery],
    answers: codeAndData<AgentOrders[]>(1),
    right: 'k30',
  }),
  getLeaveStatisticData: sent({
    callback: 'JSWorkorderLeavemessage.getLeaveStatisticDataCallback',
    takes: [leaveReportQuery],
    answers: codeAndFields<LeaveReport>(1),
    right: 'k31',
  }),
  /** The templates that both reports on work orders can be narrowed to. */
  getTemplateList: called({
    takes: [z.object({})],
    answers: codeAndData<{ list: Pick<WorkOrderTemplate, 'id' | 'name'>[] }>(1),
    right: 'k30',
  }),
  cluedStatisticInit: leads,
  getCluedStatistic: leads,
  cluedTime: called({
    takes: [leadReportQuery],
    answers: codeAndFields<Pick<LeadReport, 'list'>>(1),
    right: 'k26',
  }),
  /** Writes the table on the screen into a workbook. */
  exportStatistic: sent({
    callback: 'last',
    takes: [reportSheet],
    answers: bareCode(1),
    right: 'k32',
    byHost: true,
  }),

  monitorOverView: called({
    takes: [z.object({})],
    answers: codeAndData<{ data: Overview }>(1),
    right: 'k7',
  }),
  monitorTrend: called({
    takes: [z.object({})],
    answers: codeAndData<{ list: HourPoint[] }>(1),
    right: 'k7',
  }),
  monitorWorkStatus: called({
    takes: [agentWorkQuery],
    answers: codeAndFields<AgentWorkPage>(1),
    right: 'k7',
  }),
  /** Signs an agent out from the monitoring board. Whoever has `k50` may, also without the settings centre. */
  oprsForceLogout: called({ takes: [agentToSignOut], answers: codeOnly(1) }),
}
