import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { Customer } from '@/contract/customer'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { showLoadFailed, showSuccessTip } from '@/www/shared/prompts'
import { detail } from './detail'
import { loadQuickReplies } from './replying'

/** The customer of the open work order. */
export const crmInfo = customerPanel({
  saveFields: (change) => api.invoke('hostWorkOrder', 'saveCRMInfo', change),
  tag: ({ visitorid, tagid }) => api.invoke('hostWorkOrder', 'tagCustomer', { visitorid, tagid }),
  untag: ({ visitorid, tagid }) => api.invoke('hostWorkOrder', 'unTagcustomer', { visitorid, tagid }),
  showSaved: () => showSuccessTip(Main_MultiLang.getLngStr('update_success')),
})

export type SideTab = 'reply' | 'customer'

/** What stands beside the work order; the choice stays for the next one. */
export const sidePanel = shallowReactive({ tab: 'reply' as SideTab })

/** Brings the shown tab up to date for the open work order. */
export function loadSidePanel(): void {
  const visitorid = detail.current?.visitorid ?? ''
  if (crmInfo.customer?.visitorid !== visitorid) crmInfo.setInfo(null)
  if (sidePanel.tab === 'reply') loadQuickReplies()
  else if (visitorid) api.send('hostWorkOrder', 'crmGetSingleCustomer', { visitorid })
}

export function getCRMInfoCompleted({ code, customer }: CodeAndFields<{ customer: Customer }>): void {
  if (Number(code) !== 1) return showLoadFailed()
  if (customer.visitorid === detail.current?.visitorid) crmInfo.setInfo(customer)
}
