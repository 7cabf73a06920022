/*
 * Joins the parts of the work orders into one area: migrations, the answers to calls, and what
 * happens on events elsewhere. Calls mostly go straight to functions of the other modules, with
 * small adapters where the request has another shape. An agent leaving or changing rights releases
 * the orders they can no longer see to, and chats being queued, accepted, transferred or ended are
 * followed as well.
 */
import type { Area } from '../../area'
import { answers } from '../../area'
import { saveCustomer } from '../customers/records'
import { tagCustomer, untagCustomer } from '../customers/tags'
import { offered, singleReply } from '@/cloud/conversations/quickReplies/readers'
import { settingText } from '@/contract/settings'
import { readSetting } from '@/cloud/ground/settings/records'
import { orderFor, readerOf } from './access'
import { announceWaiting, releaseOrders } from './changing'
import { addWorkOrder } from './creating'
import { addCustomer, findCustomers, loadCustomer } from './customers'
import { exportWorkOrders } from './exporting'
import { fieldOperations } from './fields'
import { workOrderFormMigrations } from './formSchema'
import { opensOrderOf } from './list'
import { resolveAll, updateWorkOrder } from './operating'
import { orderMigrations } from './orderSchema'
import { addWorkOrderMessage, endTalk, keepAnswer } from './replying'
import { workOrderMigrations } from './schema'
import { followTalk } from './serving'
import { followCorrection, messagesOf } from './stream'
import { formerTemplates, readTemplates, templateOperations } from './templates'

const orderOperations = answers('hostWorkOrder', {
  async getInitData(desk, { total, ...query }) {
    // The reader gets the agent's rights as data with the query, in the same shape as for an
    // export.
    const page = await desk.reader.run('findWorkOrders', { ...query, reader: readerOf(desk) })
    // Templates, former templates and customer fields come along only if `total` is asked for;
    // otherwise the page is enough.
    if (!total) return page
    const fields = settingText('customerfields', readSetting(desk.store, 'customerfields'))
    return { ...page, templatelist: readTemplates(desk), formertemplates: formerTemplates(desk), fields }
  },
  addWorkOrder,
  updateWorkOrder,
  updateWorkOrderProcessed: (desk, { ids }) => resolveAll(desk, ids.map(Number)),

  getMessageList(desk, { id, msgtype }) {
    // Fetches the order on behalf of this agent before any message is read, and the messages go by
    // the id found.
    const order = orderFor(desk, Number(id))
    return { workorderid: order.id, order, messages: messagesOf(desk.store, order.id, msgtype) }
  },
  addWorkOrderMessage,

  // Wrapped so that the request is not handed on; the search below passes its own to the same
  // function.
  workorderFastreply: (desk) => offered(desk),
  workorderFastreplySearch: offered,
  workorderGetFastreply: singleReply,

  workOrderGetCustomers: findCustomers,
  crmAddCustomer: addCustomer,
  crmGetSingleCustomer: (desk, { visitorid }) => ({ customer: loadCustomer(desk, visitorid) }),
  saveCRMInfo: saveCustomer,
  tagCustomer,
  unTagcustomer: untagCustomer,
})

/** What agents promise customers, until it is done. */
export const workOrders: Area = {
  migrations: [...workOrderMigrations, ...workOrderFormMigrations, ...orderMigrations],
  answers: [
    answers('hostChat', { addWorkOrder }),
    answers('hostSelf', { exportWorkOrders }),
    orderOperations,
    fieldOperations,
    ...templateOperations,
  ],
  opens: opensOrderOf,
  records: {
    message: keepAnswer,
    reachedOut: endTalk,
    agentLeft: releaseOrders,
    rightsChanged: releaseOrders,
  },
  hears: {
    news: followCorrection,
    queued: followTalk,
    accepted: followTalk,
    transferred: followTalk,
    ended: followTalk,
    // Releasing orders is seen to under `records`. Here the agent's own windows learn that their
    // view has changed, and get a new count, as their groups may now be others.
    rightsChanged(office, { agentid }) {
      office.hub.toAgent(agentid, 'JSWorkOrder.sightChanged')
      announceWaiting(office, agentid)
    },
  },
  // Sends the agent the present count, since otherwise it goes out only when something changes.
  refresh: (desk) => announceWaiting(desk, desk.agent.id),
}
