/*
 * Changes the owner of, deletes or tags the customers ticked in the list. Ticked ids are first
 * looked up among the rows that `list` holds, so an id without a loaded row drops out. A change of
 * owner is sent and its answer comes in through `batchUpdateCallBack`, while deleting and tagging
 * wait for what `invoke` returns. All three finish in `end`, which tells the outcome and loads the
 * list again.
 */
import type { ListedCustomer } from '@/contract/customer'
import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { Customer_MultiLang } from '@/www/i18n/main/customer'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { checkPermissions } from '@/www/shared/config/permissions'
import { customerName } from '@/www/shared/customers/customerName'
import { showConfirm, showDone, showErrorTip, showFailed, showUndone } from '@/www/shared/prompts'
import { customerTable, GetCustomers, list } from './customerList'
import { forgetDetails } from './details'

type Chosen = readonly Id[]

/** 1 moves customers into the public pool, 2 claims them. */
type Ownership = 1 | 2

const { getLngStr } = Customer_MultiLang

/**
 * Rows come in the order of the list, not of ticking; before the first load the result is empty.
 */
const chosenRows = (chosen: Chosen): ListedCustomer[] =>
  (list.rows ?? []).filter(({ id }) => chosen.includes(id))

export const getChecked = (chosen: Chosen): string => JSON.stringify(chosenRows(chosen).map(({ id }) => id))

/** What can be done with the owner of the ticked rows; a saved filter may find both kinds. */
export function ownershipOf(chosen: Chosen): Ownership {
  // While a saved filter is applied there is no scope, so the first chosen row decides: an owner
  // of 0, or no row at all, gives 2.
  const { scope } = customerTable
  if (scope !== undefined) return scope === '0' ? 2 : 1
  return chosenRows(chosen)[0]?.owneroid ? 1 : 2
}

function end(isDone: boolean, tellUndone = () => showFailed()): void {
  if (isDone) showDone()
  else tellUndone()
  // Some may be changed although others could not be.
  forgetDetails()
  GetCustomers()
}

const answers = answersInTurn<{ code: number; failed?: number[] }>()
export const batchUpdateCallBack = answers.arrive

export function changeOwners(chosen: Chosen, type: Ownership): void {
  // Nobody claims whom a colleague has. Who is in the pool already stays there.
  const rows = chosenRows(chosen).filter(({ owneroid }) => type === 1 || !owneroid)
  // Fixed before the question is shown, so the answer is about the rows ticked then, even if the
  // list reloads meanwhile.
  const ids = JSON.stringify(rows.map(({ id }) => id))
  showConfirm('', getLngStr(type === 1 ? 'btn_tip1' : 'btn_tip2'), async () => {
    const { code, failed = [] } = await answers.after(() =>
      api.send('hostCustormer', 'crmBatchUpdateOwneroid', { ids, type }),
    )
    const undone = rows.filter(({ id }) => failed.includes(id)).map(customerName)
    // A colleague was faster.
    const explained = type === 2 ? (names: string) => getLngStr('left_pool', names) : undefined
    end(Number(code) === 1, () => showUndone(undone, explained))
  })
}

const EXPORT = 'k16'
const DELETE = 'k17'
const TAG = 'k12'

/** Tells those who lack the right. */
function may(right: string): boolean {
  const isAllowed = checkPermissions(right)
  if (!isAllowed) showErrorTip(Main_MultiLang.getLngStr('string32'))
  return isAllowed
}
export const mayExport = (): boolean => may(EXPORT)
export const mayTag = (): boolean => may(TAG)

export function deleteChosen(chosen: Chosen): void {
  // The first missing right ends the check, so an agent who lacks both sees one tip.
  if (!may(EXPORT) || !may(DELETE)) return
  const ids = getChecked(chosen)
  showConfirm('', getLngStr('del_tip2'), async () =>
    end(Boolean(await api.invoke('hostCustormer', 'crmDel', { ids }))),
  )
}

export async function tagChosen(chosen: Chosen, tagid: string): Promise<void> {
  const visitors = chosenRows(chosen).map(({ id, visitorid }) => ({ id, visitorid }))
  // A truthy result means failure here, the opposite of `crmDel` above.
  end(!(await api.invoke('hostChat', 'batchTagCustomer', { tagid, visitors })))
}
