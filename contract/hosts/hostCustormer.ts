import { bare, bareCode, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

export const hostCustormer = {
  crmReady: later.sent('JSCustomer.readyCallBack', codeAndFields(1)),
  crmGetCustomers: later.sent('JSCustomer.buildTable', codeAndFields(1)),
  crmGetSingleCustomer: later.sent('JSCustomer.getSingleCustomerCallBack', codeAndFields(1)),
  crmSingleUpdate: later.sent('JSCustomer.singleUpdateCallBack', codeOnly(1)),
  crmBatchUpdateOwneroid: later.sent('JSCustomer.batchUpdateCallBack', codeOnly(1)),
  /** 1032: nothing matches. */
  crmExportData: later.sent('last', bareCode()),
  crmDel: later.called(bare(false)),
  saveCRMInfo: later.called(codeOnly()),
  tagCustomer: later.called(codeOnly()),
  unTagcustomer: later.called(codeOnly()),
}
