/*
 * Answers what the customer screen and its host ask for. Lists and exports run through
 * `desk.reader`, each with a `reader` made from the asking desk, while changes go straight to the
 * functions that write customers, owners and tags.
 */
import type { CheckedCondition, CustomerListPage, CustomerScope, CustomerSheet } from '@/contract/customer'
import { operationKind } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import { settingText } from '@/contract/settings'
import { answers } from '../../area'
import { recordOperation } from '@/cloud/company/facts/operations'
import type { Desk } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { managesCustomer, readerOf } from './access'
import { changeOwners, deleteCustomers } from './batches'
import { saveCustomer } from './records'
import { listedVisitor } from './search'
import { tagCustomer, untagCustomer } from './tags'

interface Query {
  page: number
  size: number
  scope: CustomerScope
  search: CheckedCondition[]
}

/**
 * `reader` comes last, so nothing in the query can take its place.
 */
const find = (desk: Desk, query: Query): Promise<CustomerListPage> =>
  desk.reader.run('findCustomers', { ...query, reader: readerOf(desk) })

/** What the customer screen asks for. */
export const screenOperations = answers('hostCustormer', {
  async crmReady(desk, first) {
    // The first page without conditions, whatever `first` holds for these two; size and scope stay
    // as asked.
    const found = await find(desk, { ...first, page: 1, search: [] })
    return { ...found, fields: settingText('customerfields', readSetting(desk.store, 'customerfields')) }
  },
  crmGetCustomers: find,

  crmGetSingleCustomer(desk, { visitorid }) {
    // A customer whom the agent may not manage and one who isn't found end in the same error, so
    // the answer doesn't tell which it was.
    const customer = managesCustomer(desk, visitorid) ? listedVisitor(desk.store, visitorid) : undefined
    if (!customer) throw new ServiceError('visitorid_invalid')
    return { customer }
  },

  crmBatchUpdateOwneroid: changeOwners,
  crmDel: deleteCustomers,
  saveCRMInfo: saveCustomer,
  tagCustomer,
  unTagcustomer: untagCustomer,
})

/** All that is found, in a process of its own: a hundred thousand rows take their time. */
async function exportCustomers(desk: Desk, sheet: CustomerSheet): Promise<string> {
  const order = { ...sheet, reader: readerOf(desk) }
  const bytes = await desk.reader.runApart('exportCustomers', order)
  // Without any bytes it stops here, so only an export that gave a file is recorded.
  if (!bytes) throw new ServiceError('batchsend_no_data')
  recordOperation(desk, desk.agent.id, operationKind.exportCustomers)
  return Buffer.from(bytes).toString('base64')
}

/** What the host asks for on its own account. */
export const hostOperations = answers('hostSelf', { exportCustomers })
