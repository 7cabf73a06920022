/*
 * Drives the drawer that shows one conversation of the history list. Opening a session stores it
 * in `viewer`, works out whether its visitor can still be written to, and requests the customer
 * record, the messages and, for web channels, the visited pages. The record and the pages arrive
 * later in the `...Completed` functions, which drop answers whose ids no longer match the open
 * session. An invitation goes out the same way, and its result reaches `publicChatSuccess`.
 */
import { shallowReactive } from 'vue'
import type { SessionAnswer } from '@/contract/answers'
import { isWebChannel, replyHours } from '@/contract/channelRules'
import type { Customer } from '@/contract/customer'
import { accessway, enumErrorCode } from '@/contract/enums'
import type { HistorySession, TrackList } from '@/contract/history'
import type { Track } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'
import { api } from '@/www/common/requests/api'
import { serviceTime } from '@/www/common/util/clock'
import { getInervalHour } from '@/www/common/util/date'
import { customerPanel } from '@/www/shared/customers/customerPanel'
import { stepping } from '@/www/shared/lists/stepping'
import { pastConversations } from '@/www/shared/pastConversations/pastConversations'
import { showConfirm, showErrorTip, showOutcome } from '@/www/shared/prompts'
import { list } from './sessionList'

/** Whether the visitor can still be written to: `details_3` and `details_10` tell that it is too late. */
type Reach = 'open' | 'details_3' | 'details_10' | undefined

/** The row that is open in the drawer. */
export const viewer = shallowReactive({
  open: false,
  session: null as HistorySession | null,
  reach: undefined as Reach,
  /** The number from which the visitor writes. */
  ownnumber: undefined as string | undefined,
  /** The page that the visitor opened last. */
  lastPage: undefined as Track | undefined,
})

export const historyRecords = pastConversations('JSHistory.historyRecords')

export const crmInfo = customerPanel({
  saveFields: (change) => api.invoke('hostHistory', 'saveCRMInfo', change),
  tag: (tagged) => api.invoke('hostHistory', 'tagCustomer', tagged),
  untag: (tagged) => api.invoke('hostHistory', 'unTagcustomer', tagged),
  staysOnEnter: true,
})

/**
 * The rows are read through a function because `rename` puts a new array in `list.rows`.
 */
export const steps = stepping(
  () => list.rows,
  (place) => openRow(place),
)

export function openRow(place: number): void {
  const session = list.rows?.[place]
  // A place outside the rows, or rows that haven't loaded, leaves the drawer as it stands.
  if (!session) return
  // Set before the details open, since `viewHistoryDetails` ends by refreshing the steps.
  steps.place = place
  viewHistoryDetails(session)
}

export function viewHistoryDetails(session: HistorySession): void {
  const { visitorid, sessionid } = session
  // Both belong to the visitor shown before and are filled by later answers, so they are emptied
  // at once.
  const unknown = { ownnumber: undefined, lastPage: undefined }
  Object.assign(viewer, { open: true, session, reach: reachOf(session), ...unknown })
  crmInfo.setInfo(null)
  // Reads `viewer.session`, so it has to come after the assignment above.
  loadCustomer()
  historyRecords.loadSessionMessage(visitorid, sessionid)
  if (isWebChannel(session.accessway))
    api.send('hostMain', 'loadHistoryTrack', 'JSHistory.loadHistoryTrackCompleted', visitorid, sessionid)
  steps.refresh()
}

const always: readonly number[] = [accessway.xiaohongshu]

export function loadCustomer(): void {
  // Needs an open session: `viewer.session` must be set before this is called.
  const { visitorid, sessionid } = viewer.session!
  api.send('hostMain', 'loadCRMInfo', 'JSHistory.loadCRMInfoCompleted', visitorid, sessionid)
}

