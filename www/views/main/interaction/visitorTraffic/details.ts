import { shallowReactive } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import type { Customer } from '@/contract/customer'
import type { HistorySessionList } from '@/contract/history'
import type { Track } from '@/contract/message'
import type { Session } from '@/contract/session'
import { api } from '@/www/common/requests/api'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { pastConversations } from '@/www/shared/pastConversations/pastConversations'

/** The visitor beside the list. */
export const details = shallowReactive({
  open: false,
  /** The marked row's record; none until a visitor is chosen. */
  current: null as Session | null,
  /** The page that the visitor opened last. */
  page: undefined as Track | undefined,
})

export const crmInfo = customerPanel({
  saveFields({ fields, ...whose }) {
    const change = { ...whose, ...fields } as typeof whose & typeof fields
    return api.invoke('hostChat', 'saveCustomerInfo', change)
  },
  tag: (tagged) => api.invoke('hostChat', 'tagCustomer', tagged),
  untag: (tagged) => api.invoke('hostChat', 'unTagcustomer', tagged),
  showSaved: () => {},
})

export const historyRecords = pastConversations('JSVisitorTraffic.historyRecords')

/** Whose record and conversations the panels hold or wait for. */
let loadedFor = ''
/** Some of it couldn't be loaded: the next click asks again. */
let isIncomplete = false

export function reset(): void {
  loadedFor = ''
  Object.assign(details, { open: false, current: null, page: undefined })
}

/** Marks a visitor in the list; the open panel follows. */
export function select(session: Session): void {
  details.current = session
  if (details.open) load(session)
}

export function cusInfoDetails(session: Session): void {
  details.open = true
  select(session)
}

export function expand(): void {
  details.open = true
  if (details.current) load(details.current)
}

export const collapse = (): void => void Object.assign(details, { open: false, current: null })

/** What is there already isn't asked for again. */
function load({ visitorid }: Session): void {
  if (loadedFor === visitorid && !isIncomplete) return
  loadedFor = visitorid
  isIncomplete = false
  // Nothing of the visitor before may be changed under the new name.
  crmInfo.setInfo(null)
  historyRecords.setPage(null)
  details.page = undefined
  loadCustomer()
  api.send('hostMain', 'loadHistorySessions', 'JSVisitorTraffic.loadHistorySessionsCompleted', visitorid)
  void loadTracks()
}

export const loadCustomer = (): void =>
  api.send('hostChat', 'getCRMInfo', 'JSVisitorTraffic.getCRMInfoCompleted', loadedFor)

/** The data of an answer; undefined when it is for another visitor, null when it tells a failure. */
function dataOf<T>({ visitorid, code, data }: VisitorAnswer<T>): T | null | undefined {
  if (visitorid !== loadedFor) return undefined
  if (code === 0) return data
  isIncomplete = true
  return null
}

export function getCRMInfoCompleted(answer: VisitorAnswer<Customer>): void {
  const customer = dataOf(answer)
  if (customer !== undefined) crmInfo.setInfo(customer)
}

export function loadHistorySessionsCompleted(answer: VisitorAnswer<HistorySessionList>): void {
  const page = dataOf(answer)
  if (page !== undefined) historyRecords.setPage(page)
}

/** The pages of the visitor in their order; the last one is where the visitor is now. */
export async function loadTracks(): Promise<Track[]> {
  const visitorid = loadedFor
  const messages = await api.invoke('hostChat', 'loadTrackMessages', visitorid)
  const tracks = messages.map(({ content }) => JSON.parse(content) as Track)
  if (visitorid === loadedFor) details.page = tracks.at(-1)
  return tracks
}
