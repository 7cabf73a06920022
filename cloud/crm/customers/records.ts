import type { Customer, CustomerChange } from '@/contract/customer'
import { ServiceError } from '@/contract/serviceError'
import { lastAgentOf } from '@/cloud/conversations/chat/visitors/acquainted'
import { agent, agentOf, type By } from '@/cloud/conversations/chat/acts/by'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { changeVisitor, demandVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { recordFact } from '@/cloud/company/facts'
import type { Desk, Office } from '../../office'
import { newIdAt } from '@/cloud/ground/store/timeIds'
import { canOwn } from './access'
import { canHold } from './fields'
import { recordLead } from './leads'
import type { CustomerTable } from './schema'

const contacts = ['phone', 'email', 'qq', 'weixin'] as const

export const findCustomer = (
  { store }: Pick<Office, 'store'>,
  visitorid: string,
): CustomerTable | undefined =>
  store.statement('SELECT * FROM customers WHERE visitorid = ?').get(visitorid) as CustomerTable | undefined

/** The visitor's record with a value for each field; who is no customer yet has one of empty values. */
export function customerRecord(office: Pick<Office, 'store'>, visitorid: string): Customer {
  const visitor = office.store
    .statement('SELECT sessionid, tagids, remark, nickname FROM visitors WHERE visitorid = ?')
    .get(visitorid) as Pick<VisitorTable, 'sessionid' | 'tagids' | 'remark' | 'nickname'> | undefined
  if (!visitor) throw new ServiceError('visitorid_invalid')
  const { sessionid, tagids, remark: name, nickname } = visitor
  return { ...findCustomer(office, visitorid), visitorid, sessionid, tagids, name: name || nickname }
}

export function saveCustomer(desk: Desk, change: CustomerChange): void {
  const { visitorid, customerid, before, fields } = change
  demandVisitor(desk, visitorid)
  const known = customerRecord(desk, visitorid)
  if (customerid !== undefined && String(known.id) !== customerid) throw new ServiceError('visitorid_invalid')
  for (const [key, value] of Object.entries(fields)) {
    const now = String(known[key] ?? '')
    if (before !== undefined && now !== before && now !== value)
      throw new ServiceError('outdated_error', { now })
  }
  changeCustomer(desk, agent(desk.agent.id), change)
}

/** Saves changed fields, for anyone, and shows them in every window that has the visitor. */
export function changeCustomer(
  office: Office,
  by: By,
  { visitorid, fields }: Pick<CustomerChange, 'visitorid' | 'fields'>,
): void {
  const { store, events } = office
  const changes = Object.entries(fields)
  const known = findCustomer(office, visitorid)
  if (!changes.every(([key, value]) => canHold(store, key, value, known?.[key as 'field1'])))
    throw new ServiceError('data_error')
  store.write(() => {
    const before = keepAsCustomer(office, visitorid, by)
    for (const [key, value] of changes) {
      if (key === 'name') changeVisitor(office, visitorid, { remark: value })
      else store.statement(`UPDATE customers SET ${key} = ? WHERE visitorid = ?`).run(value, visitorid)
    }
    const contact = changes.find(([key, value]) => value && contacts.includes(key as 'phone'))?.[0]
    const hadContact = contacts.some((key) => before[key])
    if (contact && !hadContact) recordLead(office, by, { visitorid, field: contact }, agentOf(by) > 0)
    events.tell('customerChanged', { visitorid, by, fields: changes.map(([key]) => key) })
    announceCustomer(office, visitorid)
  })
}

/**
 * Makes a visitor a customer. If an agent did it, they belong to whoever serves them or did so last, who may be a colleague, else to
 * that agent. Where it happened by itself they are `serving`'s; leads name nobody, as the company's rules share them out. An existing
 * record stays as it is.
 */
export function keepAsCustomer(office: Office, visitorid: string, by: By, serving = 0): CustomerTable {
  const { store, clock, events } = office
  const known = findCustomer(office, visitorid)
  if (known) return known
  const createtime = clock.now().getTime()
  const agentid = agentOf(by) ? (lastAgentOf(store, visitorid) ?? agentOf(by)) : serving
  const owneroid = agentid && canOwn(store, agentid) ? agentid : 0
  store
    .statement('INSERT INTO customers (id, visitorid, owneroid, createtime) VALUES (?, ?, ?, ?)')
    .run(newIdAt(store, 'customers', createtime), visitorid, owneroid, createtime)
  recordFact(office, 'new_customers', agentOf(by), { visitorid })
  events.tell('customerAdded', { visitorid, by })
  return findCustomer(office, visitorid)!
}

/** Gives an existing customer to an agent, or with 0 into the public pool. */
export function setOwner(office: Office, visitorid: string, by: By, owneroid: number): void {
  const { store, events } = office
  const set = store.statement('UPDATE customers SET owneroid = ? WHERE visitorid = ? AND owneroid <> ?')
  store.write(() => {
    if (!set.run(owneroid, visitorid, owneroid).changes) return
    events.tell('customerChanged', { visitorid, by, fields: ['owneroid'] })
    announceCustomer(office, visitorid)
  })
}

/** Deletes the record; the conversations stay. */
export function deleteCustomer(office: Office, visitorid: string, by: By): void {
  const { store, events } = office
  store.write(() => {
    if (!store.statement('DELETE FROM customers WHERE visitorid = ?').run(visitorid).changes) return
    changeVisitor(office, visitorid, { remark: '', tagids: '' })
    events.tell('customerDeleted', { visitorid, by })
    announceCustomer(office, visitorid)
  })
}

/** Windows that show the visitor's conversation get the new record; all others are told to read it again. */
export function announceCustomer(office: Office, visitorid: string): void {
  office.hub.toEveryone('JSMain.customersChanged', [visitorid])
  const session = office.chat.live.get(visitorid)
  if (!session) return
  const data = customerRecord(office, visitorid)
  office.chat.sync.push(session, 'JSChat.updateCRMInfo', { visitorid, code: 0, data })
}

/** After a change of any number of customers every window reads again whom it shows. */
export const announceCustomers = ({ hub }: Office): void => hub.toEveryone('JSMain.customersChanged', [])
