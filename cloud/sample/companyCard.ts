import type { Office } from '../office'
import { saveSetting } from '../settings/records'

/** Who the sample company is, and what visitors see of it until somebody serves them. */
export function addCompanyCard({ store }: Office): void {
  store.run(
    store.query.updateTable('company').set({
      industry: '家居/家装',
      country: '中国',
      province: '广东',
      city: '佛山',
      contact: '陈店长',
      mobile: '0757-88880000',
    }),
  )
  saveSetting(store, 'enterprisescard', {
    avatar: '',
    name: '晴川家居',
    mobile: '',
    tel: '0757-88880000',
    email: 'service@qingchuan.example',
    qq: '',
    weixin: 'qingchuan-home',
    signature: '把家布置成喜欢的样子',
  })
}
