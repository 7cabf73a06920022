import { accessway } from '@/contract/enums'
import type { WhatsAppSender } from '@/contract/whatsApp'
import { reachOut } from '../chat/acts/reachOut'
import type { Office } from '../office'
import { customerWith } from '../platforms/customer'
import { whyRefused } from '../platforms/whatsApp'
import { addVisitor } from '../visitor/identity'
import { isFilled, messageOf, type FilledTemplate } from './message'

interface Letter extends FilledTemplate {
  sender: Pick<WhatsAppSender, 'appid' | 'appname'>
  /** The provider's name for the template. */
  code: string
}

/**
 * Brings a template to the customer with a phone number; tells why it didn't get there, or nothing. A message is known
 * by its id, so that the same one never arrives twice.
 */
export function bring(office: Office, letter: Letter, phone: string, clientmsgid: string): string {
  const { store } = office
  const { sender, code } = letter
  if (!isFilled(letter)) return 'A variable has no value.'
  const refusal = whyRefused(store, { appid: sender.appid, phone, code })
  if (refusal) return refusal
  store.write(() => {
    const visitorid = customerWith(office, phone, sender.appid) ?? newCustomer(office, phone, sender)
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
