import { accessway } from '@/contract/enums'
import { sendingFault, type MassSendContent, type SendingFault } from '@/contract/massSends'
import type { WhatsAppSender } from '@/contract/whatsApp'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { isBlocked } from '@/cloud/conversations/chat/visitors/visitors'
import type { Office } from '../../office'
import { whyRefused } from '@/cloud/channels/platformStandIn/whatsApp'
import type { Store } from '@/cloud/ground/store/store'
import { addVisitor, customerWith } from '@/cloud/conversations/chat/visitors/identity'
import { templateOf } from '../whatsApp/templates'
import { messageOf, type FilledTemplate } from './message'

/** Why somebody was left out, beside what a letter lacks and what the provider says. */
const CUSTOMER_BLOCKED = 'customerBlocked'

interface Letter extends FilledTemplate {
  sender: WhatsAppSender
  /** The provider's name for the template. */
  code: string
}

type Content = Pick<MassSendContent, 'param' | 'filename' | 'quickreply'> & { tempid: string | number }

/** What goes out, by what is stored by now of its number and its template, or why it can't. */
export function letterFor(store: Store, appid: string, content: Content): Letter | SendingFault {
  const { tempid, param: values = {}, filename, quickreply: replies = [] } = content
  const sender = accountOf(store, accessway.whatsapp, appid)
  const template = templateOf(store, Number(tempid))
  const fault = sendingFault(template, sender, values)
  return fault ?? { sender: sender!, code: template.code, template, values, filename, replies }
}

/**
 * Brings a template to the customer with a phone number; tells why it didn't get there, or nothing. A message is known
 * by its id, so that the same one never arrives twice.
 */
export function bring(office: Office, letter: Letter, phone: string, clientmsgid: string): string {
  const { store } = office
  const { sender, code } = letter
  const refusal = whyRefused(store, { appid: sender.appid, phone, code })
  if (refusal) return refusal
  const known = customerWith(office, phone, sender.appid)
  if (known && isBlocked(office, known)) return CUSTOMER_BLOCKED
  store.write(() => {
    const visitorid = known ?? newCustomer(office, phone, sender)
    reachOut(office, visitorid, { ...messageOf(letter), clientmsgid })
  })
  return ''
}

/** Goes by the name that the company has for the contact. */
function newCustomer(
  office: Office,
  phone: string,
  { appid, appname }: Pick<WhatsAppSender, 'appid' | 'appname'>,
): string {
  const contact = office.store.statement('SELECT nickname FROM whatsapp_contacts WHERE openid = ?').get(phone)
  const nickname = (contact as { nickname: string } | undefined)?.nickname || `+${phone}`
  const customer = { accessway: accessway.whatsapp, appid, appname, openid: phone, nickname }
  return addVisitor(office, customer).visitorid
}
