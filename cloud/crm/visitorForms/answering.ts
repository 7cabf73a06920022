/*
 * Takes in what a visitor answers before a conversation: the fields of the form, or the choice
 * that names a group or agent. Both check against what `askedForm` and `askedQuestion` would still
 * ask now, and what they store makes those two stop asking.
 */
import { contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { languageCoded, textFor } from '@/contract/visitorLanguages'
import type { SentBody } from '@/contract/visitorRequests'
import { addEvent, addMessage, contentText, findMessage } from '@/cloud/conversations/chat/messages/messages'
import { currentSession } from '@/cloud/conversations/chat/visitors/visits'
import { learnOfCustomer } from '../customers/learning'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { answered } from '@/cloud/language/languages/visitorTexts'
import { askedForm, askedQuestion } from './asking'
import { toldIn } from './told'

type FilledIn = Extract<SentBody, { form: 'form' }>

/** A visitor has told what the company wants to know first. It doesn't begin the conversation yet. */
export function fillIn(office: Office, visitorid: string, { told }: FilledIn, clientmsgid: string): Message {
  return office.store.write(() => {
    // Has to come before `askedForm`: once the form is stored nothing is asked any more, so a
    // repeated send would end in form_error instead of getting its message back.
    const known = findMessage(office, visitorid, clientmsgid)
    if (known) return known
    const session = currentSession(office, visitorid)
    if (session.isblack) throw new ServiceError('block_error')
    const form = askedForm(office, session)
    if (!form) throw new ServiceError('form_error')
    // Throws on a value that doesn't fit, before the customer or the conversation is touched.
    const rows = toldIn(office.store, session, form.fields, told)
    learnOfCustomer(office, visitorid, Object.fromEntries(rows.map(({ key, value }) => [key, value])))
    // `askedForm` looks for a message of just this type and content type to tell that the form is
    // done.
    return addMessage(office, session, {
      msgtype: msgType.collectmsg,
      contenttype: contentType.form,
      content: contentText('form', {
        content: JSON.stringify(rows.map((row) => answered(row, row.value))),
      }),
      clientmsgid,
    })
  })
}

/** A visitor has chosen an answer, as a page in this language showed it: whoever stands behind it gets the conversation. */
export function chooseAnswer(office: Office, visitorid: string, answer: string, lng: string): void {
  const { store, chat } = office
  const session = currentSession(office, visitorid)
  // An answer that comes too late or matches no label is ignored without an error.
  if (!askedQuestion(office, session)) return
  const language = languageCoded(lng)
  const { items } = readSetting(store, 'callotform')!
  // Labels are compared as the page showed them, so the language must be the page's; of two equal
  // labels the first wins.
  const chosen = items.find(({ label }) => textFor(label, language) === answer)
  if (!chosen) return
  store.write(() => {
    chat.live.changeSession(session, { wantedoid: chosen.oid, wantedgid: chosen.gid })
    addEvent(office, session, 'formmenuclick', { content: answer })
  })
}
