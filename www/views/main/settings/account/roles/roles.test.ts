/*
 * Runs the roles page against a mocked `send`, with each test playing the host: it triggers a
 * request and then hands over the reply through a `JSRoles` callback. Replies come only when a
 * test gives them, so they can be late, fail or arrive after something else has changed. The
 * module state in `rights` and `roleList` is shared by all tests. `loadRoles` resets the chosen
 * role and its ticks before each one, but not `saving`, so a test that starts a save also has to
 * answer it.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { permissionCodes } from '@/contract/permissions'
import type { Role } from '@/contract/roles'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_Roles_MultiLang } from '@/www/i18n/main/settings/account/roles'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { JSRoles } from './JSRoles'
import { mayChange, mayTick, rights } from './rights'
import { chooseRole, loadRoles, roleList, rolesChanged, saveRights, saveRole } from './roleList'

const send = vi.fn()
const role = (id: number, more: Partial<Role> = {}): Role => ({
  id,
  rolename: `r${id}`,
  isadmin: 0,
  permission: '',
  ...more,
})
const [first, second] = [role(2), role(3)]
const admin = role(1, { isadmin: 1, rolename: 'boss' })
/**
 * Answers the oldest open request for rights, then yields twice so that the code waiting for it in
 * `rights.ts` has run before the test goes on.
 */
const answer = async (data: string, error_code = 0) => {
  JSRoles.renderPermission({ error_code, data })
  await Promise.resolve()
  await Promise.resolve()
}

beforeAll(() =>
  Promise.all([
    Main_MultiLang.load('cn'),
    Settings_MultiLang.load('cn'),
    Settings_Roles_MultiLang.load('cn'),
  ]),
)
beforeEach(async () => {
  send.mockClear()
  useTransport({ invoke: vi.fn(), send })
  mergeConfig({ RolePermissions: permissionCodes.join(',') })
  // Not awaited here, because it ends only after `ready` has been called. The list comes unsorted
  // on purpose: sorting by id puts `admin` first, so the rights answered below are those of
  // `admin`.
  const loading = loadRoles()
  JSRoles.ready({ error_code: 0, data: [second, first, admin] })
  await loading
  await answer(permissionCodes.join(','))
})

/**
 * What was sent with each request to save rights, in order.
 */
const saved = () => send.mock.calls.filter(([, name]) => name === 'roleUpdateRole').map(([, , sent]) => sent)

it('saves to a role only its own rights, however late they come', async () => {
  chooseRole(first)
  chooseRole(second)
  // This reply belongs to `first`, which is no longer the chosen role. `stored` therefore stays
  // undefined, and `saveRights` returns without sending.
  await answer('k1,k2')
  void saveRights()
  expect(saved()).toEqual([])
  await answer('k23')
  expect(rights.ticked).toEqual(['k23'])
  // Ticked out of order: the text that is sent follows the order of `permissionCodes`, not that of
  // the ticks.
  rights.ticked = ['k9', 'k7', 'k44', 'k24', 'k23']
  void saveRights()
  expect(saved()).toMatchObject([{ id: '3', permission: 'k23,k24,k9,k44,k7' }])
  JSRoles.updateRolePermissionCallback({ error_code: 0, data: undefined })
})

it('saves nothing over a role whose rights could not be loaded, until they are', async () => {
  chooseRole(first)
  await answer('', 1000)
  expect(prompts.toast?.style).toBe('error')
  expect(rights.ticked).toEqual([])
  void saveRights()
  expect(saved()).toEqual([])
  // Choosing the role that is already chosen does nothing once its rights are there. After the
  // failed load `stored` is undefined, so this asks again.
  chooseRole(first)
  await answer('k1')
  void saveRights()
  expect(saved()).toMatchObject([{ id: '2', permission: 'k1' }])
  JSRoles.updateRolePermissionCallback({ error_code: 0, data: undefined })
})

it('lets agents tick what they have, in roles that have nothing else', async () => {
  // `admin` is the chosen role here, so `mayTick` refuses even a code that the agent has.
  expect([mayChange(admin), mayTick('k1')]).toEqual([false, false])
  mergeConfig({ RolePermissions: 'k1,k50' })
  chooseRole(role(4, { permission: 'k1' }))
  await answer('k1')
  expect(['k1', 'k2', 'k50'].map(mayTick)).toEqual([true, false, true])
  // The role has k2, which the agent lacks. That closes the whole role, so not even k1 can be
  // ticked.
  chooseRole(role(5, { permission: 'k1,k2' }))
  await answer('k1,k2')
  expect(['k1', 'k2', 'k50'].map(mayTick)).toEqual([false, false, false])
})

