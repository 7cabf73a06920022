import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import { codesOf, permissionCodes } from '@/contract/permissions'
import type { Role } from '@/contract/roles'
import type { Id } from '@/contract/sharedConfig'
import { Settings_Roles_MultiLang } from '@/www/i18n/main/settings/account/roles'
import { answersInTurn } from '@/www/modules/common/requests/answersInTurn'
import { api } from '@/www/modules/common/requests/api'
import { newestAnswer } from '@/www/modules/common/requests/newestAnswer'
import { checkPermissions } from '@/www/modules/main/config/permissions'
import { showErrorTip, showLoadFailed, showSuccessTip } from '@/www/modules/main/prompts'

/** What the chosen role allows. */
export const rights = shallowReactive({
  role: undefined as Role | undefined,
  /** The codes that the service has; none until they are here, and as long as nothing can be saved. */
  stored: undefined as readonly string[] | undefined,
  ticked: [] as readonly Id[],
  saving: false,
})

const loaded = answersInTurn<ErrorCodeAndData<string>>()
const saved = answersInTurn<ErrorCodeAndData<void>>()
export const renderPermission = loaded.arrive
export const updateRolePermissionCallback = saved.arrive

const take = newestAnswer()

const askFor = ({ id }: Role) =>
  loaded.after(() =>
    api.send('hostRoles', 'getRolePermission', { id: String(id) }, 'JSRoles.renderPermission'),
  )

/** Shows the rights of a role. Until they are here, the ones shown can't be changed. */
export function loadRights(role: Role): Promise<void> {
  Object.assign(rights, { role, stored: undefined })
  return take(askFor(role), ({ error_code: code, data }) => {
    const codes = code ? [] : codesOf(data)
    Object.assign(rights, { stored: code ? undefined : codes, ticked: codes })
    if (code) showLoadFailed()
  })
}

/** Takes over what somebody else saved for the role that shows; ticks that aren't saved yet stay. */
export function followRights(role: Role): Promise<void> {
  const { stored } = rights
  if (!stored) return loadRights(role)
  return take(askFor(role), ({ error_code: code, data }) => {
    if (code) return
    const { ticked } = rights
    const codes = codesOf(data)
    const isOn = (code: string) =>
      (stored.includes(code) === ticked.includes(code) ? codes : ticked).includes(code)
    Object.assign(rights, { role, stored: codes, ticked: permissionCodes.filter(isOn) })
  })
}

/** Nobody gives what they don't have; what the role has already can stay. */
export const mayTick = (code: string): boolean =>
  !rights.role?.isadmin && (checkPermissions(code) || (rights.stored?.includes(code) ?? false))

const permissionText = () => permissionCodes.filter((code) => rights.ticked.includes(code)).join(',')

export const hasChanges = (): boolean =>
  rights.stored !== undefined && permissionText() !== rights.stored.join(',')

export async function saveRights(): Promise<void> {
  const { role, stored } = rights
  if (!role || !stored || rights.saving) return
  const permission = permissionText()
  rights.saving = true
  const { error_code: code } = await saved.after(() =>
    api.send(
      'hostRoles',
      'roleUpdateRole',
      { permission, id: String(role.id) },
      'JSRoles.updateRolePermissionCallback',
    ),
  )
  rights.saving = false
  const { getLngStr } = Settings_Roles_MultiLang
  if (code) return showErrorTip(getLngStr('string20'))
  // Another role may be shown by now.
  if (rights.role?.id === role.id) rights.stored = codesOf(permission)
  showSuccessTip(getLngStr('string21'))
}
