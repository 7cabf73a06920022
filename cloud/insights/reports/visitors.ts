/*
 * Each operation hands its query to a report that the reader runs by name. The trends come back as
 * bare arrays, so only they are wrapped in a `list`.
 */
import { answers } from '../../area'

/** Where visitors came from, and how many left a lead. */
export const visitorAnswers = answers('hostStatistic', {
  webChatStatisticInit: ({ reader }, query) => reader.run('webReport', query),
  getWebChatStatistic: ({ reader }, query) => reader.run('webReport', query),
  webChatTime: async ({ reader }, query) => ({ list: await reader.run('webTrend', query) }),
  cluedStatisticInit: ({ reader }, query) => reader.run('leadReport', query),
  getCluedStatistic: ({ reader }, query) => reader.run('leadReport', query),
  cluedTime: async ({ reader }, query) => ({ list: await reader.run('leadTrend', query) }),
})
