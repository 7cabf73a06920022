/*
 * Connects the calls of agents' pages with customer records and tags, and registers the customer
 * tables. Handlers that name a visitor pass them to `demandVisitor` first, so a refusal there
 * comes before anything is read or changed.
 */
import { answers, type Area } from '../area'
import { forEach } from '../chat/access'
import { demandVisitor } from '../chat/visitors'
import type { Desk } from '../office'
import { customerRecord, saveCustomer } from './records'
import { customerMigrations } from './schema'
import { tagCustomer } from './tags'

/**
 * Serves two calls, `getCRMInfo` for the chat and `loadCRMInfo` for the main page, so both ask for
 * the same access.
 */
function loadRecord(desk: Desk, visitorid: string) {
  demandVisitor(desk, visitorid)
  return customerRecord(desk, visitorid)
}

const chatOperations = answers('hostChat', {
  getCRMInfo: loadRecord,
  saveCustomerInfo(desk, { visitorid, fields }) {
    demandVisitor(desk, visitorid)
    saveCustomer(desk, visitorid, fields)
  },
  tagCustomer(desk, { visitorid, tagid }) {
    demandVisitor(desk, visitorid)
    tagCustomer(desk, visitorid, tagid, true)
  },
  unTagcustomer(desk, { visitorid, tagid }) {
    demandVisitor(desk, visitorid)
    tagCustomer(desk, visitorid, tagid, false)
  },
  batchTagCustomer: (desk, { tagid, visitors }) =>
    forEach(visitors, ({ visitorid }) => {
      // Asked anew for each visitor in the list, since access to one says nothing about the next.
      demandVisitor(desk, visitorid)
      tagCustomer(desk, visitorid, tagid, true)
    }),
})

export const customers: Area = {
  migrations: customerMigrations,
  answers: [chatOperations, answers('hostMain', { loadCRMInfo: loadRecord })],
}
