/*
 * Lets an agent pick the customer for a work order, either by searching or by adding a new one.
 * `link` holds the dialog and the chosen row, and `found` holds the pages of results. A caller
 * passes a callback to `link.show`, and `confirm` hands it the chosen customer. `addCustomer` puts
 * its new row into both objects, so the same confirmation serves both ways.
 */
import { computed, shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import { canBeCalled, keptValue } from '@/contract/customerValues'
import type { CustomerField } from '@/contract/sharedConfig'
import type { FoundCustomer, FoundCustomers } from '@/contract/workOrders'
import { Main_MultiLang } from '@/www/i18n/main'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { PAGE_SIZE, pagedList } from '@/www/shared/lists/pagedList'
import { JSConfig } from '@/www/shared/config/config'
import { getCurrentOperatorId, getCustomerFields } from '@/www/shared/config/lookups'
import { refusalOf } from '@/www/shared/customers/customerPanel'
import { showErrorTip, showFailed } from '@/www/shared/prompts'

type Choose = (customer: FoundCustomer) => void

/** Finds the customer whom a work order is for: `link.show((customer) => …)`. */
export const link = shallowReactive({
  open: false,
  word: '',
  /** The row that is chosen. */
  chosen: undefined as FoundCustomer | undefined,
  choose: (() => undefined) as Choose,

  show(choose: Choose): void {
    Object.assign(link, { open: true, word: '', chosen: undefined, choose })
    // Results of the previous use are cleared too, or the dialog would open with rows that belong
    // to no search word.
    Object.assign(found, { rows: undefined, total: 0 })
  },

  search(): void {
    // A blank word starts no search. Trimming is only for this test; the word is sent as typed.
    if (link.word.trim()) void found.load(link.word)
  },

  confirm(): void {
    const { chosen } = link
    if (!chosen) return showErrorTip(WorkOrder_MultiLang.getLngStr('string54'))
    // Closed before the callback runs, so a callback that shows the dialog again leaves it open.
    link.open = false
    link.choose(chosen)
  },
})

const searches = answersInTurn<CodeAndFields<FoundCustomers>>()
export const workOrderGetCustomersCallback = searches.arrive

export const found = pagedList<string, FoundCustomer>(async (content, page, size) => {
  const answer = await searches.after(() =>
    api.send(
      'hostWorkOrder',
      'workOrderGetCustomers',
      { page, size, content },
      'JSWorkOrder.workOrderGetCustomersCallback',
    ),
  )
  // Undefined marks a failed page, as distinct from an empty one, which has `rows: []`.
  if (Number(answer.code) !== 1) return undefined
  const { customers, count } = answer
  // Page and size are taken from the answer, not from what was asked.
  return { rows: customers ?? [], total: count, page: answer.page, size: answer.size }
})

/** The fields of the company that a new customer is asked for. */
export const customerFields = computed<CustomerField[]>(() =>
  getCustomerFields().filter(({ display }) => display !== 0),
)

const additions = answersInTurn<{ code: number }>()
export const crmAddCustomerCallback = additions.arrive

/**
 * Milliseconds followed by random base-36 digits; `slice(2)` cuts off the leading "0.".
 */
const newId = () => `${Date.now()}${Math.random().toString(36).slice(2)}`

/** Keeps a new customer, who then stands chosen in the list; otherwise tells why not. */
export async function addCustomer(values: Record<string, string>): Promise<boolean | Refusal> {
  const { getLngStr } = WorkOrder_MultiLang
  // The values are normalized first, so that the checks below judge exactly what will be sent.
  const given = Object.fromEntries(
    Object.entries(values).map(([field, text]) => [field, keptValue(field, text)]),
  )
  const { name = '' } = given
  if (!name) return { field: 'name', text: getLngStr('string60') }
  // A phone number is demanded only where the company displays that field; otherwise the customer
  // is added without one.
  const asksPhone = customerFields.value.some(({ field }) => field === 'phone')
  if (asksPhone && !canBeCalled(given.phone ?? '')) return { field: 'phone', text: getLngStr('string61') }
  // These two are checked even if they weren't entered, as empty text.
  for (const field of ['email', 'qq']) {
    const refusal = refusalOf(field, given[field] ?? '')
    if (refusal) return { field, text: Main_MultiLang.getLngStr(refusal) }
  }

  const owneroid = Number(getCurrentOperatorId())
  // Name, session and owner stand after the spread, so entered values can't replace them. The
  // owner is the agent who adds the customer.
  const customer = {
    visitorid: newId(),
    accountid: JSConfig.AccountID,
    ...given,
    name,
    sessionid: '',
    owneroid,
  }
  const { code } = await additions.after(() =>
    api.send('hostWorkOrder', 'crmAddCustomer', customer as never, 'JSWorkOrder.crmAddCustomerCallback'),
  )
  // `false` means the host didn't accept the customer and the agent was told so here; a `Refusal`
  // leaves it to the caller to show the text at its field.
  if (Number(code) !== 1) {
    showFailed()
    return false
  }
  const row = { visitorid: customer.visitorid, name, phone: given.phone ?? '', owneroid }
  // The list is made to look like a search for the new name with a single hit: one row, total 1,
  // page 1.
  Object.assign(found, { rows: [row], search: name, total: 1, page: 1, size: PAGE_SIZE })
  // The very object that stands in the list, so comparing by identity finds it. The agent still
  // has to confirm.
  link.chosen = row
  return true
}
