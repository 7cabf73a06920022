/*
 * Finds, loads and adds customers for whoever fills in a work order. The search joins two sources,
 * the text index over name, phone and remark, and the visitors who write from the number sought,
 * and limits both to the owners open to the agent. Adding makes a visitor without a channel first
 * and then the customer record that belongs to it, in one write.
 */
import type { z } from 'zod'
import type { Customer } from '@/contract/customer'
import { canBeCalled, soughtNumbers } from '@/contract/customerValues'
import { ServiceError } from '@/contract/serviceError'
import type { FoundCustomer, FoundCustomers } from '@/contract/workOrders'
import type { customerSearch, newCustomer } from '@/contract/workOrderRequests'
import { soughtName } from '@/contract/unnamed'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { ownNumber, writersFrom } from '@/cloud/conversations/chat/visitors/ownNumber'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { demandVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { ownersFor, readerOf } from '../customers/access'
import { recordLead } from '../customers/leads'
import { changeCustomer, customerRecord } from '../customers/records'
import { customersWith } from '../customers/words'
import type { Desk } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/**
 * The LEFT JOIN keeps visitors without a session; their page, search key and scene are null.
 */
const FACTS = `SELECT v.accessway, v.nickname, v.avatar, v.appname, v.appkind, v.apptype, v.openid, s.pagerefer, s.searchkey, s.scene
  FROM visitors v LEFT JOIN sessions s ON s.sessionid = v.sessionid WHERE v.visitorid = ?`

/** The record of a customer, with the channel and the way they came by. */
export function loadCustomer(desk: Desk, visitorid: string): Customer {
  // Has to come first: the row read next is used without a check of its own.
  demandVisitor(desk, visitorid)
  const facts = desk.store.statement(FACTS).get(visitorid) as Pick<VisitorTable, 'accessway' | 'openid'>
  // Later parts win where names coincide, so the customer's record goes before the bare facts of
  // the visit.
  return { ...facts, ...ownNumber(desk.store, facts), ...customerRecord(desk, visitorid) }
}

/** What no text of the index holds. */
const NOBODY = '""'

/** Customers open to the agent whose name, phone number or remark holds the words, or who write from that number, the newest first. */
export function findCustomers(desk: Desk, wanted: z.output<typeof customerSearch>): FoundCustomers {
  const { store } = desk
  const { page, size, content } = wanted
  // Each form of the words becomes a bracketed expression of its own, joined by OR; those that
  // yield none drop out.
  const match = [soughtName(content).trim(), ...soughtNumbers(content).slice(1)]
    .flatMap((words) => customersWith(store, '{name phone remark}', words) ?? [])
    .map((found) => `(${found})`)
    .join(' OR ')
  const writers = writersFrom(store, content)
  // With nothing to look for the answer is empty, without a query.
  if (!match && !writers.length) return { customers: [], count: 0, size, page }
  // No owners means no limit, while a list narrows the page and the count alike, since both use
  // the same clause.
  const owners = ownersFor(readerOf(desk))
  const found = `FROM customers WHERE (
      id IN (SELECT rowid FROM customer_search WHERE customer_search MATCH @match)
      OR visitorid IN (SELECT value FROM json_each(@writers))
    ) ${owners ? `AND owneroid IN (${owners.join(', ')})` : ''}`
  const sought = { match: match || NOBODY, writers: JSON.stringify(writers) }
  // Pages count from 1: page 3 at size 20 skips 40 rows.
  const customers = store
    .statement(`SELECT visitorid, name, phone, owneroid ${found} ORDER BY id DESC LIMIT @size OFFSET @from`)
    .all({ ...sought, size, from: (page - 1) * size }) as FoundCustomer[]
  const count = store.statement(`SELECT count(*) ${found}`).pluck().get(sought) as number
  return { customers, count, size, page }
}

/** Keeps somebody as a customer who has never written: they have a record, and no channel. */
export function addCustomer(desk: Desk, given: z.output<typeof newCustomer>): void {
  const { store, clock } = desk
  const { visitorid, phone } = given
  if (phone && !canBeCalled(String(phone))) throw new ServiceError('data_error')
  const known = readSetting(store, 'customerfields').map(({ field }) => field)
  // Only fields the company has set up are kept, as text and without the empty ones. The phone
  // number is left out here because it is written separately below.
  const fields = Object.entries(given).flatMap(([field, value]) =>
    known.includes(field) && field !== 'phone' && value !== '' ? [[field, String(value)] as const] : [],
  )
  const by = agent(desk.agent.id)
  store.write(() => {
    const visitor = { visitorid, firstvisittime: clock.now().getTime() } as VisitorTable
    const added = store.query.insertInto('visitors').values(visitor)
    // A `visitorid` already taken changes no row. Stopping here keeps the new entries from landing
    // on the record of somebody who exists.
    if (!store.run(added.onConflict((on) => on.doNothing())).changes)
      throw new ServiceError('visitorid_invalid')
    changeCustomer(desk, by, { visitorid, fields: Object.fromEntries(fields) })
    if (!phone) return
    // Needs the customer's row to be there, so it follows `changeCustomer`; an UPDATE without a
    // row would lose the number silently.
    store.statement('UPDATE customers SET phone = ? WHERE visitorid = ?').run(phone, visitorid)
    recordLead(desk, by, { visitorid, field: 'phone' }, true)
  })
}
