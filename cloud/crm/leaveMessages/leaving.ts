/*
 * Turns a form that a visitor has filled in into one message of the conversation. The form is read
 * again from the settings, and what the visitor sent is checked against it before anything is
 * stored. Then the conversation is marked as unserved unless an agent has it, the customer is
 * updated, and the message is added last, so that recording finds the conversation in the right
 * state.
 */
import { statSync } from 'node:fs'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import { LARGEST_PICTURE } from '@/contract/leaveRules'
import type { Answered, Message } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { standsAsPicture } from '@/contract/standsAsPicture'
import type { SentBody } from '@/contract/visitorRequests'
import { leaveUnserved } from '@/cloud/conversations/chat/acts/request'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { addMessage, contentText, findMessage } from '@/cloud/conversations/chat/messages/messages'
import { currentSession } from '@/cloud/conversations/chat/visitors/visits'
import { learnOfCustomer } from '../customers/learning'
import { pictureContent } from '@/cloud/ground/files/pictures'
import type { Office } from '../../office'
import { maskWords } from '@/cloud/conversations/sensitiveWords/filter'
import { companyOf } from '@/cloud/company/profile/shown'
import { answered, visitorText } from '@/cloud/language/languages/visitorTexts'
import { noteSent } from '@/cloud/ground/files/unsentFiles'
import { toldIn } from '../visitorForms/told'
import { readForm } from './form'
import { isUnserved } from './recording'

type FilledIn = Extract<SentBody, { form: 'leaveform' }>

/** A visitor has filled in the form. Whoever is served by then has it in the conversation. */
export function leaveForm(
  office: Office,
  visitorid: string,
  filledIn: FilledIn,
  clientmsgid: string,
): Message {
  return office.store.write(() => {
    // Sending the same clientmsgid twice gives the message stored the first time. This stands
    // before the checks, so a repeated request succeeds even if the visitor was blocked or the
    // form changed in between.
    const known = findMessage(office, visitorid, clientmsgid)
    if (known) return known
    const session = currentSession(office, visitorid)
    if (session.isblack) throw new ServiceError('block_error')
    const { fields, pictures: takesPictures } = readForm(office)
    if (!takesPictures && filledIn.pictures.length) throw new ServiceError('param_error')
    const told = toldIn(office.store, session, fields, filledIn.told)
    const isServed = session.status === visitorStatus.chat || session.status === visitorStatus.wait
    // keepUnserved takes only messages of unserved conversations, so this has to come before
    // addMessage. Somebody who chats or waits in the queue is left there.
    if (!isServed && !isUnserved(session)) leaveUnserved(office, session)
    learnOfCustomer(office, visitorid, Object.fromEntries(told.map(({ key, value }) => [key, value])))
    // The visitor's own text has to stay the last row: digestOfLeft shows that one in lists.
    const rows: Answered[] = [
      ...told.map((row) => answered(row, row.value)),
      {
        title: visitorText('leave_text', companyOf(office).language),
        value: masked(office, session, filledIn.text),
        field: 'text',
      },
    ]
    // One picture that fails refuses the whole form, before the message is added.
    const images = filledIn.pictures.map((file) => pictureOf(office, file))
    const content = contentText('leaveform', {
      content: JSON.stringify(rows),
      images: images.length ? JSON.stringify(images) : '',
    })
    // Only an operator of type 0 is named as receiver; with any other it is 0.
    const receiver = session.currentoperatortype === 0 ? session.currentoperatorid : 0
    const contenttype = contentType.leaveform
    return addMessage(office, session, {
      msgtype: msgType.visitormsg,
      contenttype,
      content,
      clientmsgid,
      receiver,
    })
  })
}

const masked = ({ store }: Office, { accessway }: LiveSession, text: string) =>
  maskWords(store, 'visitor', accessway, text)

function pictureOf(office: Office, file: string): { url: string; thumburl: string } {
  const path = office.files.path(file)
  // An unknown path, a missing file and an empty one all end up falsy here, so the next line
  // refuses them together.
  const length = path && statSync(path, { throwIfNoEntry: false })?.size
  if (!length || length > LARGEST_PICTURE || !standsAsPicture(file)) throw new ServiceError('param_error')
  noteSent(office, file)
  return pictureContent(office.files, office.address, file)
}
