import { shallowReactive } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import type { Customer } from '@/contract/customer'
import type { HistorySessionList } from '@/contract/history'
import { api } from '@/www/common/requests/api'
import { companyPages, pageModule } from '@/www/shared/companyPages/companyPages'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { pastConversations } from '@/www/shared/pastConversations/pastConversations'
import { conversation } from './conversation'

export type PanelTab = 'reply' | 'customer' | 'customize'

/** The column beside the open message; its tab stays from one message to the next. */
export const sidePanel = shallowReactive({ shown: true, tab: 'reply' as PanelTab })

export const historyRecords = pastConversations('JSLeave.historyRecords')
/** Who leaves a message is a visitor too: pages for conversations help here as well. */
export const customTabs = companyPages(pageModule.conversation, pageModule.leaveMessage)

export const crmInfo = customerPanel({
  saveFields: (change) => api.invoke('hostLeave', 'leaveSaveCustormer', change),
  tag: (tagged) => api.invoke('hostChat', 'tagCustomer', tagged),
  untag: (tagged) => api.invoke('hostChat', 'unTagcustomer', tagged),
  showSaved: () => undefined,
  staysOnEnter: true,
})

/** The visitors whose record and past conversations were asked for. */
const loaded = { customer: '', records: '' }

export function resetPanels(): void {
  Object.assign(loaded, { customer: '', records: '' })
  crmInfo.setInfo(null)
  historyRecords.setPage(null)
  historyRecords.resetHistory()
}

/** Loads what the chosen tab shows of the open message, once for each visitor. */
export function loadPanels(): void {
  loadCRMInfo()
  loadRecords()
  loadCustomTabs()
}

/** A record was changed elsewhere. One that isn't shown is read when it is shown again. */
export function followCustomer(concerns: (visitorid: string) => boolean): void {
  if (!concerns(loaded.customer)) return
  loaded.customer = ''
  loadCRMInfo(true)
}

/** The visitor may have been here again. */
export function forgetRecords(): void {
  loaded.records = ''
  loadRecords()
}

export function loadCRMInfo(anew = false): void {
  const { item } = conversation
  if (sidePanel.tab !== 'customer' || !item || (loaded.customer === item.visitorid && !anew)) return
  if (!anew) crmInfo.setInfo(null)
  loaded.customer = item.visitorid
  api.send('hostMain', 'loadCRMInfo', 'JSLeave.getCRMInfoCompleted', item.visitorid)
}

/** Who is no customer yet becomes one with the first field that is saved. */
export function getCRMInfoCompleted({ visitorid, data }: VisitorAnswer<Customer>): void {
  const { item } = conversation
  if (item?.visitorid !== visitorid) return
  const { sessionid, nickname: name } = item
  crmInfo.setInfo({ ...(data ?? { name, tagids: '' }), visitorid, sessionid })
}

export function loadRecords(): void {
  const { item } = conversation
  if (sidePanel.tab !== 'customer' || !item || loaded.records === item.visitorid) return
  loaded.records = item.visitorid
  historyRecords.setPage(null)
  api.send('hostMain', 'loadHistorySessions', 'JSLeave.loadHistorySessionsCompleted', item.visitorid)
}

export function loadHistorySessionsCompleted({
  visitorid,
  code,
  data,
}: VisitorAnswer<HistorySessionList>): void {
  if (conversation.item?.visitorid === visitorid) historyRecords.setPage(code === 0 ? data : null)
}

export function loadCustomTabs(): void {
  if (sidePanel.tab === 'customize' && conversation.session) customTabs.setPage(conversation.session)
}
