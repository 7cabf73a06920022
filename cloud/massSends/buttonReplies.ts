import type { Message } from '@/contract/message'
import { extraOf } from '../chat/forVisitor'
import { findMessage } from '../chat/messages'
import type { Office } from '../office'

export function sentTemplate(office: Office, visitorid: string, msgid: string) {
  const sent = findMessage(office, visitorid, msgid)
  const { buttons = [], template } = sent ? extraOf(sent.content) : {}
  return { buttons, template }
}

/** The message by which a button was pressed names the template and the button's place. */
const PRESSED = /^pressed-(\d+)-(\d+)$/

/** Whether a message pressed a button that has its own reply, so that nobody else gives one. */
export function hasButtonReply(office: Office, visitorid: string, { clientmsgid }: Message): boolean {
  const [, msgid = '', place] = PRESSED.exec(clientmsgid) ?? []
  return !!msgid && sentTemplate(office, visitorid, msgid).template?.replies[Number(place)] !== undefined
}
