/*
 * Checks, saves and deletes agents and sets their passwords through the host. Each request names a
 * callback of `JSCusGrouping`, and the answer that arrives there ends the wait in `saveAgent`,
 * `resetPassword` or `deleteAgent`. The lists in `staff` serve the checks; agents are reloaded
 * after a save, while a deleted one is just taken out of the list.
 */
import type { ErrorCodeAndData } from '@/contract/answers'
import { Settings_CusGroup_MultiLang } from '@/www/i18n/main/settings/account/cusGrouping'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { hasSpecialSymbol } from '@/www/common/util/string'
import { positiveInteger, verifyPassword } from '@/www/common/util/validate'
import { showConfirm, showFailed, showSuccessTip } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { reloadAgents, staff, type Agent } from './staff'

const { getLngStr } = Settings_CusGroup_MultiLang
const USUAL_LIMIT = 99

/**
 * One queue for each callback, since an answer carries only an error code and nothing that tells
 * which request it belongs to.
 */
const saved = answersInTurn<ErrorCodeAndData<void>>()
const deleted = answersInTurn<ErrorCodeAndData<void>>()
const passwordSaved = answersInTurn<ErrorCodeAndData<void>>()
export const addOrUpdateCallback = saved.arrive
export const delOprCallBack = deleted.arrive
export const offOprCallBack = passwordSaved.arrive

/** An agent in the dialog; groups and role are ids as text. */
export interface AgentDraft {
  /** 0 for a new one. */
  id: number
  operatorname: string
  loginpwd: string
  maxreception: string
  groupids: string[]
  roleid: string
}

export const newAgent = (): AgentDraft => ({
  id: 0,
  operatorname: '',
  loginpwd: '',
  maxreception: String(USUAL_LIMIT),
  groupids: [],
  roleid: '',
})

/**
 * Group ids are numbers in `staff` and text in drafts. The order of `groupids` stays, and its
 * first entry is later sent as `groupid`.
 */
const known = (groupids: readonly string[]) =>
  groupids.filter((group) => staff.groups.some(({ id }) => String(id) === group))

export const draftOf = ({ id, operatorname, maxreception, groupids, roleid }: Agent): AgentDraft => ({
  id,
  operatorname,
  loginpwd: '',
  maxreception: String(maxreception),
  groupids: known(groupids),
  roleid: String(roleid),
})

/** Gives up the groups and the role that colleagues have deleted since they were chosen. */
export function dropLost(draft: AgentDraft): void {
  draft.groupids = known(draft.groupids)
  // With no roles loaded, `every` holds as well and the role is cleared.
  if (staff.roles.every(({ id }) => String(id) !== draft.roleid)) draft.roleid = ''
}

/**
 * A failed reload passes undefined, not an old list, so it isn't mistaken for a deleted agent.
 */
export const findAgent = async (id: number) =>
  storedIn((await reloadAgents()) ? staff.agents : undefined, (agent) => agent.id === id)

const isGood = (password: string) => password.length >= 8 && password.length <= 16 && verifyPassword(password)

function check({ id, loginpwd, groupids, roleid }: AgentDraft, operatorname: string): Refusal | undefined {
  if (!operatorname || hasSpecialSymbol(operatorname))
    return { field: 'operatorname', text: getLngStr('string46') }
  // The agent's own name is no clash, and case counts: `OMAR` may stand beside `omar`.
  if (staff.agents.some((other) => other.id !== id && other.operatorname === operatorname))
    return { field: 'operatorname', text: getLngStr('string47') }
  // Only a new agent needs a password here; a known one's is changed by `resetPassword`.
  if (!id && !isGood(loginpwd.trim())) return { field: 'loginpwd', text: getLngStr('string12') }
  // These two tell it below themselves.
  if (!groupids.length) return { field: 'groupids' }
  if (!roleid) return { field: 'roleid' }
  return undefined
}

/**
 * An empty text and `0` pass as typed, since `Number('')` is 0. `-3` and `2.5` become 99.
 */
const limitOf = (typed: string) => (Number(typed) === 0 || positiveInteger(typed) ? typed : USUAL_LIMIT)

/** Adds the agent, or changes a known one. */
export async function saveAgent(draft: AgentDraft): Promise<boolean | Refusal> {
  const operatorname = draft.operatorname.trim()
  const refusal = check(draft, operatorname)
  if (refusal) return refusal
  const { groupids } = draft
  const form = {
    operatorname,
    loginpwd: draft.id ? '' : draft.loginpwd.trim(),
    maxreception: limitOf(draft.maxreception),
    groupids: JSON.stringify(groupids),
    groupid: groupids[0]!,
    roleid: draft.roleid,
  }
  const answerAt = 'JSCusGrouping.addOrUpdateCallback'
  const { error_code: code } = await saved.after(() => {
    if (draft.id) api.send('hostOperators', 'oprsUpdateOperator', { ...form, id: String(draft.id) }, answerAt)
    else api.send('hostOperators', 'oprsAddOperator', form, answerAt)
  })
  // The reload isn't awaited: the save is done whether or not the new list comes.
  if (code) showFailed(getLngStr('string38'))
  else void reloadAgents()
  // Kept by name because the answer brings no id of the new agent.
  if (!code && !draft.id) staff.added = operatorname
  return !code
}

export async function resetPassword(id: number, typed: string, repeated: string): Promise<boolean | Refusal> {
  const newpwd = typed.trim()
  const confirmed = repeated.trim()
  if (!isGood(newpwd)) return { field: 'newpwd', text: getLngStr('string12') }
  // The repeated password is held to the rule before the two are compared, so a short repeat is
  // told as bad, not as different.
  if (!isGood(confirmed)) return { field: 'confirmed', text: getLngStr('string48') }
  if (confirmed !== newpwd) return { field: 'confirmed', text: getLngStr('string22') }
  const { error_code: code } = await passwordSaved.after(() =>
    api.send('hostOperators', 'oprsUpdatePwd', { id: String(id), newpwd }, 'JSCusGrouping.offOprCallBack'),
  )
  if (code) showFailed(getLngStr('string38'))
  else showSuccessTip(getLngStr('string37'))
  return !code
}

export function deleteAgent({ id, operatorname }: Agent): void {
  showConfirm(getLngStr('string33'), getLngStr('string34'), async () => {
    const { error_code: code } = await deleted.after(() =>
      api.send('hostOperators', 'oprsDelOperator', { id }, 'JSCusGrouping.delOprCallBack'),
    )
    if (code) return showFailed(getLngStr('string35'))
    staff.agents = staff.agents.filter((other) => other.id !== id)
    if (staff.added === operatorname) staff.added = ''
  })
}
