import { shallowReactive } from 'vue'
import type { Customer } from '@/contract/customer'

/** The customer record of the open conversation. */
export const crmInfo = shallowReactive({
  customer: null as Customer | null,

  setInfo(customer: Customer | null): void {
    crmInfo.customer = customer
  },
})
