/*
 * Fills in the company's row and saves the card with its contact details as a setting.
 */
import type { Office } from '../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** Who the sample company is, and what visitors see of it until somebody serves them. */
export function addCompanyCard({ store }: Office, t: Words): void {
  // An update without a condition: it changes whatever rows `company` holds and does nothing if
  // there is none, so the company has to be founded first.
  store.run(
    store.query.updateTable('company').set({
      industry: t('家居/家装', 'Home & furniture'),
      country: t('中国', ''),
      province: t('浙江', ''),
      city: t('杭州', 'Portland'),
      contact: t('陈店长', 'Claire Bennett'),
      mobile: t('0571-80002266', '503-555-0100'),
    }),
  )
  saveSetting(store, 'enterprisescard', {
    avatar: '',
    name: t.company,
    mobile: '',
    tel: t('0571-80002266', '503-555-0100'),
    email: t('service@qingchuan.example', 'hello@clearbrook.example'),
    qq: '',
    weixin: t('qingchuan-home', 'clearbrook-home'),
    signature: t('把家布置成喜欢的样子', 'Make your home feel like you'),
  })
}
