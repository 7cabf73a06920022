import type { Store } from '@/cloud/ground/store/store'
import { wordsIn, type Words } from '@/cloud/ground/sampleCompany/words'
import { companyOf } from '@/cloud/company/profile/shown'

/** What the company itself wrote on a platform is in its own language. */
export const companyWords = (store: Store): Words =>
  wordsIn(companyOf({ store }).language === 'en' ? 'en' : 'cn')
