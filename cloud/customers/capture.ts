import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { agent, SERVICE } from '../chat/acts/by'
import type { LiveSession } from '../chat/liveSessions'
import { changeVisitor } from '../chat/visitors'
import type { Office } from '../office'
import { leadOwner } from './allot'
import { toldBy } from './contacts'
import { recordLead } from './leads'
import { announceCustomer, keepAsCustomer, setOwner } from './records'

/** What visitors fill in so that the company can reach them. */
const forms: readonly number[] = [contentType.form, contentType.dymsgcard, contentType.leaveform]
const contacts = ['phone', 'email', 'qq', 'weixin']

/**
 * Keeps what a visitor tells of themselves in their customer record, where it fills what was unknown. Who gives a way to
 * be reached is a lead, and goes to an agent unless they have one.
 */
export function catchLead(
  office: Office,
  session: LiveSession,
  { contenttype, content, receiver }: Pick<Message, 'contenttype' | 'content' | 'receiver'>,
): void {
  const { store, events } = office
  const { visitorid, remark } = session
  const told = toldBy(store, contenttype, content)
  const isForm = forms.includes(contenttype)
  const contact = contacts.find((field) => told[field])
  if (!isForm && !contact) return

  store.write(() => {
    const customer = keepAsCustomer(office, visitorid, SERVICE)
    const added = Object.entries(told).filter(([field]) =>
      field === 'name' ? !remark : !customer[field as 'phone'],
    )
    for (const [field, value] of added) {
      if (field === 'name') changeVisitor(office, visitorid, { remark: value })
      else store.statement(`UPDATE customers SET ${field} = ? WHERE visitorid = ?`).run(value, visitorid)
    }
    recordLead(office, agent(Number(receiver)), { visitorid, field: isForm ? '' : contact! })
    if (!customer.owneroid) setOwner(office, visitorid, SERVICE, leadOwner(office, session))
    if (!added.length) return
    events.tell('customerChanged', { visitorid, by: SERVICE, fields: added.map(([field]) => field) })
    announceCustomer(office, visitorid)
  })
}
