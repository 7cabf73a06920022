/*
 * Edits the company's own record, from country and city to the contact. Saving trims the values,
 * sends only the fields that fit the country, then asks the service for its record and takes the
 * save as done when the two agree.
 */
import type { CompanyRecord } from '@/contract/company'
import { isOwnNumber } from '@/contract/customerValues'
import { Settings_Company_MultiLang } from '@/www/i18n/main/settings/account/company'
import { api } from '@/www/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'
import { useEditBlock } from '@/www/shared/settings/editBlock'
import { joinedCompany, storedAfter } from './stored'
import { isChina } from './places'

const blank: CompanyRecord = {
  company: '',
  industry: '',
  country: '',
  province: '',
  city: '',
  contact: '',
  mobile: '',
}

const trimmed = (record: CompanyRecord) =>
  Object.fromEntries(
    Object.entries(record).map(([field, text]) => [field, text.trim()]),
  ) as unknown as CompanyRecord

/** Abroad there are no provinces, and the city is typed. */
function updateOf(record: CompanyRecord) {
  const { province, city, ...others } = trimmed(record)
  if (!isChina(record.country)) return { ...others, city }
  // A city goes only with a province: `{ province: '', city: 'X' }` sends neither.
  return { ...others, ...(province && { province, ...(city && { city }) }) }
}

export const info = useEditBlock<CompanyRecord>({
  blank,
  keepsTyped: true,
  joined: joinedCompany,
  together: [
    ['province', 'city'],
    ['country', 'province', 'city'],
  ],
  async save(values) {
    const update = updateOf(values)
    // Fields left out of the update are blanked in `values` too, as the comparison below expects
    // the service to report them as `''`.
    Object.assign(values, { ...blank, ...update })
    const answer = await storedAfter(() =>
      api.send('hostEnterprise', 'enterpriseUpdateEnterpriseInfo', update),
    )
    const stored = answer?.accountitem
    // Without an answer `stored` is undefined and no text equals it, so the save counts as failed.
    return Object.entries(values).every(([field, text]) => stored?.[field as keyof CompanyRecord] === text)
  },
})

/** Only a warning: other countries write their numbers otherwise. */
export function checkPhone(typed: string): void {
  if (typed.trim() && !isOwnNumber(typed)) showErrorTip(Settings_Company_MultiLang.getLngStr('string29'))
}
