import { publish } from '@/www/common/requests/api'
import { batchUpdateCallBack, getChecked } from './batches'
import { crmExportDataCallback } from './customerExport'
import * as customerList from './customerList'
import * as details from './details'

const { customerTable } = customerList

/**
 * The customer screen. State and rules stand in modules beside this file; this object gathers what the host and other
 * screens call by name.
 */
export const JSCustomer = publish('JSCustomer', {
  get showField() {
    return customerTable.shown
  },

  GetCustomers: customerList.GetCustomers,
  readyCallBack: customerList.readyCallBack,
  buildTable: customerList.buildTable,

  getSingleCustomer: details.getSingleCustomer,
  getSingleCustomerCallBack: details.getSingleCustomerCallBack,
  historyRecords: details.historyRecords,
  loadHistorySessionsCompleted: details.loadHistorySessionsCompleted,

  getChecked,
  batchUpdateCallBack,
  crmExportDataCallback,
})
