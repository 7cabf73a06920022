/*
 * Turns the press of a postback button into a message from the fan. The request names only the
 * message and the place of the button; what is said comes from the payload stored with the message
 * that was sent.
 */
import type { Message } from '@/contract/message'
import { contentKind } from '@/contract/messenger'
import { buttonReply } from '@/contract/messengerTemplates'
import { ServiceError } from '@/contract/serviceError'
import { extraOf } from '@/cloud/conversations/chat/messages/forVisitor'
import { findMessage } from '@/cloud/conversations/chat/messages/messages'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import type { Office } from '../../office'
import { messageOf } from './messages'

/** A fan presses a button that says something to the company; all others act on the fan's own phone. */
export function pressChoice(
  office: Office,
  visitorid: string,
  { message, button: place }: { message: number; button: number },
  clientmsgid: string,
): Message {
  const sent = findMessage(office, visitorid, String(message))
  // Places count from 0. An unknown message, one without buttons and a place past the last button
  // all leave this undefined, and the check below turns them away.
  const button = sent && extraOf(sent.content).fbbuttons?.[place]?.button
  if (button?.type !== 'postback') throw new ServiceError('param_error')
  const said = buttonReply.parse(button.payload)
  // Text is a string already; the content of other kinds is an object and has to become JSON text
  // for messageOf.
  const content = said.contenttype === contentKind.text ? said.content : JSON.stringify(said.content)
  return visitorWrites(office, visitorid, { ...messageOf(said.contenttype, content), clientmsgid })
}