/** Platforms take messages for a customer only for some time after the last one; it is told once for each opening. */
export function reachOf(
  { accessway: channel, lastmsgtime }: HistorySession,
  now = new Date(serviceTime()),
): Reach {
  // Comes before the look at the hours, so the age of the last message doesn't matter here.
  if (always.includes(channel)) return 'open'
  const window = replyHours(channel)
  // Without a number of hours nothing is claimed, neither that it is open nor that it is too late.
  if (!window) return undefined
  // Reaching the limit counts as over: with a window of 24, an interval of 23 is still open and 24
  // gives `details_10`. Any other window that has run out gives `details_3`.
  const isOver = getInervalHour(new Date(lastmsgtime), now) >= window
  if (!isOver) return 'open'
  return window === 24 ? 'details_10' : 'details_3'
}

/** Asks the visitor back into a conversation. */
export function invite(): void {
  const { session } = viewer
  if (!session) return
  // Taken before the question is shown, so the invitation goes to the visitor it was asked about
  // even if another row is opened meanwhile.
  const { accessway: channel, visitorid } = session
  const send = () =>
    api.send('hostMain', 'invitePublicChat', 'JSHistory.publicChatSuccess', {
      accessway: channel as 100,
      visitorid,
      contenttype: 0,
    })
  showConfirm(Main_MultiLang.getLngStr('string13'), History_MultiLang.getLngStr('tip_3'), send)
}

/**
 * Codes with a text of their own; `publicChatSuccess` gives the others the general outcome, where
 * 0 is success.
 */
const refusals = new Map<number, 'invite_busy' | 'invite_blocked' | 'invite_late'>([
  [enumErrorCode.session_status_error, 'invite_busy'],
  [enumErrorCode.block_error, 'invite_blocked'],
  [enumErrorCode.timeout_error, 'invite_late'],
])

/** The conversation begins in a list behind the drawer, where nobody sees whether it did. */
export function publicChatSuccess({ code }: { code: number }): void {
  const refusal = refusals.get(code)
  if (refusal) showErrorTip(History_MultiLang.getLngStr(refusal))
  else showOutcome(code === 0)
}

/** Rows can be opened faster than the answers come. */
const isShown = ({ visitorid, sessionid }: SessionAnswer<unknown>) =>
  viewer.session?.visitorid === visitorid && viewer.session.sessionid === sessionid

export function loadCRMInfoCompleted(answer: SessionAnswer<Customer>): void {
  if (!isShown(answer)) return
  const { visitorid, sessionid, remark, nickname } = viewer.session!
  // A failed request is treated like a missing customer: the card is set to null and `ownnumber`
  // to undefined.
  const customer = answer.code === 0 ? answer.data : null
  if (customer?.name) rename(visitorid, String(customer.name))
  viewer.ownnumber = customer?.ownnumber as string | undefined
  // The ids stand after the spread so that those of the open session win. An empty name falls back
  // to the remark, then to the nickname: name '' with remark 'Li' shows 'Li'.
  crmInfo.setInfo(
    customer && {
      ...customer,
      visitorid,
      sessionid,
      name: String(customer.name ?? '') || remark || nickname,
    },
  )
}

/** The title, the card and the list follow the record. */
function rename(visitorid: string, remark: string): void {
  // Makes a copy, because `viewer` is shallowly reactive and wouldn't notice a change inside the
  // session. The list can hold several sessions of one visitor, and each of them gets the remark.
  const renamed = (session: HistorySession) =>
    session.visitorid === visitorid && session.remark !== remark ? { ...session, remark } : session
  viewer.session = renamed(viewer.session!)
  list.rows = list.rows?.map(renamed)
}

export function loadHistoryTrackCompleted(answer: SessionAnswer<TrackList>): void {
  if (isShown(answer)) appendTracks(answer.data?.tracks)
}

export function appendTracks(tracks: readonly Track[] | undefined): void {
  // Takes the last entry, so the tracks have to come oldest first. An empty or missing list keeps
  // the page already known.
  if (tracks?.length) viewer.lastPage = tracks.at(-1)
}
