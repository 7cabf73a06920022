import { answers } from '../../area'

/** The reports on agents: their work and hours, and the days of one of them. */
export const agentReports = answers('hostStatistic', {
  getOperatorWorkStatistic: ({ reader }, query) => reader.run('workloadReport', query),
  getOperatoronline: ({ reader, clock }, query) =>
    reader.run('onlineTimeReport', query, clock.now().getTime()),
  getOperatorOnlineStatistic: ({ reader, clock }, query) =>
    reader.run('agentDetail', query, clock.now().getTime()),
  getOperatorOnlineDetail: ({ reader, clock }, query) =>
    reader.run('agentDayDetail', query, clock.now().getTime()),
})
