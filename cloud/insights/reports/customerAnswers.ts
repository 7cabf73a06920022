/*
 * Answers calls about customers, their tags and their ratings by handing the query unchanged to a
 * report that the reader runs by name.
 */
import { answers } from '../../area'

/** Who came, and how agents tagged them and what they said. */
export const customerAnswers = answers('hostStatistic', {
  getChatTagStatistic: ({ reader }, query) => reader.run('dialogueTagReport', query),
  getScoreStatisticInit: ({ reader }, query) => reader.run('ratingReport', query),
  getScoreStatistic: ({ reader }, query) => reader.run('ratingReport', query),
  // The trend is a bare array, so it is wrapped in `list` here.
  getScoreTime: async ({ reader }, query) => ({ list: await reader.run('ratingTrend', query) }),
  getCustomerData: ({ reader }, query) => reader.run('customerReport', query),
  getCustomerTags: async ({ reader }, query) => ({ list: await reader.run('customerTagReport', query) }),
})
