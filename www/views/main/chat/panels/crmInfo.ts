/*
 * Connects the shared customer panel to the host: changed fields and tags are invoked on hostChat,
 * and goOn leads back to the text box. The record itself is set by loading.ts through setInfo.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { showSuccessTip } from '@/www/shared/prompts'
import { focusBox } from '../input/textBox'

/** The customer record of the open conversation. */
export const crmInfo = customerPanel({
  saveFields: (change) => api.invoke('hostChat', 'saveCustomerInfo', change),
  tag: (tagged) => api.invoke('hostChat', 'tagCustomer', tagged),
  untag: (tagged) => api.invoke('hostChat', 'unTagcustomer', tagged),
  goOn: focusBox,
  showSaved: () => showSuccessTip(Main_MultiLang.getLngStr('update_success')),
})
