import { reactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import type { Notice, NoticePage } from '@/contract/notices'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { badges } from '@/www/views/main/frame/badges'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'

const PAGE_SIZE = 20

export interface ListedNotice extends Notice {
  unread: boolean
}

/** Where the page begins whose answer is due. */
let asked = 0
/** The marks that "all read" took away, until it has succeeded. */
let marked: ListedNotice[] = []

/** The notice centre behind the bell. */
export const notice = reactive({
  open: false,
  items: [] as ListedNotice[],
  /** Where the next page begins; 0 is the first. */
  cursor: 0,
  loading: false,
  loadFailed: false,
  markingAll: false,
  /** The notice that was opened last. */
  detail: undefined as ListedNotice | undefined,
  detailOpen: false,

  /** Opening begins with the first page again, where new notices stand. */
  toggle(): void {
    notice.open = !notice.open
    if (notice.open) notice.beginAgain()
  },

  beginAgain(): void {
    notice.cursor = 0
    notice.getNotify()
  },

  /** The bell's count came anew: an open list shows what was published or withdrawn, unless the agent reads on below. */
  follow(): void {
    if (notice.open && notice.items.length <= PAGE_SIZE) notice.beginAgain()
  },

  noticeClose(): void {
    notice.open = false
  },

  getNotify(): void {
    if (notice.loading) return
    notice.loading = true
    notice.loadFailed = false
    asked = notice.cursor
    const request = { cursor: asked, size: PAGE_SIZE }
    api.send('hostMain', 'loadNotifyData', request, 'JSMain.notice.getNotifyCallback')
  },

  getNotifyCallback({ error_code, data }: ErrorCodeAndData<NoticePage | undefined>): void {
    notice.loading = false
    // The list was opened afresh while a later page was on its way.
    if (asked !== notice.cursor) return notice.getNotify()
    if (error_code) {
      notice.loadFailed = true
      return showErrorTip(Main_MultiLang.getLngStr('notice_loadfailed'))
    }
    if (!data) return
    const own = getCurrentOperatorId()
    const page = data.messages.map((message) => ({
      ...message,
      unread: !message.readids.some((id) => sameId(id, own)),
    }))
    notice.items = asked === 0 ? page : [...notice.items, ...page]
    notice.cursor = data.nextcursor || 0
  },

  show(item: ListedNotice): void {
    notice.detail = item
    notice.detailOpen = true
    if (!item.unread) return
    item.unread = false
    api.send('hostMain', 'notifyMarkSingleRead', { id: item.id })
  },

  detailClose(): void {
    notice.detailOpen = false
  },

  /** The bell's count tells of unread notices on pages that aren't loaded. */
  markAllRead(): void {
    const unread = notice.items.filter((item) => item.unread)
    if (notice.markingAll || (!unread.length && !badges.notice)) return
    notice.markingAll = true
    marked = unread
    for (const item of unread) item.unread = false
    api.send('hostMain', 'notifyMarkAllRead', 'JSMain.notice.notifyMarkAllReadSuccess')
  },

  notifyMarkAllReadSuccess({ error_code }: { error_code: number }): void {
    notice.markingAll = false
    if (error_code) {
      for (const item of marked) item.unread = true
      showFailed()
    } else {
      for (const item of notice.items) item.unread = false
      showDone()
    }
    marked = []
  },
})
