import { contentType } from '@/contract/enums'
import type { ButtonReply } from '@/contract/massSends'
import type { Message } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { ServiceError } from '@/contract/serviceError'
import { send } from '../autoReplies/replying'
import { findMessage } from '@/cloud/conversations/chat/messages/messages'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import type { Office } from '../../office'
import { buttonReply, sentTemplate } from './buttonReplies'

const toMessage = ({ type, content }: ButtonReply) =>
  type === 0
    ? { contenttype: contentType.txt, content: JSON.stringify({ content: plainAsMarkup(content) }) }
    : { contenttype: contentType.img, content: JSON.stringify({ url: content, thumburl: content }) }

/** A customer presses a button of a template: that says its text, and brings its reply once. */
export function pressButton(office: Office, visitorid: string, msgid: number, place: number): Message {
  const { buttons, template } = sentTemplate(office, visitorid, String(msgid))
  const button = template && buttons[place]
  if (!button) throw new ServiceError('param_error')
  const clientmsgid = `pressed-${msgid}-${place}`
  return office.store.write(() => {
    const known = findMessage(office, visitorid, clientmsgid)
    if (known) return known
    const content = JSON.stringify({ content: button.title })
    const stored = visitorWrites(office, visitorid, { contenttype: contentType.txt, content, clientmsgid })
    const session = office.chat.live.get(visitorid)!
    const reply = buttonReply(office, session, stored)
    if (reply) send(office, session, [toMessage(reply)])
    return stored
  })
}
