import { maininit } from '../../maininit'
import { findItem } from '../list/items'
import { chooseList } from '../list/reload'
import { goToVisitorChat, goToVisitorChatWithMessage } from '../opening'

/** Opens any live conversation, also one that the active list doesn't hold, at a message where one is given. */
export async function jumpTo(visitorid: string, msgid?: string): Promise<void> {
  if (!findItem(visitorid)) await chooseList('allChat')
  if (!msgid) return goToVisitorChat(visitorid)
  goToVisitorChatWithMessage(visitorid, msgid)
  await maininit.open('chat')
}
