import { accessway, contentType, msgType } from '@/contract/enums'
import { replyMessages } from '../autoReplies/contents'
import { leading } from '../autoReplies/inForce'
import { send } from '../autoReplies/replying'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import type { Office } from '../../office'
import { menuItems } from './menus'

const { mp } = accessway

/**
 * Answers a follower who pressed a button of the menu, of which WeChat tells the key. One that has only deleted articles to send
 * says its name, so that whoever answers texts sees to the follower.
 */
export function answerPressed(office: Office, { visitorid, message }: ChatEvents['message']): void {
  const { store, chat } = office
  const session = message.msgtype === msgType.menuclick ? chat.live.get(visitorid) : undefined
  if (session?.accessway !== mp || session.isblack || !accountOf(store, mp, session.appid)) return
  const { content: key } = JSON.parse(message.content) as { content: string }
  const pressed = menuItems(store, session.appid).find(({ keystr }) => keystr && keystr === key)
  if (!pressed?.content) return
  const messages = replyMessages(mp, pressed.content)
  if (!messages.length || leading(office, messages).length)
    return send(office, session, messages, { random: pressed.replytype === '1' })
  visitorWrites(office, visitorid, {
    contenttype: contentType.txt,
    content: JSON.stringify({ content: pressed.name }),
    clientmsgid: `menu-${message.seqid}`,
  })
}
