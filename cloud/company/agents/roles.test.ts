/*
 * Drives the `hostRoles` operations as test agents to check who may change a role, what the change
 * does to its rights, and what its holders notice. Each test builds a new office, in which every
 * agent starts with a role of the same name, and acts as the founder or as lena. The outcome is
 * read from refusals, stored rights, pushes to windows or the past conversations lena can find.
 * Where it matters whose conversation it is, agents' statuses are set before the visitor writes.
 */
import { describe, expect, it } from 'vitest'
import { operationKind } from '@/contract/logs'
import { permissionCodes } from '@/contract/permissions'
import { assignRobot } from '@/cloud/conversations/chat/acts/assign'
import { visitorEnds } from '@/cloud/conversations/chat/visitorActions'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { find } from '@/cloud/testing/searchHistory'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

/**
 * What a caller gets for `authorize_error`, such as `changeable` throws for the super
 * administrator's role.
 */
const refused = { code: 1013 }

/** The founder, and a colleague whose role has her name. */
async function startOffice(rights: string[], others: Record<string, { rights: string[] }> = {}) {
  const desk = await startDesk({ agents: { founder: { isadmin: 1 }, lena: { rights }, ...others } })
  const roles = await desk.as('founder').call('hostRoles', 'rolesReady')
  // Looks in the list as it was at the start: a role renamed later is still found by its first
  // name, one added later isn't.
  const roleOf = (name: string) => roles.find(({ rolename }) => rolename === name)!.id
  return { desk, founder: desk.as('founder'), lena: desk.as('lena'), roleOf }
}

describe('a changed role', () => {
  it('is in force at once: in the service, and in the open windows of those who hold it', async () => {
    const { desk, founder, lena, roleOf } = await startOffice(['k5', 'k8', 'k12', 'k23', 'k24'])
    await openWindows(desk)
    // Keeps the visitors' conversations from going to lena. If "past" were her own, she would
    // still find it with k23 alone, and the empty list expected below would prove nothing.
    await lena.call('hostMain', 'changeStatus', 3, 0)
    for (const visitorid of ['past', 'present']) {
      addVisitor(desk, visitorid)
      write(desk, visitorid, 'hello')
    }
    visitorEnds(desk.office, 'past')
    const seen = async () => (await find(lena)).list.Item2.map(({ visitorid }) => visitorid)
    const edit = () =>
      lena.call('hostChat', 'saveCustomerInfo', {
        visitorid: 'present',
        sessionid: '',
        fields: { qq: '12345' },
      })
    expect(await seen()).toEqual(['past'])
    await edit()

    // No `seen` is sent, so the stored rights count as seen and the ticked ones replace them: k5,
    // k8, k12 and k24 go, k23 stays. The unknown k99 is dropped, as the result is filtered from
    // `permissionCodes`.
    await founder.call('hostRoles', 'roleUpdateRole', { id: String(roleOf('lena')), permission: 'k23,k99' })
    expect(lena.last('JSMain.updateJSConfig')).toEqual([{ RoleName: 'lena', RolePermissions: 'k23' }])
    expect(founder.last('JSMain.updateJSConfig')).toBeUndefined()
    // The push looked for next may come only in a microtask after the call has returned.
    await Promise.resolve()
    // Taking the pushes out as they are read makes each call answer for the time since the last
    // one, so the second `true` can't come from the first change.
    const readsAgain = () => lena.pushes.splice(0).some(([entryPoint]) => entryPoint === 'JSMain.newsMissed')
    const listed = () => lena.call('hostChat', 'reloadSessions', { type: 'allChat' })
    expect([readsAgain(), await listed()]).toEqual([true, []])
    await expect(edit()).rejects.toMatchObject(refused)
    const tag = { visitorid: 'present', sessionid: '', tagid: 1 }
    await expect(lena.call('hostChat', 'tagCustomer', tag)).rejects.toMatchObject(refused)
    expect(await seen()).toEqual([])

    // Without k23 the search itself is refused, whereas k23 alone gave an empty list. The open
    // conversations are back, both of them.
    await founder.call('hostRoles', 'roleUpdateRole', { id: roleOf('lena'), permission: 'k5' })
    await Promise.resolve()
    expect([readsAgain(), await listed()]).toMatchObject([true, [{}, {}]])
    await expect(find(lena)).rejects.toMatchObject(refused)
  })

  it('neither gives nor takes what the one who changes it lacks', async () => {
    const { founder, lena, roleOf } = await startOffice(['k49', 'k50', 'k23'], {
      omar: { rights: ['k5', 'k23'] },
      tom: { rights: ['k23'] },
    })
    const { call } = lena
    const ofOmar = roleOf('omar')
    // Lena lacks k5, which omar's role has. That alone makes `changeable` refuse, even for a new
    // name that touches no rights.
    for (const change of [{ permission: 'k23' }, { permission: '' }, { rolename: 'x' }])
      await expect(call('hostRoles', 'roleUpdateRole', { id: ofOmar, ...change })).rejects.toMatchObject(
        refused,
      )
    await expect(call('hostRoles', 'roleDelRole', { id: ofOmar })).rejects.toMatchObject(refused)
    expect(await founder.call('hostRoles', 'getRolePermission', { id: ofOmar })).toBe('k5,k23')

    // Tom's role has only k23, which lena has too, so here it is the added k55 that is refused.
    const id = roleOf('tom')
    const given = { rolename: 'all', permission: 'k23,k55' }
    await expect(call('hostRoles', 'roleUpdateRole', { id, ...given })).rejects.toMatchObject(refused)
    await expect(call('hostRoles', 'roleAddRole', given)).rejects.toMatchObject(refused)
    // Both the right taken, k23, and the one given, k50, are lena's own.
    await call('hostRoles', 'roleUpdateRole', { id, permission: 'k50' })
    expect(await founder.call('hostRoles', 'getRolePermission', { id })).toBe('k50')
  })
})

