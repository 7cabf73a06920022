import { watch } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import type { Customer } from '@/contract/customer'
import type { HistorySessionList } from '@/contract/history'
import { api } from '@/www/common/requests/api'
import { isOpen, isWithColleague, openChat } from '../openChat'
import { crmInfo } from './crmInfo'
import { customTabs } from './customTabs'
import { historyRecords } from './historyRecords'
import { rightColumn } from './rightColumn'

/** The visitor whose customer record was asked for. */
let loadedFor = ''
/** The conversation for which those before it were asked for. */
let listedFor = ''

/** Loads what the tab beside the conversation shows, once for each visitor: somebody may be typing in the record. */
export function loadPanels(): void {
  const { current } = openChat
  if (!current || isWithColleague.value) return
  if (rightColumn.tab === 'customize') customTabs.setPage(current)
  if (rightColumn.tab !== 'customer') return
  if (loadedFor !== current.visitorid) {
    loadedFor = current.visitorid
    crmInfo.setInfo(null)
    historyRecords.setPage(null)
    api.send('hostChat', 'getCRMInfo', 'JSChat.getCRMInfoCompleted', loadedFor)
  }
  listEarlier()
}

/** Changes of the record may have been missed. What is shown stays until the answer is there. */
export function renewPanels(): void {
  const { current } = openChat
  const visitorid = loadedFor
  loadedFor = listedFor = ''
  if (rightColumn.tab !== 'customer' || !visitorid || current?.visitorid !== visitorid) return
  loadedFor = visitorid
  api.send('hostChat', 'getCRMInfo', 'JSChat.getCRMInfoCompleted', visitorid)
  listEarlier()
}

/** Who comes back has one conversation more behind them. */
function listEarlier(): void {
  const { current } = openChat
  if (!current || current.visitorid !== loadedFor || current.sessionid === listedFor) return
  listedFor = current.sessionid
  api.send('hostMain', 'loadHistorySessions', 'JSChat.loadHistorySessionsCompleted', loadedFor)
}

watch(() => openChat.current?.sessionid, listEarlier)

/** An answer for a visitor who is no longer open is dropped, and asked for again at the next opening. */
function isWanted(visitorid: string): boolean {
  if (isOpen(visitorid)) return true
  if (loadedFor === visitorid) loadedFor = listedFor = ''
  return false
}

export function getCRMInfoCompleted({ visitorid, code, data }: VisitorAnswer<Customer>): void {
  if (isWanted(visitorid)) crmInfo.setInfo(code === 0 ? data : null)
}

export function loadHistorySessionsCompleted(answer: VisitorAnswer<HistorySessionList>): void {
  if (isWanted(answer.visitorid)) historyRecords.setPage(answer.code === 0 ? answer.data : null)
}
