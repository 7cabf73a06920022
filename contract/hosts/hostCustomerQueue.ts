import { codeAndData, codeOnly } from '../answers'
import { later } from '../operation'

export const hostCustomerQueue = {
  customerQueueInit: later.sent('JSCustomerQueue.initCallback', codeAndData(1)),
  customerQueueSaveSettings: later.sent('JSCustomerQueue.saveCallback', codeOnly(1)),
}