it('asks before a role gets its first rights for agents who hold it already', async () => {
  const holders = [{ id: 7, name: '<Lena>' }]
  chooseRole(first)
  await answer('')
  rights.ticked = ['k23']
  const saving = saveRights()
  JSRoles.updateRolePermissionCallback({ error_code: 1, data: holders })
  await saving
  expect(prompts.question?.body).toContain('&lt;Lena')
  // Nothing was stored, so `stored` is still empty while the tick stays. `saving` must be false
  // again, since the confirmed question calls `saveRights` once more, and that returns at once
  // during a save.
  expect(rights).toMatchObject({ ticked: ['k23'], stored: [], saving: false })
  answerQuestion(true)
  expect(saved()).toMatchObject([{ permission: 'k23' }, { id: '2', permission: 'k23', holders: [7] }])
  JSRoles.updateRolePermissionCallback({ error_code: 0, data: undefined })
})

it('keeps a role open to the agent who takes a right from it that is their own', async () => {
  const own = role(2, { permission: 'k1,k50' })
  roleList.roles = [admin, own]
  chooseRole(own)
  await answer('k1,k50')
  rights.ticked = ['k50']
  const saving = saveRights()
  // The agent's own rights shrink to k50 before the save is answered. Had the list or
  // `rights.role` kept 'k1,k50', the role would now have more than the agent and be closed to
  // them.
  mergeConfig({ RolePermissions: 'k50' })
  JSRoles.updateRolePermissionCallback({ error_code: 0, data: undefined })
  await saving
  expect([...roleList.roles, rights.role!].map(mayChange)).toEqual([false, true, true])
})

it('asks for names that no role shows, and sends nothing for the same one', async () => {
  expect(roleList.roles.map(({ id }) => id)).toEqual([1, 2, 3])
  send.mockClear()
  // A blank name, the name of another role, and the translated name under which `admin` shows.
  for (const name of [' ', 'r3', '超级管理员']) {
    expect(await saveRole(name, first!.id)).toMatchObject({ field: 'name' })
  }
  expect(await saveRole(' r2 ', first!.id)).toBe(true)
  expect(send).not.toHaveBeenCalled()
  // The stored name of `admin` is free, because the list shows the translated one instead.
  const adding = saveRole('boss')
  JSRoles.addOrUpdateRoleCallback({ error_code: 0, data: role(4, { rolename: 'boss' }) })
  expect(await adding).toBe(true)
  expect(roleList.roles.at(-1)).toMatchObject({ id: 4, rolename: 'boss' })
})

it('takes over what another administrator saves, and keeps the ticks that are not saved yet', async () => {
  chooseRole(first)
  await answer('k1,k2')
  // Against the stored k1 and k2, this takes k2 away and adds k5. The reply below has k2 and k8:
  // k1 was left alone and goes with the stored rights, k2 stays off, k5 stays on and k8 comes in.
  rights.ticked = ['k1', 'k5']
  const following = rolesChanged()
  JSRoles.ready({ error_code: 0, data: [admin, { ...first, rolename: 'new' }] })
  await following
  await answer('k2,k8')
  expect(rights).toMatchObject({ role: { rolename: 'new' }, stored: ['k2', 'k8'], ticked: ['k5', 'k8'] })

  const deleting = rolesChanged()
  // The chosen role is missing from this list while its ticks differ from what is stored, so the
  // question comes up whether to keep them as a new role.
  JSRoles.ready({ error_code: 0, data: [admin] })
  await vi.waitFor(() => expect(prompts.question).toBeDefined())
  answerQuestion(true)
  await vi.waitFor(() =>
    expect(send).toHaveBeenCalledWith(
      'hostRoles',
      'roleAddRole',
      { rolename: 'new', permission: 'k5,k8' },
      expect.anything(),
    ),
  )
  const kept = role(5, { rolename: 'new', permission: 'k5,k8' })
  JSRoles.addOrUpdateRoleCallback({ error_code: 0, data: kept })
  await vi.waitFor(() => expect(rights.role).toEqual(kept))
  // `deleting` ends only when the rights of the added role are there, so they have to be answered
  // before it is awaited.
  await answer('k5,k8')
  await deleting
})
