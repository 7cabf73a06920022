import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import { codesOf } from '@/contract/permissions'
import type { Role, RoleHolder } from '@/contract/roles'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_Roles_MultiLang } from '@/www/i18n/main/settings/account/roles'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { htmlEncode } from '@/www/common/util/markup'
import {
  failedText,
  isConfirmed,
  showConfirm,
  showErrorTip,
  showFailed,
  showSuccessTip,
} from '@/www/shared/prompts'
import { leaveUnsaved } from '@/www/shared/dialogs/unsaved'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { roleName } from '../roleName'
import { hasChanges, joinedRights, loadRights, permissionText, rights } from './rights'

const { getLngStr } = Settings_Roles_MultiLang

export const roleList = shallowReactive({ roles: [] as readonly Role[] })

const listed = answersInTurn<ErrorCodeAndData<Role[]>>()
const changed = answersInTurn<ErrorCodeAndData<Role | void | RoleHolder[]>>()
const saved = answersInTurn<ErrorCodeAndData<void | RoleHolder[]>>()
const deleted = answersInTurn<ErrorCodeAndData<void>>()
export const ready = listed.arrive
export const addOrUpdateRoleCallback = changed.arrive
export const updateRolePermissionCallback = saved.arrive
export const delRoleCallback = deleted.arrive

async function listRoles(): Promise<boolean> {
  const { data } = await listed.after(() => api.send('hostRoles', 'rolesReady', 'JSRoles.ready'))
  if (data) roleList.roles = data.toSorted((a, b) => a.id - b.id)
  return Boolean(data)
}

export async function loadRoles(): Promise<boolean> {
  Object.assign(rights, { role: undefined, stored: undefined, ticked: [] })
  const isLoaded = await listRoles()
  chooseFirst()
  return isLoaded
}

/** Another administrator has changed roles. */
export async function rolesChanged(): Promise<void> {
  if (!(await listRoles())) return
  const current = roleList.roles.find(({ id }) => id === rights.role?.id)
  if (!current) return leaveLost()
  rights.role = current
  void joinedRights.read()
}

/** The chosen role was deleted: ticks that aren't saved may be kept as a new one. */
async function leaveLost(): Promise<void> {
  const { role } = rights
  const permission = permissionText()
  if (role && hasChanges() && (await isConfirmed(Main_MultiLang.getLngStr('record_gone')))) {
    const added = await addRole(roleName(role), permission)
    return added ? loadRights(added) : showFailed(getLngStr('string19'))
  }
  chooseFirst()
}

function chooseFirst(): void {
  const [first] = roleList.roles
  if (first && first.id !== rights.role?.id) void loadRights(first)
}

/** Shows a role. One whose rights couldn't be loaded is asked for again. */
export function chooseRole(role: Role): void {
  if (role.id === rights.role?.id && rights.stored) return
  leaveUnsaved(hasChanges(), () => void loadRights(role))
}

function keepChange(id: number, change: Partial<Role>): void {
  roleList.roles = roleList.roles.map((role) => (role.id === id ? { ...role, ...change } : role))
}

/** The roles by the names that show. */
export const findRoles = async () =>
  (await listRoles()) ? roleList.roles.map((role) => ({ id: role.id, name: roleName(role) })) : undefined

const CHANGED = 'JSRoles.addOrUpdateRoleCallback'

async function addRole(rolename: string, permission: string | 0 = 0): Promise<Role | undefined> {
  const { error_code: code, data } = await changed.after(() =>
    api.send('hostRoles', 'roleAddRole', { rolename, permission }, CHANGED),
  )
  if (code) return undefined
  roleList.roles = [...roleList.roles, data as Role]
  return data as Role
}

async function renameRole(id: number, rolename: string): Promise<boolean> {
  const { error_code: code } = await changed.after(() =>
    api.send('hostRoles', 'roleUpdateRole', { rolename, id: String(id) }, CHANGED),
  )
  if (!code) keepChange(id, { rolename })
  return !code
}

/** Adds a role, or gives the one with the id another name. */
export async function saveRole(typed: string, id?: number): Promise<boolean | Refusal> {
  const rolename = typed.trim()
  if (!rolename) return { field: 'name', text: getLngStr('string17') }
  const namesake = roleList.roles.find((role) => roleName(role) === rolename)
  if (namesake) return namesake.id === id || { field: 'name', text: getLngStr('string18') }

  if (await (id ? renameRole(id, rolename) : addRole(rolename))) return true
  return { field: 'name', text: failedText(getLngStr(id ? 'string20' : 'string19')) }
}

/** Agents hold the role. */
const IN_USE = 1

/** Saves the rights that are ticked for the chosen role; `holders` are the agents whom they may be given to. */
export async function saveRights(holders?: readonly RoleHolder[]): Promise<void> {
  const { role, stored } = rights
  if (!role || !stored || rights.saving) return
  let permission = ''
  rights.saving = true
  const answer = await joinedRights
    .store(async () => {
      // Where a colleague was faster, the ticks are another role's if one was chosen meanwhile.
      if (rights.role?.id !== role.id) return false
      permission = permissionText()
      const request = { permission, id: String(role.id), holders: holders?.map(({ id }) => id) }
      return saved.after(() =>
        api.send('hostRoles', 'roleUpdateRole', request, 'JSRoles.updateRolePermissionCallback'),
      )
    })
    .finally(() => (rights.saving = false))
  if (!answer) return showFailed(getLngStr('string20'))
  const { error_code: code, data } = answer
  if (code === IN_USE && data) return askForHolders(role, data)
  if (code) return showFailed(getLngStr('string20'))
  keepChange(role.id, { permission })
  // Another role may be shown by now.
  if (rights.role?.id === role.id)
    Object.assign(rights, { role: { ...rights.role, permission }, stored: codesOf(permission) })
  showSuccessTip(getLngStr('string21'))
}

/** A role that gets its first rights is held already: whoever gives them may not know by whom. */
function askForHolders(role: Role, holders: readonly RoleHolder[]): void {
  const names = htmlEncode(holders.map(({ name }) => name).join(', '))
  showConfirm('', getLngStr('holders', names), () => {
    if (rights.role?.id === role.id) void saveRights(holders)
  })
}

export function deleteRole(role: Role): void {
  showConfirm(getLngStr('string23'), getLngStr('string12'), async () => {
    const { error_code: code } = await deleted.after(() =>
      api.send('hostRoles', 'roleDelRole', { id: String(role.id) }, 'JSRoles.delRoleCallback'),
    )
    if (code === IN_USE) return showErrorTip(getLngStr('string13'))
    if (code) return showFailed(getLngStr('string14'))
    roleList.roles = roleList.roles.filter(({ id }) => id !== role.id)
    // Ticks that aren't saved stay, unless they were made for the role that is gone.
    if (role.id === rights.role?.id || !hasChanges()) chooseFirst()
  })
}
