/*
 * Holds the state of the dialog for a new work order and sends what was filled in. Opening it or
 * choosing a template sets a new form and clears the customer; `addWorkOrder` then needs both. The
 * answer comes back through `addWorkOrderCallback`, whose name goes along with the request, and
 * decides whether the dialog closes.
 */
import { shallowReactive } from 'vue'
import type { Id } from '@/contract/sharedConfig'
import { REFUSED_BY_RULE, type NewWorkOrder, type WorkOrderRefusal } from '@/contract/workOrders'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { findById } from '@/www/modules/common/ids'
import { answersInTurn } from '@/www/modules/common/requests/answersInTurn'
import { api } from '@/www/modules/common/requests/api'
import { storage } from '@/www/modules/main/config/storage'
import { newForm, requestOf, type WorkOrderForm } from '@/www/shared/workOrders/form'
import { showDone, showErrorTip, showFailed } from '../prompts'
import type { FoundCustomer } from '@/contract/workOrders'
import { getInitData, orderTable } from './orderList'

const LAST_TEMPLATE = 'workordertemplate'

/** The dialog for a new work order. */
export const creation = shallowReactive({
  open: false,
  busy: false,
  form: undefined as WorkOrderForm | undefined,
  customer: undefined as FoundCustomer | undefined,
})

const templates = () => [...orderTable.templates]

/** Begins with the template that the agent chose last. Without any there is nothing to make one from. */
export function openCreation(): void {
  // A remembered template that no longer exists gives way to the first one. With an empty list the
  // result is undefined and the dialog stays shut.
  const template = findById(templates(), storage.get<Id>(LAST_TEMPLATE)) ?? templates()[0]
  if (template) Object.assign(creation, { open: true, form: newForm(template), customer: undefined })
}

/** Another template begins another form. */
export function chooseTemplate(id: string): void {
  storage.set(LAST_TEMPLATE, id)
  // The id must belong to one of the current templates, since the form is built from what is
  // found. The customer chosen before is dropped along with the old form.
  Object.assign(creation, { form: newForm(findById(templates(), id)!), customer: undefined })
}

const answers = answersInTurn<{ code: number } & Partial<WorkOrderRefusal>>()
export const addWorkOrderCallback = answers.arrive

/** The form is filled in: it stays open until the work order is made. */
export async function addWorkOrder(): Promise<void> {
  const { form, customer } = creation
  const { getLngStr } = WorkOrder_MultiLang
  if (!form) return
  if (!customer) return showErrorTip(getLngStr('string54'))
  // `requestOf` is given an `accessway`, but the order goes out without it: 0 only fills the place
  // and is taken out again here.
  const { accessway: _, ...order } = requestOf(form, { visitorid: customer.visitorid, accessway: 0 })
  creation.busy = true
  // Waits until the host has called `addWorkOrderCallback`; `busy` stays set for that time.
  const { code, description } = await answers.after(() =>
    api.send('hostWorkOrder', 'addWorkOrder', order as NewWorkOrder, 'JSWorkOrder.addWorkOrderCallback'),
  )
  creation.busy = false
  // Code 1 or "1" means success. After any other code `open` and `form` are left alone, so the
  // agent's input is still there for another try.
  if (Number(code) === 1) {
    creation.open = false
    showDone()
    getInitData()
  } else if (String(description) === REFUSED_BY_RULE) showErrorTip(getLngStr('string69'))
  else showFailed()
}
