import { shallowReactive } from 'vue'
import type { FoundCustomer } from '@/contract/workOrders'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { findById } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { newForm, type WorkOrderForm } from '@/www/shared/workOrders/form'
import { orderMaker, rememberTemplate, usualTemplate } from '@/www/shared/workOrders/newOrder'
import { showErrorTip } from '@/www/shared/prompts'
import { getInitData, orderTable, readTemplates } from './orderList'

/** The dialog for a new work order. */
export const creation = shallowReactive({
  open: false,
  busy: false,
  form: undefined as WorkOrderForm | undefined,
  customer: undefined as FoundCustomer | undefined,
})

/** Without any template there is nothing to make one from. */
export async function openCreation(): Promise<void> {
  creation.busy = true
  // Others may have changed them since the list was opened.
  await readTemplates()
  creation.busy = false
  const template = usualTemplate(orderTable.templates)
  if (template) Object.assign(creation, { open: true, form: newForm(template), customer: undefined })
}

/** Another template brings another form, with what was filled in already. */
export function chooseTemplate(id: string): void {
  rememberTemplate(id)
  creation.form = newForm(findById([...orderTable.templates], id)!, creation.form?.fields)
}

const orders = orderMaker({
  send: (order) => api.send('hostWorkOrder', 'addWorkOrder', order, 'JSWorkOrder.addWorkOrderCallback'),
  repeated: () => WorkOrder_MultiLang.getLngStr('string69'),
})
export const addWorkOrderCallback = orders.arrive

/** The form is filled in: it stays open until the work order is made. */
export async function addWorkOrder(): Promise<void> {
  const { form, customer } = creation
  if (!form) return
  if (!customer) return showErrorTip(WorkOrder_MultiLang.getLngStr('string54'))
  creation.busy = true
  const isMade = await orders.add(form, { visitorid: customer.visitorid })
  creation.busy = false
  if (!isMade) return
  creation.open = false
  getInitData()
}
