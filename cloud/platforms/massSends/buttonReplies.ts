import type { ButtonReply } from '@/contract/massSends'
import type { Message } from '@/contract/message'
import { extraOf } from '@/cloud/conversations/chat/messages/forVisitor'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { findMessage } from '@/cloud/conversations/chat/messages/messages'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import type { Office } from '../../office'

export function sentTemplate(office: Office, visitorid: string, msgid: string) {
  const sent = findMessage(office, visitorid, msgid)
  const { buttons = [], template } = sent ? extraOf(sent.content) : {}
  return { buttons, template }
}

/** The message by which a button was pressed names the template and the button's place. */
const PRESSED = /^pressed-(\d+)-(\d+)$/

export const isTemplateButton = ({ clientmsgid }: Pick<Message, 'clientmsgid'>): boolean =>
  PRESSED.test(clientmsgid)

/** The reply that the pressed button brings, so that nobody else gives one. From an unbound number none goes out. */
export function buttonReply(
  office: Office,
  session: LiveSession,
  { clientmsgid }: Pick<Message, 'clientmsgid'>,
): ButtonReply | undefined {
  const [, msgid = '', place] = PRESSED.exec(clientmsgid) ?? []
  if (!msgid || isExpired(office, session)) return undefined
  return sentTemplate(office, session.visitorid, msgid).template?.replies[Number(place)]
}
