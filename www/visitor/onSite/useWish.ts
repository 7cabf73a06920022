import { watch } from 'vue'
import type { VisitorChat } from '../visitorChat'
import { site } from './site'

interface Places {
  /** What is asked first comes first: the text waits in the text box. */
  draft(text: string): void
  /** Nobody is there. */
  leave(text: string): void
}

/** Says what the visitor has written into the card of a campaign, as soon as that can be said. */
export function useWish(chat: VisitorChat, { draft, leave }: Places): void {
  const { view } = chat
  const take = () => {
    const { wish } = site
    site.wish = ''
    if (view.state.leave) leave(wish)
    else if (view.state.form) draft(wish)
    else chat.write(wish)
  }
  const isReady = () => view.connection === 'open' && !view.closed
  const stop = watch(isReady, (ready) => ready && site.wish && take())
  if (!site.wish) stop()
}
