/*
 * Lists, sends and deletes the company's announcements. Each kind of request has its own queue, so
 * that the answer to a deletion can't settle a waiting list request; the host brings the answers
 * through the published `JSNotice`. After a change the first page is loaded again, which brings
 * the list back to what is stored.
 */
import type { NewNotice, NoticePageData, NoticeRecord } from '@/contract/notices'
import type { Id } from '@/contract/sharedConfig'
import { Settings_notice_MultiLang } from '@/www/i18n/main/settings/notice/notice'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'
import { timesOf } from '@/www/shared/lists/dayRange'
import { pagedList } from '@/www/shared/lists/pagedList'

type Code = number | string

interface Search {
  /** Of the send time, as a date chip holds them. */
  days: string
  title: string
}

const { getLngStr } = Settings_notice_MultiLang
const listed = answersInTurn<[code: Code, page: NoticePageData | null]>()
const added = answersInTurn<Code>()
const deleted = answersInTurn<Code>()
const severalDeleted = answersInTurn<Code>()

/** All announcements of the company, the newest first. */
export const announcements = pagedList<Search, NoticeRecord>(async ({ days, title }, page, size) => {
  // Without a range of days both times go out as empty text.
  const times = timesOf(days) ?? { timebegin: '', timeend: '' }
  const query = JSON.stringify({ page, size, ...times, title: title.trim() })
  const [code, found] = await listed.after(() =>
    api.send('hostNotify', 'notifyListByPage', query, 'JSNotice.notifyListByPageCallback'),
  )
  // Undefined tells the paged list that loading failed, as opposed to a page without rows.
  if (Number(code) !== 0 || !found) return undefined
  return { rows: found.notifications, total: found.count, page: found.page, size: found.size }
})

/** The page for announcements, as the host calls it by name. */
export const JSNotice = publish('JSNotice', {
  notifyListByPageCallback: (code: Code, page: NoticePageData | null) => listed.arrive([code, page]),
  notifyAddCallback: added.arrive,
  notifyDelCallback: deleted.arrive,
  notifyBatchDelCallback: severalDeleted.arrive,
})

const loadFirst = () => announcements.turn(1)

function settle(code: Code): boolean {
  const isDone = Number(code) === 0
  if (isDone) showDone()
  else showFailed()
  return isDone
}

/**
 * After a refusal the list isn't loaded again, and the caller learns of it by false.
 */
export async function announce(notice: NewNotice): Promise<boolean> {
  const isDone = settle(await added.after(() => api.send('hostNotify', 'notifyAdd', JSON.stringify(notice))))
  if (isDone) loadFirst()
  return isDone
}

export function deleteNotice({ id }: NoticeRecord): void {
  showConfirm('', getLngStr('del_1'), async () => {
    // The row goes before the host has answered. The reload below follows a refusal too, so a
    // notice that wasn't deleted shows again.
    announcements.rows = announcements.rows?.filter((row) => row.id !== id)
    settle(await deleted.after(() => api.send('hostNotify', 'notifyDel', JSON.stringify({ id }))))
    loadFirst()
  })
}

export function deleteNotices(ids: readonly Id[]): void {
  showConfirm('', getLngStr('del_2'), async () => {
    // The ids are copied on confirming, not when the question is asked, and go as an array instead
    // of JSON text.
    settle(await severalDeleted.after(() => api.send('hostNotify', 'notifyBatchDel', [...ids])))
    loadFirst()
  })
}
