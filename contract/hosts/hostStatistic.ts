import { bareCode, codeAndData, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

const report = codeAndFields(1)

export const hostStatistic = {
  chatAccesswayStatisticInit: later.sent('JSAccessway.statisticInitCallback', report),
  getChatAccesswayStatistic: later.sent('JSAccessway.statisticInitCallback', report),
  getChatAccesswayTime: later.sent('JSAccessway.getChatAccesswayTimeCallback', report),
  webChatStatisticInit: later.sent('JSWebsite.getWebChatStatisticCallback', report),
  getWebChatStatistic: later.sent('JSWebsite.getWebChatStatisticCallback', report),
  webChatTime: later.sent('JSWebsite.webChatTimeCallback', report),
  getChatTagStatistic: later.sent('JSDialogueLabel.getChatTagStatisticCallback', report),
  getOperatorOnlineStatistic: later.sent('first', report),
  getOperatorOnlineDetail: later.sent('first', report),
  getOperatorWorkStatistic: later.sent('JSWorkloadList.getOperatorWorkStatisticCallback', report),
  getOperatoronline: later.sent('JSOnlinetime.getOperatoronlineCallback', report),
  getScoreStatisticInit: later.sent('JSEvaluation.getScoreStatisticCallback', report),
  getScoreStatistic: later.sent('JSEvaluation.getScoreStatisticCallback', report),
  getScoreTime: later.sent('JSEvaluation.getScoreTimeCallback', report),
  getCustomerData: later.sent('JSCustomerAnalyze.getCustomerDataCallback', report),
  getCustomerTags: later.sent('JSCustomerLabel.getCustomerTagsCallback', report),
  workorderSts: later.sent('JSWorkorderOverview.workorderStsCallback', report),
  oprWorkorderSts: later.sent('JSCsReport.oprWorkorderStsCallback', report),
  getLeaveStatisticData: later.sent('JSWorkorderLeavemessage.getLeaveStatisticDataCallback', report),
  getTemplateList: later.called(report),
  cluedStatisticInit: later.called(report),
  getCluedStatistic: later.called(report),
  cluedTime: later.called(report),
  exportStatistic: later.sent('last', bareCode(1)),

  monitorOverView: later.called(codeAndData(1)),
  monitorTrend: later.called(codeAndData(1)),
  monitorWorkStatus: later.called(codeAndData(1)),
  oprsForceLogout: later.called(codeOnly(1)),
}
