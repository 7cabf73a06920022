import { headerButtons } from './header/headerSection'
import { findItem, listed } from './list/items'
import { openChat } from './openChat'
import { selectVisitor } from './opening'
import { searchPage } from './search/searchPage'
import { closeChat } from './sending/actions'

/** Opens the item that stands a number of places below the chosen one. */
function step(places: 1 | -1): void {
  if (!openChat.current || !findItem(openChat.selected)) return
  const items = listed.value
  const index = items.findIndex(({ visitorid }) => visitorid === openChat.selected)
  const next = items[index + places]
  if (next) selectVisitor(next.visitorid)
}

export const hotKey_PreviousChat = (): void => step(-1)
export const hotKey_NextChat = (): void => step(1)

/** Opens the lowest conversation with unread messages, which has waited longest. */
export function hotKey_UnreadSwitch(): void {
  if (!openChat.current || !findItem(openChat.selected)) return
  const waiting = listed.value.findLast(({ session }) => session.unread > 0)
  if (waiting) selectVisitor(waiting.visitorid)
}

export function hotKey_EndChat(): void {
  if (headerButtons.value.end) closeChat()
}

export const hotKey_Search = (): void => void searchPage.show()
