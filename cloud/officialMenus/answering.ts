/*
 * Replies to a press on a menu button with the content stored for that button. Anything that
 * doesn't lead to such content ends quietly without a reply.
 */
import { accessway, msgType } from '@/contract/enums'
import { replyMessages } from '../autoReplies/contents'
import { send } from '../autoReplies/replying'
import { accountOf } from '../channels/accounts'
import type { ChatEvents } from '../chat/events'
import type { Office } from '../office'
import { menuItems } from './menus'

const { mp } = accessway

/** Answers a follower who pressed a button of the menu, of which WeChat tells the key. */
export function answerPressed(office: Office, { visitorid, message }: ChatEvents['message']): void {
  const { store, chat } = office
  const session = message.msgtype === msgType.menuclick ? chat.live.get(visitorid) : undefined
  // Also ends here for other messages, whose session is undefined, for blocked followers, and for
  // accounts no longer bound.
  if (session?.accessway !== mp || session.isblack || !accountOf(store, mp, session.appid)) return
  const { content: key } = JSON.parse(message.content) as { content: string }
  // Items without a key are passed over, so an empty key in the message can't match one of them.
  const pressed = menuItems(store, session.appid).find(({ keystr }) => keystr && keystr === key)
  if (!pressed?.content) return
  send(office, session, replyMessages(mp, pressed.content), { random: pressed.replytype === '1' })
}
