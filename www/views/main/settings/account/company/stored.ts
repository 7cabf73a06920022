import type { CodeAndData } from '@/contract/answers'
import type { CompanyPageData } from '@/contract/company'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { sentAlone } from '@/www/common/requests/requestNumbers'
import { joining } from '@/www/shared/settings/joining'

export const answered = answersInTurn<CodeAndData<CompanyPageData>>()

/** What the service has of the company, whenever it tells; nothing after a refusal. */
async function askStored(): Promise<CompanyPageData | undefined> {
  const { data } = await answered.after(() =>
    api.send('hostEnterprise', 'enterpriseReady', 'JSCompany.initCallback'),
  )
  return data
}

/** Saves have no answer of their own, but requests are answered in their order: what is stored then tells whether one was taken. */
export async function storedAfter(save: () => void): Promise<CompanyPageData | undefined> {
  const check = sentAlone(save)
  const stored = await askStored()
  check()
  return stored
}

/** What administrators keep of the company. */
export const joinedCompany = joining(async () => Boolean(await askStored()))