it.each([
  ['k23', 'own'],
  ['k23,k24', 'others own'],
  ['k23,k9', 'robots own'],
  ['k23,k24,k9', 'robots others own'],
])('shows with %s the past conversations of: %s', async (permission, seen) => {
  const { desk, founder, lena, roleOf } = await startOffice([])
  await openWindows(desk)
  for (const [visitorid, busy] of [
    ['own', founder],
    ['others', lena],
    ['robots', lena],
  ] as const) {
    // Only the agent who isn't busy can get the next visitor: lena gets "own", the founder
    // "others".
    for (const agent of desk.agents) await agent.call('hostMain', 'changeStatus', agent === busy ? 3 : 1, 0)
    addVisitor(desk, visitorid)
    if (visitorid === 'robots') assignRobot(desk.office, beginVisit(desk.office, visitorid), 1)
    write(desk, visitorid, 'hello')
    visitorEnds(desk.office, visitorid)
    // Sets the ends of the conversations apart, so that the expected order, latest first, is
    // certain.
    desk.clock.pass(1)
  }
  // The role had no rights until now, so its first ones need its holders named.
  const holders = [lena.id]
  await founder.call('hostRoles', 'roleUpdateRole', { id: roleOf('lena'), permission, holders })
  expect((await find(lena)).list.Item2.map(({ visitorid }) => visitorid).join(' ')).toBe(seen)
})

it('gives a role without rights its first ones only to agents who were seen there', async () => {
  const { founder, lena, roleOf } = await startOffice([], { omar: { rights: ['k5'] } })
  const id = roleOf('lena')
  const give = (permission: string, holders?: number[]) =>
    founder.call('hostRoles', 'roleUpdateRole', { id, permission, holders })
  // Code 1 is `IN_USE`; the holders come with it, so that the caller can show them and ask again.
  const asked = { code: 1, details: { data: [{ id: lena.id, name: 'lena' }] } }
  await expect(give('k23')).rejects.toMatchObject(asked)
  // Naming somebody else doesn't help: every present holder must be among those named.
  await expect(give('k23', [founder.id])).rejects.toMatchObject(asked)
  // Neither a new name nor empty rights give a first right, so no holders are asked for.
  await founder.call('hostRoles', 'roleUpdateRole', { id, rolename: 'new' })
  await give('')
  await give('k23', [lena.id])
  // The role has rights by now, so more can follow without naming anybody.
  await give('k23,k24')
  const rights = () => founder.call('hostRoles', 'getRolePermission', { id })
  expect(await rights()).toBe('k23,k24')
  // Two saved at once what they had changed of the same rights.
  await founder.call('hostRoles', 'roleUpdateRole', { id, permission: 'k23,k24,k9', seen: 'k23,k24' })
  // Stored by now is k23,k24,k9. k23 was seen but is no longer ticked, so it goes; k24 is
  // unchanged; k9 was neither seen nor ticked, so the other's addition stays.
  await founder.call('hostRoles', 'roleUpdateRole', { id, permission: 'k24', seen: 'k23,k24' })
  expect(await rights()).toBe('k24,k9')
})

it("keeps the super administrator's role as it is, and every role that somebody holds", async () => {
  const { founder, roleOf } = await startOffice([])
  const id = roleOf('founder')
  for (const change of [{ permission: '' }, { rolename: 'x' }]) {
    await expect(founder.call('hostRoles', 'roleUpdateRole', { id, ...change })).rejects.toMatchObject(
      refused,
    )
  }
  await expect(founder.call('hostRoles', 'roleDelRole', { id })).rejects.toMatchObject(refused)
  expect(await founder.call('hostRoles', 'getRolePermission', { id })).toBe(permissionCodes.join(','))
  // An empty role can't be deleted either while lena holds it.
  await expect(founder.call('hostRoles', 'roleDelRole', { id: roleOf('lena') })).rejects.toMatchObject({
    code: 1,
  })
})

it('adds, renames and deletes roles, and records who did', async () => {
  const { desk, founder } = await startOffice([])
  const role = await founder.call('hostRoles', 'roleAddRole', { rolename: ' night shift ', permission: '' })
  expect(role).toMatchObject({ rolename: 'night shift', isadmin: 0 })
  // The first is taken once the blanks are trimmed, the second is empty then.
  for (const rolename of ['night shift', ' ']) {
    await expect(
      founder.call('hostRoles', 'roleAddRole', { rolename, permission: '' }),
    ).rejects.toMatchObject({ code: 1017 })
  }
  await founder.call('hostRoles', 'roleUpdateRole', { id: role.id, rolename: 'early shift' })
  await founder.call('hostRoles', 'roleDelRole', { id: role.id })
  // The founder's and lena's: a deleted role keeps its row but is no longer listed.
  expect(await founder.call('hostRoles', 'rolesReady')).toHaveLength(2)

  const { store } = desk.office
  const name = (text: string) => JSON.stringify({ name: text })
  // Exactly three records: the two refused names left none. The deletion keeps the name the role
  // had at the end.
  expect(store.all(store.query.selectFrom('operation_records').selectAll())).toMatchObject([
    { agentid: founder.id, actiontype: operationKind.addRole, content: name('night shift') },
    { actiontype: operationKind.editRole, content: name('early shift') },
    { actiontype: operationKind.deleteRole, content: name('early shift') },
  ])
})
