/*
 * Connects customer records to the rest of the office by naming which function answers a request,
 * a saved setting, a job or an event. Leads take one path through it: what visitors write goes to
 * catchLead, a given lead to allotLead, and one that had to wait to allotWaiting, once the
 * conversation is accepted or stays unserved. Customers are released when agents leave, when
 * rights change and at the start.
 */
import { answers, type Area } from '../../area'
import { forEach } from '@/cloud/conversations/desk/access'
import { ownNumber } from '@/cloud/conversations/chat/visitors/ownNumber'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { demandVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import type { Desk } from '../../office'
import { managesCustomer } from './access'
import { allotLead, allotting, allotWaiting } from './allot'
import { catchLead } from './capture'
import { followFields } from './lostFields'
import { followTransfer, releaseCustomers, releaseLeftBehind, releasing } from './owners'
import { customerRecord, saveCustomer } from './records'
import { customerMigrations } from './schema'
import { hostOperations, screenOperations } from './screen'
import { tagCustomer, untagCustomer } from './tags'
import { readTags, sharedCustomerTags, tagOperations, takeTagAway } from './tagSettings'

const WRITES_FROM = 'SELECT accessway, openid FROM visitors WHERE visitorid = ?'

/**
 * The visitor is demanded first, since the row read below is used without a check. Whatever
 * ownNumber returns is spread last, so it wins over equal keys of the record.
 */
function loadRecord(desk: Desk, visitorid: string) {
  demandVisitor(desk, visitorid)
  const record = customerRecord(desk, visitorid)
  const visitor = desk.store.statement(WRITES_FROM).get(visitorid) as VisitorTable
  return { ...record, ...ownNumber(desk.store, visitor) }
}

const chatOperations = answers('hostChat', {
  getCRMInfo: loadRecord,
  saveCustomerInfo: saveCustomer,
  tagCustomer,
  unTagcustomer: untagCustomer,
  batchTagCustomer: (desk, { tagid, visitors }) =>
    forEach(visitors, ({ visitorid }) => tagCustomer(desk, { visitorid, tagid })),
})

export const customers: Area = {
  migrations: customerMigrations,
  answers: [
    chatOperations,
    screenOperations,
    hostOperations,
    tagOperations,
    answers('hostMain', { loadCRMInfo: loadRecord }),
    answers('hostAutomation', { 'post crm:gettags': readTags }),
  ],
  config: sharedCustomerTags,
  opens: managesCustomer,
  jobs: [takeTagAway, releasing, allotting],
  records: {
    settingSaved: followFields,
    writes: catchLead,
    leadGiven: allotLead,
    transferred: followTransfer,
    // Acceptance by a type other than 0 leaves a waiting lead as it is.
    accepted(office, { visitorid, by }) {
      if (by.type === 0) allotWaiting(office, visitorid)
    },
    unserved: (office, { visitorid }) => allotWaiting(office, visitorid),
    agentLeft: releaseCustomers,
    rightsChanged: releaseCustomers,
  },
  start: releaseLeftBehind,
}
