import { answers, type Area } from '../../area'
import { customerAnswers } from './customerAnswers'
import { agentReports } from './agentReports'
import { exportReport } from './exporting'
import { handlingAnswers } from './handling'
import { visitorAnswers } from './visitors'

/** The reports: how much was done, by whom, on which way. They only read, beside the service. */
export const reports: Area = {
  answers: [
    visitorAnswers,
    answers('hostStatistic', {
      chatAccesswayStatisticInit: ({ reader }, query) => reader.run('channelReport', query),
      getChatAccesswayStatistic: ({ reader }, query) => reader.run('channelReport', query),
      getChatAccesswayTime: async ({ reader }, query) => ({ list: await reader.run('channelTrend', query) }),
    }),
    handlingAnswers,
    customerAnswers,
    agentReports,
    answers('hostSelf', { exportReport }),
  ],
}
