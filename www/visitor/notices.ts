import { watch } from 'vue'
import type { ShownBubble, ShownMessage } from '@/contract/visitorLink'
import { htmlToPlain } from '@/www/modules/common/util/plainText'
import type { VisitorChat } from './visitorChat'

/** Phones show no notices of pages, and ask all the same. */
const isPossible = 'Notification' in window && matchMedia('(hover: hover)').matches

/** Asks once, when the visitor has begun to write and so has a reason to want notices. */
export function askForNotices({ view }: VisitorChat): void {
  if (isPossible && view.features?.notices && Notification.permission === 'default') {
    void Notification.requestPermission()
  }
}

/** Tells of answers that come while the visitor looks elsewhere. */
export function showNotices({ view }: VisitorChat): void {
  watch(
    () => view.unseen,
    (unseen, before) => {
      const newest = view.messages.findLast(({ side }) => side === 'company') as
        (ShownMessage & ShownBubble) | undefined
      if (unseen <= before || !newest || !isPossible || document.hasFocus()) return
      if (!view.features?.notices || Notification.permission !== 'granted') return
      const body = newest.form === 'txt' ? htmlToPlain(newest.content.content) : ''
      const notice = new Notification(newest.name, { body, tag: 'chat' })
      notice.addEventListener('click', () => {
        focus()
        notice.close()
      })
    },
  )
}
