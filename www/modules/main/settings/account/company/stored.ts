import type { CodeAndData } from '@/contract/answers'
import type { CompanyPageData } from '@/contract/company'
import { answersInTurn } from '@/www/modules/common/requests/answersInTurn'
import { api } from '@/www/modules/common/requests/api'

export const answered = answersInTurn<CodeAndData<CompanyPageData>>()

/**
 * What the service has of the company, whenever it tells; nothing after a refusal. Saves have no answer of their own, but requests are
 * answered in their order: what is asked for behind a save tells whether it was taken.
 */
export async function askStored(): Promise<CompanyPageData | undefined> {
  const { data } = await answered.after(() =>
    api.send('hostEnterprise', 'enterpriseReady', 'JSCompany.initCallback'),
  )
  return data
}
