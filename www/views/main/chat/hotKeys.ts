import { headerButtons } from './header/headerSection'
import { aroundOpen, findItem, listed } from './list/items'
import { foundItems } from './list/search'
import { openChat } from './openChat'
import { selectVisitor, stepTo } from './opening'
import { searchPage } from './search/searchPage'
import { closeChat } from './sending/actions'
import { scrolling } from './stream/scrolling'

/** Opens the next item that the list shows above or below the open conversation. */
function step(way: 'above' | 'below'): void {
  const around = openChat.current && aroundOpen()
  if (!around) return
  const found = new Set(foundItems())
  const above = around.above.findLast((item) => found.has(item))
  const below = around.below.find((item) => found.has(item))
  // From a conversation that has left the list there is always a way on.
  const rest = findItem(openChat.selected) ? undefined : (above ?? below)
  const next = (way === 'above' ? above : below) ?? rest
  if (next) stepTo(next.visitorid)
}

export const hotKey_PreviousChat = (): void => step('above')
export const hotKey_NextChat = (): void => step('below')

/** Opens the lowest conversation with unread messages, which has waited longest. */
export function hotKey_UnreadSwitch(): void {
  if (!openChat.current || !findItem(openChat.selected)) return
  const waiting = listed.value.findLast(({ session }) => session.unread > 0)
  if (waiting) selectVisitor(waiting.visitorid)
}

/** The key works on every screen, but what it ends must be seen. */
export function hotKey_EndChat(): void {
  if (scrolling.isShown && headerButtons.value.end) closeChat()
}

export const hotKey_Search = (): void => void searchPage.show()
