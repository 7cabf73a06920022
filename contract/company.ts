import { z } from 'zod'
import { text } from './schemas'
import { savedSetting } from './settingRecords'

/** The company's own record. Country, province and city are named in simplified Chinese. */
export interface CompanyRecord {
  company: string
  industry: string
  country: string
  province: string
  city: string
  contact: string
  mobile: string
}

export interface CompanyPageData {
  accountitem: CompanyRecord
  /** The company's card as JSON text. */
  enterprisescard: string
}

const words = text(200)

/** Province and city are saved together: what is left out is empty from then on. */
export const companyInfoUpdate = z.object({
  company: words,
  industry: words,
  country: words,
  province: words.default(''),
  city: words.default(''),
  contact: words,
  mobile: words,
}) satisfies z.ZodType<CompanyRecord>

export const savedCard = savedSetting.refine(({ paramname }) => paramname === 'enterprisescard')

/** The largest picture of the card, in bytes. */
export const CARD_PICTURE_SIZE = 500 * 1024
