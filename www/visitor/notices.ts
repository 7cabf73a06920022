import { watch } from 'vue'
import type { ShownBubble } from '@/contract/visitorLink'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { breakLines, htmlToPlain } from '@/www/common/util/plainText'
import { isInvitation } from './chatView'
import type { VisitorChat } from './visitorChat'

/** Phones show no notices of pages, and ask all the same. */
const isPossible = 'Notification' in window && matchMedia('(hover: hover)').matches

/** Asks once, when the visitor has begun to write and so has a reason to want notices. */
export function askForNotices({ view }: VisitorChat): void {
  if (isPossible && view.features?.notices && Notification.permission === 'default') {
    void Notification.requestPermission()
  }
}

/** What came, in words: each line of a formatted text on its own, and what has no words by its name. */
function wordsOf(message: ShownBubble): string {
  const { getLngStr } = Visitor_MultiLang
  switch (message.form) {
    case 'txt':
      return htmlToPlain(breakLines(message.content.content))
    case 'img':
      return getLngStr('notice_picture')
    case 'video':
      return getLngStr('notice_video')
    case 'voice':
      return getLngStr('notice_voice')
    case 'file':
      return message.content.name
    case 'imgtxtlink':
    case 'appcard':
      return message.content.title
    case 'txtlist':
      return htmlToPlain(message.content.content) || message.content.list.map(({ text }) => text).join('\n')
    default:
      return ''
  }
}

/** The newest that the visitor should hear of, and whose words it is. */
export function newestNews({ messages, company, features }: VisitorChat['view']) {
  const { getLngStr } = Visitor_MultiLang
  const last = messages.at(-1)
  if (isInvitation(last)) {
    const { id, name, event } = last
    if (event === 'inviteScore') return { id, name, text: features?.rating.tip || getLngStr('rate_tip') }
    return { id, name: company, text: getLngStr('joined', name) }
  }
  const said = messages.findLast((message) => message.side === 'company')
  return said?.side === 'company' ? { id: said.id, name: said.name, text: wordsOf(said) } : undefined
}

/** Tells of answers that come while the visitor looks elsewhere. */
export function showNotices({ view }: VisitorChat): void {
  watch(
    () => newestNews(view)?.id ?? 0,
    (id, before) => {
      const newest = newestNews(view)
      if (id <= before || !view.unseen || !newest || !isPossible || document.hasFocus()) return
      if (!view.features?.notices || Notification.permission !== 'granted') return
      const notice = new Notification(newest.name, { body: newest.text, tag: 'chat' })
      notice.addEventListener('click', () => {
        focus()
        notice.close()
      })
    },
  )
}
