import type { PushedTo } from '@/contract/pushes'
import { publish } from '@/www/common/requests/api'
import * as creating from './creating'
import * as customer from './customer'
import * as detail from './detail'
import * as linking from './linking'
import * as opening from './opening'
import * as orderList from './orderList'
import * as replying from './replying'
import * as stream from './stream'

/**
 * The screen of work orders. State and rules stand in modules beside this file; this object gathers what the host and
 * other screens call by name.
 */
export const JSWorkOrder = publish('JSWorkOrder', {
  getInitData: orderList.getInitData,
  getInitDataCallback: orderList.getInitDataCallback,
  updateWorkOrderProcessedCallback: orderList.updateWorkOrderProcessedCallback,
  workorderExport: orderList.workorderExport,
  workorderExportCallback: orderList.workorderExportCallback,
  exportError: orderList.exportError,

  updateWorkOrder: detail.updateWorkOrder,
  updateWorkOrderCallback: detail.updateWorkOrderCallback,
  orderChanged: opening.orderChanged,
  orderLost: opening.orderLost,
  customerServed: opening.customerServed,
  sightChanged: opening.sightChanged,

  getMessageList: stream.getMessageList,
  getMessageListCallback: stream.getMessageListCallback,
  messageAdded: stream.messageAdded,
  messagesChanged: stream.messagesChanged,
  workorderDownLoad: stream.workorderDownLoad,
  workorderDownLoadCallback: stream.workorderDownLoadCallback,

  addWorkOrderMessage: replying.addWorkOrderMessage,
  addWorkOrderMessageCallback: replying.addWorkOrderMessageCallback,
  quickReply: replying.quickReply,
  fastreplySend: replying.fastreplySend,
  loadSelfFastreplyCompleted: replying.loadSelfFastreplyCompleted,

  crmInfo: customer.crmInfo,
  getCRMInfoCompleted: customer.getCRMInfoCompleted,

  addWorkOrder: creating.addWorkOrder,
  addWorkOrderCallback: creating.addWorkOrderCallback,
  workOrderGetCustomersCallback: linking.workOrderGetCustomersCallback,
  crmAddCustomerCallback: linking.crmAddCustomerCallback,
}) satisfies PushedTo<'JSWorkOrder'>
