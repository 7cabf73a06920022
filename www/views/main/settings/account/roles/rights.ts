import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import { codesOf, permissionCodes } from '@/contract/permissions'
import { covers, type Role } from '@/contract/roles'
import type { Id } from '@/contract/sharedConfig'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { JSConfig } from '@/www/shared/config/config'
import { checkPermissions } from '@/www/shared/config/permissions'
import { showLoadFailed } from '@/www/shared/prompts'
import { joining } from '@/www/shared/settings/joining'

/** What the chosen role allows. */
export const rights = shallowReactive({
  role: undefined as Role | undefined,
  /** The codes that the service has; none until they are here, and as long as nothing can be saved. */
  stored: undefined as readonly string[] | undefined,
  ticked: [] as readonly Id[],
  saving: false,
})

const loaded = answersInTurn<ErrorCodeAndData<string>>()
export const renderPermission = loaded.arrive

const take = newestAnswer()

const askFor = ({ id }: Role) =>
  loaded.after(() =>
    api.send('hostRoles', 'getRolePermission', { id: String(id) }, 'JSRoles.renderPermission'),
  )

/** Reads the rights of the chosen role. Ticks that aren't saved yet stay. */
export const joinedRights = joining(async () => {
  if (!rights.role) return false
  let isRead = false
  await take(askFor(rights.role), ({ error_code: code, data }) => {
    isRead = !code
    const { stored, ticked } = rights
    const codes = code ? [] : codesOf(data)
    const isOn = (one: string) =>
      (stored?.includes(one) === ticked.includes(one) ? codes : ticked).includes(one)
    if (!stored) Object.assign(rights, { stored: code ? undefined : codes, ticked: codes })
    else if (isRead) Object.assign(rights, { stored: codes, ticked: permissionCodes.filter(isOn) })
    if (code && !stored) showLoadFailed()
  })
  return isRead
})

/** Shows the rights of a role. Until they are here, the ones shown can't be changed. */
export async function loadRights(role: Role): Promise<void> {
  Object.assign(rights, { role, stored: undefined })
  await joinedRights.read()
}

/** Whether the signed-in agent may change a role: its rights are among the agent's own. Nobody changes the founder's. */
export const mayChange = (role: Role): boolean =>
  covers({ isadmin: 0, permission: JSConfig.RolePermissions ?? '' }, role)

/** Nobody gives what they don't have. */
export const mayTick = (code: string): boolean =>
  rights.role !== undefined && mayChange(rights.role) && checkPermissions(code)

/** The ticked codes as a role keeps them. */
export const permissionText = (): string =>
  permissionCodes.filter((code) => rights.ticked.includes(code)).join(',')

export const hasChanges = (): boolean =>
  rights.stored !== undefined && permissionText() !== rights.stored.join(',')

/** Whether saving takes all customers from the agents with this role: whoever can't open them owns none. */
export const releasesCustomers = (): boolean =>
  Boolean(rights.stored?.includes('k13')) && !rights.ticked.includes('k13')
