import { watch } from 'vue'
import type { VisitorChat } from '../visitorChat'
import { site } from './site'

interface Places {
  /** Not sent yet, or something is asked first: the text waits in the text box. */
  draft(text: string): void
  /** Nobody is there. */
  leave(text: string): void
}

/** Says what the visitor has sent from the card of a campaign, as soon as that can be said; the rest they finish here. */
export function useWish(chat: VisitorChat, { draft, leave }: Places): void {
  const { view } = chat
  const take = () => {
    const { text, isSent } = site.wish!
    site.wish = undefined
    if (view.state.leave) leave(text)
    else if (view.state.form || !isSent) draft(text)
    else chat.write(text)
  }
  const isReady = () => view.connection === 'open' && !view.closed
  const stop = watch(isReady, (ready) => ready && site.wish && take())
  if (!site.wish) stop()
}
