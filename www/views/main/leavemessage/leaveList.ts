import { shallowReactive } from 'vue'
import type { LeavePage, LeaveSearch, LeaveSession, LeaveStatus } from '@/contract/leaveMessages'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showLoadFailed } from '@/www/shared/prompts'
import { search } from './menu'

const SIZE = 20

const newState = () => ({
  /** None before the first answer. */
  items: undefined as readonly LeaveSession[] | undefined,
  /** The search that gave the first page; further ones belong to it. */
  search: undefined as LeaveSearch | undefined,
  /** A newer one that had no answer. */
  failed: undefined as LeaveSearch | undefined,
  page: 1,
  /** How many there are in all. */
  count: 0,
  /** Whether others follow those shown. */
  more: false,
  loading: false,
  loadingMore: false,
})

export const leaveList = shallowReactive(newState())
export const resetList = (): void => void Object.assign(leaveList, newState())

const first = answersInTurn<LeavePage | null>()
const further = answersInTurn<LeavePage | null>()
export const initLeaveSessionList = first.arrive
export const pageLeaveSessionList = further.arrive
const take = newestAnswer()

/** Asks for what the menu or the filter panel says. */
export function InitList(wanted: LeaveSearch = search()): void {
  Object.assign(leaveList, { loading: true, loadingMore: false, failed: undefined })
  const query = { page: 1, size: SIZE, search: wanted }
  void take(
    first.after(() => api.send('hostLeave', 'leaveGetLeaveMsg', query)),
    (found) => {
      leaveList.loading = false
      if (!found) {
        leaveList.failed = wanted
        return showLoadFailed()
      }
      const { sessions, page, count, more = SIZE * page < count } = found
      Object.assign(leaveList, { search: wanted, items: sessions ?? [], page, count, more })
    },
  )
}

/** Asks for those behind the last one shown: others may have left the list or come into it since. */
export function pageList(page = leaveList.page + 1): void {
  const { items, search: wanted, loadingMore } = leaveList
  if (!wanted || loadingMore) return
  leaveList.loadingMore = true
  const last = items?.at(-1)
  const after = last && { createtime: last.createtime, id: last.id }
  const query = { page, size: SIZE, after, search: wanted }
  void take(
    further.after(() => api.send('hostLeave', 'leaveGetLeaveMsgPage', query)),
    (found) => {
      leaveList.loadingMore = false
      if (!found) return showLoadFailed()
      const { count = leaveList.count, more = SIZE * found.page < count } = found
      // A host that goes by the number of the page gives some again.
      const known = new Set(leaveList.items?.map(({ id }) => id))
      const added = (found.sessions ?? []).filter(({ id }) => !known.has(id))
      Object.assign(leaveList, { items: [...(leaveList.items ?? []), ...added], page: found.page, more })
    },
  )
}

/** The most that the service gives at once. */
const LARGEST = 100

/** Brings what is shown up to date, without a sign of it. */
export function refreshList(): void {
  const { items, search: wanted, failed, loading, loadingMore } = leaveList
  if (failed) return InitList(failed)
  if (!items || !wanted || loading || loadingMore) return
  const size = Math.min(Math.max(items.length, SIZE), LARGEST)
  void take(
    first.after(() => api.send('hostLeave', 'leaveGetLeaveMsg', { page: 1, size, search: wanted })),
    (found) => {
      if (!found) return
      const { sessions = [], count, more = size < count } = found
      Object.assign(leaveList, { items: sessions, page: Math.ceil(sessions.length / SIZE), count, more })
    },
  )
}

function change(sessionid: string, changes: Partial<LeaveSession>): void {
  leaveList.items = leaveList.items?.map((item) =>
    item.sessionid === sessionid ? { ...item, ...changes } : item,
  )
}

export const setStatus = (sessionid: string, status: LeaveStatus): void => change(sessionid, { status })

const among = (ids: unknown, id: number) =>
  ids === undefined || ids === '' || String(ids).split(',').includes(String(id))

/** Whether a new one belongs into the list; who took part in it is only known by asking. */
function fits({ status, accessway, operatorids }: LeaveSession): boolean {
  const wanted = leaveList.search
  if (!wanted || wanted.oid !== undefined || wanted.gids || wanted.timebegin !== undefined) return false
  const isOfAgent = !wanted.oids || operatorids.split(',').some((id) => among(wanted.oids, Number(id)))
  return among(wanted.status, status) && among(wanted.accessway, accessway) && isOfAgent
}

/** One is new or stands otherwise by now. What no longer fits stays until the list is asked for again. */
export function updateSession(left: LeaveSession): void {
  const { items, search: wanted, count } = leaveList
  if (!items) return
  if (items.some(({ id }) => id === left.id)) return change(left.sessionid, left)
  if (!fits(left)) return
  const newestFirst = wanted?.order === '1'
  const next = items.findIndex(({ createtime }) => createtime < left.createtime === newestFirst)
  // Below the last one shown it may be one of those on a further page.
  if (next < 0 && leaveList.more) return
  const place = next < 0 ? items.length : next
  Object.assign(leaveList, { items: items.toSpliced(place, 0, left), count: count + 1 })
}
