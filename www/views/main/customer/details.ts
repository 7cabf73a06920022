import { shallowReactive } from 'vue'
import type { CodeAndFields, VisitorAnswer } from '@/contract/answers'
import type { ListedCustomer } from '@/contract/customer'
import { enumErrorCode } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { api } from '@/www/common/requests/api'
import { companyPages, pageModule } from '@/www/shared/companyPages/companyPages'
import { onConversationsWentOn } from '@/www/shared/customers/changes'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { pastConversations } from '@/www/shared/pastConversations/pastConversations'
import { showLoadFailed } from '@/www/shared/prompts'

type Tab = 'history' | 'pages'

/** The customer who is open in the drawer. */
export const details = shallowReactive({
  open: false,
  visitorid: '',
  /** None until the record is there. */
  customer: null as ListedCustomer | null,
  /** The record has gone while it was open. */
  lost: false,
  tab: 'history' as Tab,
})

export const historyRecords = pastConversations('JSCustomer.historyRecords')
export const customTabs = companyPages(pageModule.customer)

export const crmInfo = customerPanel({
  saveFields: (change) => api.invoke('hostCustormer', 'saveCRMInfo', change),
  tag: ({ visitorid, tagid }) => api.invoke('hostCustormer', 'tagCustomer', { visitorid, tagid }),
  untag: ({ visitorid, tagid }) => api.invoke('hostCustormer', 'unTagcustomer', { visitorid, tagid }),
})

export function viewCustomerDetails({ visitorid }: Pick<ListedCustomer, 'visitorid'>): void {
  const isKnown = details.customer?.visitorid === visitorid
  Object.assign(details, { open: true, visitorid, tab: 'history' })
  if (!isKnown) {
    show(null)
    getSingleCustomer(visitorid)
  }
  loadHistory()
}

function show(customer: ListedCustomer | null, lost = false): void {
  Object.assign(details, { customer, lost })
  crmInfo.setInfo(customer)
}

/** What is remembered is no longer true: the next opening asks anew. */
export const forgetDetails = (): void => show(null)

export const getSingleCustomer = (visitorid: string): void =>
  api.send('hostCustormer', 'crmGetSingleCustomer', { visitorid })

/** What is typed goes to whose record is shown, so only that of the open customer may be. */
export function getSingleCustomerCallBack({ code, customer }: CodeAndFields<{ customer: ListedCustomer }>) {
  if (Number(code) === 1) return customer.visitorid === details.visitorid ? show(customer) : undefined
  // Somebody has deleted them, or they are no longer the agent's.
  const lost = code === enumErrorCode.visitorid_invalid && (details.customer !== null || details.lost)
  show(null, lost)
  if (!lost) showLoadFailed()
}

/** What is looked at follows by itself; all else shows at the next look what was said since. */
let isOutdated = false
onConversationsWentOn((visitorids) => {
  const { wanted } = historyRecords
  const isSeen = details.open && details.tab === 'history'
  if (wanted && !isSeen && visitorids.includes(wanted.visitorid)) isOutdated = true
})

/** The latest conversation, unless the tab holds this customer's already. */
function loadHistory(): void {
  const { visitorid } = details
  const isThere = historyRecords.wanted?.visitorid === visitorid && historyRecords.state !== 'failed'
  if (isThere && !isOutdated) return
  isOutdated = false
  historyRecords.loadSessionMessage(visitorid, 'customer')
}

/** The customer may have been here again. */
export function forgetHistory(): void {
  historyRecords.resetHistory()
  if (details.open && details.tab === 'history') loadHistory()
}

export function chooseTab(tab: Tab): void {
  details.tab = tab
  if (tab === 'history') return loadHistory()
  const answered = 'JSCustomer.loadHistorySessionsCompleted'
  api.send('hostMain', 'loadHistorySession', answered, details.visitorid, 'customer')
}

/** Company pages learn from the latest conversation; without one, from what the record tells. */
export function loadHistorySessionsCompleted({
  visitorid,
  code,
  data,
}: VisitorAnswer<{ session: Session }>): void {
  const { customer } = details
  if (visitorid !== details.visitorid) return
  if (code === 0) customTabs.setPage(data.session)
  else if (customer) customTabs.setPage({ ...customer, remark: customer.name } as unknown as Session)
}
