import { answers } from '../area'

/** Who came, and how agents tagged them and what they said. */
export const customerAnswers = answers('hostStatistic', {
  getChatTagStatistic: ({ reader }, query) => reader.run('dialogueTagReport', query),
  getCustomerData: ({ reader }, query) => reader.run('customerReport', query),
  getCustomerTags: async ({ reader }, query) => ({ list: await reader.run('customerTagReport', query) }),
})
