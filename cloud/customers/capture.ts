import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { agent, SERVICE } from '../chat/acts/by'
import type { Office } from '../office'
import { toldBy } from './contacts'
import { learnOfCustomer } from './learning'
import { recordLead } from './leads'
import { keepAsCustomer } from './records'

/** What visitors fill in so that the company can reach them. */
const forms: readonly number[] = [contentType.form, contentType.dymsgcard, contentType.leaveform]
const contacts = ['phone', 'email', 'qq', 'weixin']

/** Keeps what a visitor tells of themselves in a message; who gives a way to be reached is a lead. */
export function catchLead(
  office: Office,
  visitorid: string,
  { contenttype, content, receiver }: Pick<Message, 'content' | 'receiver'> & { contenttype: number },
): void {
  const told = toldBy(office.store, contenttype, content)
  const isForm = forms.includes(contenttype)
  const contact = contacts.find((field) => told[field])
  if (!isForm && !contact) return
  office.store.write(() => {
    keepAsCustomer(office, visitorid, SERVICE)
    recordLead(office, agent(Number(receiver)), { visitorid, field: isForm ? '' : contact! })
    learnOfCustomer(office, visitorid, told)
  })
}
