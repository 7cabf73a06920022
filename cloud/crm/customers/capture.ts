import { contactsIn } from '@/contract/contacts'
import { contentType, msgType } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { correctionIn, isOtherNumber } from '@/cloud/language/words/correcting'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'
import { agent, SERVICE } from '@/cloud/conversations/chat/acts/by'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { toldBy, type Told } from './contacts'
import { learnOfCustomer } from './learning'
import { recordLead } from './leads'
import { keepAsCustomer } from './records'

/** What visitors fill in so that the company can reach them. */
const forms: readonly number[] = [contentType.form, contentType.dymsgcard, contentType.leaveform]
const contacts = ['phone', 'email', 'qq', 'weixin']

type Written = Pick<Message, 'content'> & { contenttype: number }

/** Keeps what a visitor tells of themselves in a message; who gives a way to be reached is a lead. */
export function catchLead(office: Office, { visitorid, receiver, ...written }: EventTypes['writes']): void {
  const told = toldBy(office.store, written.contenttype, written.content)
  const isForm = forms.includes(written.contenttype)
  const contact = contacts.find((field) => told[field])
  if (!isForm && !contact) return
  const { before, corrected } = correctedBy(office, visitorid, written)
  office.store.write(() => {
    keepAsCustomer(office, visitorid, SERVICE)
    recordLead(office, agent(Number(receiver)), { visitorid, field: isForm ? '' : contact! })
    learnOfCustomer(office, visitorid, { ...told, ...corrected }, before)
  })
}

const TOLD = `SELECT contenttype, content FROM messages
  WHERE sessionid IN (?, ?) AND msgtype IN (${msgType.visitormsg}, ${msgType.collectmsg}) ORDER BY id`

/**
 * What visitors told who now take it back, and what they tell instead: of "not 138…, but 139…" the second. They mean what they told
 * last, unless they name their own number and that was another one's.
 */
function correctedBy(
  { store, chat }: Office,
  visitorid: string,
  { contenttype, content }: Written,
): { before?: readonly Told[]; corrected?: Told } {
  const session = chat.live.get(visitorid)
  if (!session || contenttype !== contentType.txt) return {}
  const { content: text } = JSON.parse(content) as MessageContents['txt']
  if (!isOtherNumber(text)) return {}
  const earlier = store.statement(TOLD).all(session.sessionid, session.lastsid) as Written[]
  const told = earlier.map((one) => toldBy(store, one.contenttype, one.content))
  const last = earlier.findLast((_one, place) => Object.keys(told[place]!).length)
  const about = smallTalkIn(text) === 'contact' && correctionIn(text)?.about
  const before = about && !last?.content.includes(about) ? told : [Object.assign({}, ...told) as Told]
  const news = contactsIn(text).filter(
    ({ kind, value }) => before.some((one) => one[kind]) && before.every((one) => one[kind] !== value),
  )
  return { before, corrected: Object.fromEntries(news.map(({ kind, value }) => [kind, value])) }
}
