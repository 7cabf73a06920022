/*
 * Adds, renames and deletes the groups of agents. Checks run against `staff` before a change is
 * sent, and the wait in `saved` or `deleted` ends when the host calls the matching callback.
 * Deleting passes three gates: no agents in the group, a question that names the settings leading
 * to it, and the host's consent.
 */
import type { AgentGroup } from '@/contract/agents'
import type { ErrorCodeAndData } from '@/contract/answers'
import { Settings_CusGroup_MultiLang } from '@/www/i18n/main/settings/account/cusGrouping'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { htmlEncode } from '@/www/common/util/markup'
import { hasSpecialSymbol } from '@/www/common/util/string'
import { showConfirm, showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { JSSettings } from '../../JSSettings'
import { settingsLeadingTo } from './leadingTo'
import { dropLostFilters, membersOf, reloadGroups, staff } from './staff'

const { getLngStr } = Settings_CusGroup_MultiLang
const MOST = 100

const saved = answersInTurn<ErrorCodeAndData<void>>()
const deleted = answersInTurn<ErrorCodeAndData<void>>()
export const operateGrpCallBack = saved.arrive
export const delGroupCallBack = deleted.arrive

/**
 * Undefined after a failed reload, so an old list isn't taken for the present one.
 */
export const findGroups = async () => ((await reloadGroups()) ? staff.groups : undefined)

/** Adds a group, or gives the one with the id another name. */
export async function saveGroup(typed: string, id?: number): Promise<boolean | Refusal> {
  const name = typed.trim()
  if (!name || hasSpecialSymbol(name)) return { field: 'name', text: getLngStr('string49') }
  if (staff.groups.some((other) => other.id !== id && other.name === name))
    return { field: 'name', text: getLngStr('string50') }
  // An unchanged name is done without a request.
  if (staff.groups.some((group) => group.id === id && group.name === name)) return true
  // Only adding counts against the limit: with 100 groups, renaming still goes through.
  if (!id && staff.groups.length >= MOST) {
    JSSettings.showErrorTip(getLngStr('string51'))
    return false
  }
  const answerAt = 'JSCusGrouping.operateGrpCallBack'
  const { error_code: code } = await saved.after(() => {
    if (id) api.send('hostOperators', 'oprsUpdateGroup', { id: String(id), name }, answerAt)
    else api.send('hostOperators', 'oprsAddGroup', { name }, answerAt)
  })
  if (code) showFailed(getLngStr('string38'))
  else void reloadGroups()
  return !code
}

/** Asks first, and tells what leads conversations to the group. */
export async function deleteGroup({ id }: AgentGroup): Promise<void> {
  if (membersOf(String(id)).length) return showErrorTip(getLngStr('string53'))
  const leading = await settingsLeadingTo(id)
  // An empty `leading` gives an empty `used`, and the question stands alone. The names in it are
  // free text and may hold characters such as `<`, hence the encoding.
  const used = leading && `${getLngStr('group_used', htmlEncode(leading))} `
  showConfirm(getLngStr('string33'), used + getLngStr('string42'), async () => {
    const { error_code: code } = await deleted.after(() =>
      api.send('hostOperators', 'oprsDelGroup', { id: String(id) }, 'JSCusGrouping.delGroupCallBack'),
    )
    if (code) return showFailed(getLngStr('string38'))
    // The group leaves the list first, then the filters are matched to what is left.
    staff.groups = staff.groups.filter((other) => other.id !== id)
    dropLostFilters()
  })
}
