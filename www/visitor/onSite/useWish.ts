import { watch } from 'vue'
import { keptInTab } from '../keptInTab'
import type { VisitorChat } from '../visitorChat'
import { site, type Wish } from './site'

interface Places {
  /** Not sent yet: the text waits in the text box. */
  draft(text: string): void
  /** Nobody is there. */
  leave(text: string): void
}

/**
 * Says what the visitor has sent from the card of a campaign as soon as that can be said: where the company asks for something
 * first, once they have told it, be it on another page. Tells whether there is anything to say.
 */
export function useWish(chat: VisitorChat, { draft, leave }: Places): boolean {
  const { view } = chat
  const wish = keptInTab<Wish | null>('wish', null)
  wish.value = site.wish ?? wish.value
  site.wish = undefined
  if (!wish.value) return false
  const mustTell = () => wish.value?.isSent && view.state.form && !view.state.leave
  const stop = watch(
    () => view.connection === 'open' && !view.closed && !mustTell(),
    (isReady) => {
      if (!isReady || !wish.value) return
      const { text, isSent } = wish.value
      wish.value = null
      stop()
      if (view.state.leave) leave(text)
      else if (isSent) chat.write(text)
      else draft(text)
    },
  )
  return true
}
