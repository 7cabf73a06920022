/*
 * Has the host export the customers that the current view and conditions find, and tells the agent
 * how it ended. The order carries the filter together with the column titles and channel names in
 * the agent's language; `exporting.busy` is set from then until the answer comes in through
 * `crmExportDataCallback`.
 */
import { shallowReactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { Customer_MultiLang } from '@/www/i18n/main/customer'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { mayExport } from './batches'
import { channelNames, customerColumns, nameColumn, offeredColumns } from './columns'
import { customerTable, getFilter, list } from './customerList'

const NO_DATA = 1032

const { getLngStr } = Customer_MultiLang

/** The titles of all columns, the shown ones first. */
function head(): Record<string, string> {
  const titles = new Map(offeredColumns().map(({ field, title }) => [field, title]))
  const { shown } = customerTable
  const all = customerColumns().map(({ field, title }) => [field, titles.get(field) ?? title] as const)
  // With `remark` and `phone` shown, they get 0 and 1 and all others 2; the sort is stable, so
  // those keep their own order.
  const place = (field: string) => (shown.includes(field) ? shown.indexOf(field) : shown.length)
  return Object.fromEntries([
    [nameColumn().field, nameColumn().title],
    ...all.toSorted(([a], [b]) => place(a) - place(b)),
  ]) as Record<string, string>
}

/** Comes without a code when the agent cancelled the save. */
const answers = answersInTurn<number | undefined>()
export const crmExportDataCallback = answers.arrive

export const exporting = shallowReactive({ busy: false })

export async function exportCustomers(): Promise<void> {
  if (!mayExport()) return
  if (!list.rows?.length) return showErrorTip(getLngStr('btn_tip3'))
  exporting.busy = true
  // View and conditions are those of the list, but page and size are fixed, whatever page is open.
  const order = {
    ...getFilter(1, 20),
    source: JSON.stringify(channelNames()),
    head: JSON.stringify(head()),
    sexs: JSON.stringify([getLngStr('sex_1'), getLngStr('sex_2'), Main_MultiLang.getLngStr('unknown')]),
  }
  const code = await answers.after(() =>
    api.send('hostCustormer', 'crmExportData', order, 'JSCustomer.crmExportDataCallback'),
  )
  exporting.busy = false
  if (code === undefined) return
  // Must be tested before the general case, since any other code but 0 counts as failure.
  if (code === NO_DATA) showErrorTip(getLngStr('btn_tip3'))
  else if (code) showFailed()
  else showDone()
}
